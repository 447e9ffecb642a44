#pragma once
#include "net/ReplyType.h"
#include "net/messages/IDizaMessage.h"

namespace Diza {

class BackendException;
class GameModel;

/// What the player is told while one call is slow.
struct BadConnectionInfo {
    std::string LocalizedText;  // the popup's title; empty means the default one
    int64_t Timeout = 5000;     // in milliseconds; the popups' own times don't depend on it
    bool ShowPopup = true;

    BadConnectionInfo& SetTimeout(int64_t timeout) {
        Timeout = timeout;
        return SetPopupVisibility(true);
    }
    BadConnectionInfo& SetText(std::string localizedText) {
        LocalizedText = std::move(localizedText);
        return *this;
    }
    BadConnectionInfo& SetPopupVisibility(bool isShown) {
        ShowPopup = isShown;
        return *this;
    }
};

/// Called first when the server refuses a call; returns true when it has dealt with the error. The newer network stack
/// never calls it.
using BackendExceptionHandler = std::function<bool(const BackendException&)>;

/// How most features call the game server. It tells the player of slow and failed calls and repeats them, so a caller
/// hears only of success. Callbacks may be empty; tie them to their owner with Guard.
///
///     _sender.SendWithDiff(Make<Network::PromoteRegiment>(IdentityPreferences::UserId(), id), _gameModel,
///                          Guard(this, [this] { … }));
class INetworkPopupSender {
public:
    /// In milliseconds.
    static constexpr int TimeOut = 5000;

    virtual ~INetworkPopupSender() = default;

    virtual void ShowBadConnectionPopup(const std::string& localizedText) = 0;
    virtual void HideBadConnectionPopup() = 0;
    /// The action runs a moment after the player has pressed the button. Title, message and button are text keys; an
    /// empty one means the default text. `exceptionUUID` may be empty.
    virtual void ShowRetryPopup(bool isRetryable, const std::string& exceptionUUID, std::function<void()> retryAction,
                                const std::string& popupTitle = {}, const std::string& popupMsg = {},
                                const std::string& popupButton = {}, bool showUIDs = false) = 0;

    /// Applies no diff, even if the reply is one.
    template <class T>
    void Send(Ptr<IDizaMessage> command, ReplyCallback<T> responseCallback, BadConnectionInfo badConnectionInfo = {},
              BackendExceptionHandler exceptionHandler = {}) {
        Send(std::move(command), ReplyType::Of<T>(), ReplyType::Untyped<T>(std::move(responseCallback)),
             std::move(badConnectionInfo), std::move(exceptionHandler));
    }
    /// The reply is a diff, which is applied to the model before `onFinish` runs. The time-out is only passed on:
    /// nothing waits for it.
    virtual void SendWithDiff(Ptr<IDizaMessage> command, GameModel& gameModel, std::function<void()> onFinish = {},
                              int64_t timeout = TimeOut, BackendExceptionHandler exceptionHandler = {}) = 0;
    /// The reply is an IBackendResponse; a diff inside it is applied before `onFinish` runs.
    template <class T>
    void SendWithExtendedResponse(Ptr<IDizaMessage> command, ReplyCallback<T> onFinish) {
        SendWithExtendedResponse(std::move(command), ReplyType::OfResponse<T>(),
                                 ReplyType::Untyped<T>(std::move(onFinish)));
    }

    // The non-template part of the templates above.

    virtual void Send(Ptr<IDizaMessage> command, ReplyType type, AnyReplyCallback responseCallback,
                      BadConnectionInfo badConnectionInfo, BackendExceptionHandler exceptionHandler) = 0;
    virtual void SendWithExtendedResponse(Ptr<IDizaMessage> command, ReplyType type, AnyReplyCallback onFinish) = 0;
};

}  // namespace Diza
