#pragma once
#include "engine/content/SettingsAsset.h"

namespace Diza {

/// How the game names itself to the platforms' sign-ins.
class SingleSignOnSettings final : public engine::SettingsAsset {
public:
    static constexpr const char* SettingsPath = "VantaroCore/Settings/SingleSignOn/";
    static constexpr const char* FileName = "SingleSignOnProperties";
    static constexpr const char* Extention = ".asset";

    /// Null when the game is packaged without these settings.
    static Ref<SingleSignOnSettings> Instance();

    std::string WebClientIDAndroid;
    std::string WebClientIDiOS;
    bool EnableAppleSignIn = false;
    FIELDS(WebClientIDAndroid, WebClientIDiOS, EnableAppleSignIn)
};

}  // namespace Diza
