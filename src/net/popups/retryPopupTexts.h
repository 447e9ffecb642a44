#pragma once
#include "net/networkSignals.h"

// What the retry popups of both ways have in common.

namespace Diza {

struct RetryPopupTexts {
    /// The configuration's own texts, or else the usual ones for a retry or for a reload. With fallbacks the usual ones
    /// are readable before the game's texts are loaded.
    static RetryPopupTexts Of(const NetworkPopupConfiguration& configuration, bool isPermanent, bool withFallbacks);

    std::string title;
    std::string message;
    std::string button;
};

std::string SupportButtonText();
std::function<void()> AfterSupportPage(std::function<void()> action);

/// For the popup of the newer way and for the widget itself.
template <class Popup>
void ShowConfigured(Popup& popup, const NetworkPopupConfiguration& configuration, const RetryPopupTexts& texts) {
    const std::function<void()>& action = configuration.ButtonAction;
    if (configuration.IsRetryable)
        popup.Show(texts.title, texts.message, "", nullptr, texts.button, action);
    else
        popup.Show(texts.title, texts.message, texts.button, SupportButtonText(), action, AfterSupportPage(action),
                   nullptr);
}

}  // namespace Diza
