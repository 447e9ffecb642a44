#pragma once
#include "foundation/StringUtils.h"
#include <optional>
#include <string>
#include <vector>

namespace Diza {

class GameModel;
class INetworkPopupSender;

/// The texts that the player reads, by key, in the player's language. Keys are case-insensitive. Texts may
/// be looked up on any thread; everything else belongs to the main thread.
class LocalizationManager {
public:
    /// Returns the default text for a key without a text, or the key itself when there is no default.
    static std::string GetLocalizedString(std::string_view labelText, std::optional<std::string_view> defaultText = {});
    template <class... Args>
    static std::string GetLocalizedStringWithFormat(std::string_view labelText, const Args&... args) {
        return StringUtils::SafeFormat(GetLocalizedString(labelText), args...);
    }
    static bool LocalizationExists(std::string_view localizationKey);

    /// Replaces all texts by those of a file. It is parsed in the background; the first lookup waits for that. A file
    /// that can't be read changes nothing.
    static void ProcessLanguageData(std::string json, std::string hash = {});
    static void ClearLocalizationFile();
    /// The MD5 of the file in use; empty before a file is loaded.
    static std::string LoadedLocalizationHash();

    /// The languages that the player can choose; empty until the configuration is loaded.
    static std::vector<std::string> AllLanguageCodes();
    static void LoadLanguageCodes(std::vector<std::string> allLanguageCodes);
    /// Tells the server about the new language and reloads the game; the next login brings the file of that language.
    /// Main thread.
    static void SwitchLocaleAndReloadWorldMap(const std::string& languageCode, INetworkPopupSender& sender,
                                              GameModel& gameModel);

    /// Registers the texts with the foundation, whose time and number formats need them.
    static void ServeFoundation();
};

/// The text of a key with its placeholders filled: Localized("shop_offer", amount, name).
template <class... Args>
std::string Localized(std::string_view key, const Args&... args) {
    return LocalizationManager::GetLocalizedStringWithFormat(key, args...);
}

}  // namespace Diza
