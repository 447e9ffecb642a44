#pragma once
#include "net/networkSignals.h"

// The parts that the retry popups of both network stacks share.

namespace Diza {

struct RetryPopupTexts {
    /// Returns the configuration's own texts, or else the default ones for a retry or for a reload. With
    /// `withFallbacks` the default texts are readable even before the game's texts are loaded.
    static RetryPopupTexts Of(const NetworkPopupConfiguration& configuration, bool isPermanent, bool withFallbacks);

    std::string title;
    std::string message;
    std::string button;
};

std::string SupportButtonText();
std::string SecondButtonText(const NetworkPopupConfiguration& configuration);
std::function<void()> AfterSupportPage(std::function<void()> action);

/// Works for the popup of the newer network stack and for the widget itself.
template <class Popup>
void ShowConfigured(Popup& popup, const NetworkPopupConfiguration& configuration, const RetryPopupTexts& texts) {
    const std::function<void()>& action = configuration.ButtonAction;
    if (configuration.SecondAction)
        popup.Show(texts.title, texts.message, texts.button, SecondButtonText(configuration), action,
                   configuration.SecondAction, nullptr);
    else if (configuration.IsRetryable)
        popup.Show(texts.title, texts.message, "", nullptr, texts.button, action);
    else
        popup.Show(texts.title, texts.message, texts.button, SupportButtonText(), action, AfterSupportPage(action),
                   nullptr);
}

}  // namespace Diza
