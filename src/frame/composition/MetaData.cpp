#include "frame/composition/MetaData.h"
#include "base/format.h"
#include "base/text.h"
#include "frame/device/AppRatingService.h"

namespace Diza {

void MetaData::UseServer(std::string_view url) {
    _apiEndpoint = TrimEnd(url, "/");
    if (!_apiEndpoint.starts_with("http"))
        throw GameError("the address of a game server begins with http: " + _apiEndpoint);
    _adminEndpoint = _apiEndpoint + "/admin";
    _chatEndpoint = "ws" + _apiEndpoint.substr(4) + "/ws/stomp";
    _checkConnectionUri = _apiEndpoint + "/files/reachable";
}

std::string MetaData::ApiHost() const {
    const size_t scheme = _apiEndpoint.find("://");
    if (scheme != 0 && scheme != std::string::npos) {
        std::string_view authority = std::string_view(_apiEndpoint).substr(scheme + 3);
        authority = authority.substr(0, authority.find_first_of("/?#"));
        authority = authority.substr(authority.rfind('@') + 1);  // skips a user name; npos + 1 is 0
        const size_t bracket = authority.rfind(']');             // ends an IPv6 address, which contains colons
        const size_t port = authority.find(':', bracket == std::string_view::npos ? 0 : bracket);
        if (const std::string_view host = authority.substr(0, port); !host.empty()) return ToLower(host);
    }
    throw GameError("the address of the game server is no absolute URL: \"" + _apiEndpoint + "\"");
}

std::string MetaData::WorldId() const {
    const std::string host = ApiHost();
    std::string label = host.substr(0, host.find('.'));
    return label.empty() ? std::string(DEFAULT_SUBDOMAIN) : label;
}

std::string MetaData::MarketId() const { return WorldId().substr(0, 2); }

bool MetaData::IsProductionEnvironment() const {
    const std::string market = MarketId();
    return market == "zz" || market == "un";
}

std::string MetaData::StoreURL() const { return Format(AppRatingService::GOOGLE_PLAY_URI_FORMAT, {BundleId}); }

std::string MetaData::BasicAuthString() const { return Base64(BasicAuthUsername + ":" + BasicAuthPassword); }

std::string MetaData::ToString() const {
    const std::pair<const char*, Value> lines[] = {
        {"ApiEndpoint", _apiEndpoint},
        {"AdminEndpoint", _adminEndpoint},
        {"ChatEndpoint", _chatEndpoint},
        {"ForumEndpoint", ForumEndpoint},
        {"TermsAndConditionsEndpoint", TermsAndConditionsEndpoint},
        {"FallbackSupportToolEndpoint", FallbackSupportToolEndpoint},
        {"GameName", GameName},
        {"TrackingEnvironment", TrackingEnvironment},
        {"BundledConfigurationHash", BundledConfigurationHash},
        {"BuildNumber", BuildNumber},
        {"BuildEnvironment", BuildEnvironment},
        {"AppVersion", AppVersion},
        {"UsesLocalCoreLogger", UsesLocalCoreLogger},
        {"BundleId", BundleId},
        {"BranchName", BranchName},
        {"AdjustAppId", AdjustAppId},
        {"IsAdjustSandboxEnabled", IsAdjustSandboxEnabled},
        {"AdjustLogLevel", AdjustLogLevel},
        {"UsesPaymentDevEnvironment", UsesPaymentDevEnvironment},
        {"IOS_APPSTORE_ID", IOS_APPSTORE_ID},
        {"IsShowingCheatButton", IsShowingCheatButton},
        {"BasicAuthUsername", BasicAuthUsername},
        {"BasicAuthPassword", {}},
    };
    std::string text;
    for (const auto& [name, value] : lines) text.append(name).append(": ").append(ToText(value)).append(" \n\t");
    return text;
}

}  // namespace Diza
