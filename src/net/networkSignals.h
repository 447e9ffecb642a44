#pragma once
#include "net/messages/IDizaMessage.h"
#include <functional>

namespace Diza {

/// What a retry popup shows and does.
struct NetworkPopupConfiguration {
    bool IsRetryable = false;  // true: one button that retries; false: one that reloads and one for the support page
    std::string ExceptionUuid;
    std::function<void()> ButtonAction;
    // Text keys; an empty one means the default text.
    std::string PopupTitle;
    std::string PopupMsg;
    std::string PopupButton;
    bool ShowUiDs = false;  // whether to show the line by which the support finds the player and the error
    // Of a second button. Without an action, it leads to the support page when the popup isn't retryable.
    std::string SecondButton;
    std::function<void()> SecondAction;
};

/// Each start is followed by exactly one finish.
struct NetworkRequestStartSignal {
    Ptr<IDizaMessage> DizaMessage;
};
struct NetworkRequestFinishSignal {
    Ptr<IDizaMessage> DizaMessage;
};

struct NetworkConnectionSlowSignal {};
struct NetworkConnectionRestoredSignal {};
struct NetworkExceptionSignal {
    Ptr<IDizaMessage> DizaMessage;
    Ptr<GameError> Exception;
};

struct ShowBadConnectionPopupSignal {};
struct HideBadConnectionPopupSignal {};
struct ShowConnectionPopupSignal {
    Diza::NetworkPopupConfiguration NetworkPopupConfiguration;
};

/// Fired when a page outside of the game can't be shown, as on a machine without a browser.
struct WebPageFailedSignal {
    std::string Address;
};

/// Fired when the popup sender has become able to show its popups.
struct NetworkPopupSenderInitializedSignal {};

}  // namespace Diza
