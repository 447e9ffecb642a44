#include "ui/network/retryPopupTexts.h"
#include "engine/storage/Folders.h"
#include "net/support/SupportToolManager.h"
#include "ui/localization/LocalizationManager.h"
#include <filesystem>

namespace Diza {

namespace {

struct UsualText {
    std::string_view key;
    std::string_view fallback;
};

struct UsualTexts {
    UsualText title, message, button;
};

constexpr UsualTexts TextsOfRetry{
    {"Network_Popup_Operation_Failed_Title", "Communication Failed"},
    {"Network_Popup_Operation_Failed_Message",
     "There was an error communicating to the server. Please check your internet connection and try again."},
    {"NetOp_Failed_Retry", "Retry"},
};

constexpr UsualTexts TextsOfReload{
    {"Network_Popup_Operation_Failed_Permanently_Title", "Communication Failed"},
    {"Network_Popup_Operation_Failed_Permanently_Message",
     "There is a mismatch between client and server. Tap 'reload' to fix this."},
    {"NetOp_Failed_Reload", "Reload"},
};

constexpr UsualText TitleOfFullDisk{"Network_Popup_Disk_Full_Title", "The Disk Is Full"};
constexpr UsualText MessageOfFullDisk{
    "Network_Popup_Disk_Full_Message",
    "The game cannot save your progress. Make some room on the disk, then try again."};

/// Then a server on this machine fails, whatever its answer says.
bool IsDiskFull() {
    constexpr uintmax_t LeastBytes = 512 * 1024;
    std::error_code unknown;
    const auto space = std::filesystem::space(engine::Folders::Persistent(), unknown);
    return !unknown && space.available < LeastBytes;
}

}  // namespace

RetryPopupTexts RetryPopupTexts::Of(const NetworkPopupConfiguration& configuration, bool isPermanent,
                                    bool withFallbacks) {
    const auto text = [&](const std::string& ownKey, const UsualText& usual) {
        if (!ownKey.empty()) return LocalizationManager::GetLocalizedString(ownKey);
        return LocalizationManager::GetLocalizedString(usual.key, withFallbacks ? usual.fallback : usual.key);
    };
    UsualTexts usual = isPermanent ? TextsOfReload : TextsOfRetry;
    if (IsDiskFull()) usual.title = TitleOfFullDisk, usual.message = MessageOfFullDisk;
    return {text(configuration.PopupTitle, usual.title), text(configuration.PopupMsg, usual.message),
            text(configuration.PopupButton, usual.button)};
}

std::string SupportButtonText() { return LocalizationManager::GetLocalizedString("Exception_Popup_ContactHelpshift"); }

std::string SecondButtonText(const NetworkPopupConfiguration& configuration) {
    return LocalizationManager::GetLocalizedString(configuration.SecondButton);
}

std::function<void()> AfterSupportPage(std::function<void()> action) {
    return [action = std::move(action)] {
        SupportToolManager::Instance()->OpenSupportPage();
        if (action) action();
    };
}

}  // namespace Diza
