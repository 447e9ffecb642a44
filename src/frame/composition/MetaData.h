#pragma once
#include "engine/content/SettingsAsset.h"

namespace Diza {

/// The constants of a build: server addresses, names, versions and a few switches. Packaged as "Bundled/MetaData".
class MetaData final : public engine::SettingsAsset {
public:
    static constexpr std::string_view DEFAULT_SUBDOMAIN = "un0";

    // Full addresses, without "/" at their end

    const std::string& ApiEndpoint() const { return _apiEndpoint; }
    const std::string& AdminEndpoint() const { return _adminEndpoint; }
    /// The address of the push channel, a WebSocket.
    const std::string& ChatEndpoint() const { return _chatEndpoint; }
    /// A small file whose download shows that the network can be reached.
    const std::string& CheckConnectionUri() const { return _checkConnectionUri; }
    /// Points all addresses at a server of tools/gameserver: "http://un0.localhost:8000".
    void UseServer(std::string_view url);

    // The build

    std::string TrackingEnvironment;
    std::string BundledConfigurationHash;  // of the game configuration that is packaged
    int BuildNumber = 0;
    std::string BuildEnvironment;
    std::string AppVersion;
    bool UsesLocalCoreLogger = true;  // else lines go to the game server
    std::string BundleId;
    std::string BranchName;
    std::string AdjustAppId;  // empty: no attribution
    std::string GameName = "davorudad";
    std::string ForumEndpoint = "https://forum.example.com/davorudad";
    std::string TermsAndConditionsEndpoint = "https://legal.example.com/davorudad/un/agb";
    std::string FallbackSupportToolEndpoint = "https://support.example.com/login/anon/game/davorudad/market/un";
    bool IsAdjustSandboxEnabled = true;
    std::string AdjustLogLevel = "debug";
    bool UsesPaymentDevEnvironment = true;
    std::string IOS_APPSTORE_ID = "1000000000";
    bool IsShowingCheatButton = true;
    std::string BasicAuthUsername = "davorudadinternal";
    std::string BasicAuthPassword;
    std::string DeviceKeyPassword;  // stored identities are enciphered with it, so it must never change

    // Derived from the address of the game server. They throw when it is not a valid URL.

    std::string ApiHost() const;
    /// "un1"
    std::string WorldId() const;
    /// "un"
    std::string MarketId() const;
    bool IsLiveMarket() const { return MarketId() == "un"; }
    bool IsProductionEnvironment() const;

    bool IsReleaseBuild() const { return BuildEnvironment.starts_with("release"); }
    /// The game's page in the store.
    std::string StoreURL() const;
    /// What follows "Basic " in the header "Authorization".
    std::string BasicAuthString() const;
    /// One line for each field. The password is left out.
    std::string ToString() const;

    FIELDS(_apiEndpoint, _adminEndpoint, _chatEndpoint, TrackingEnvironment, BundledConfigurationHash, BuildNumber,
           BuildEnvironment, AppVersion, UsesLocalCoreLogger, BundleId, BranchName, AdjustAppId, GameName,
           ForumEndpoint, TermsAndConditionsEndpoint, FallbackSupportToolEndpoint, IsAdjustSandboxEnabled,
           AdjustLogLevel, UsesPaymentDevEnvironment, IOS_APPSTORE_ID, IsShowingCheatButton, BasicAuthUsername,
           BasicAuthPassword, DeviceKeyPassword, _checkConnectionUri)

private:
    std::string _apiEndpoint;
    std::string _adminEndpoint;
    std::string _chatEndpoint;
    std::string _checkConnectionUri;
};

}  // namespace Diza
