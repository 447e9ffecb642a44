#include "ui/network/NetworkService.h"
#include "base/Guard.h"
#include "engine/container/SignalBus.h"
#include "frame/IGameFlow.h"
#include "meta/features/FeaturesUnlockController.h"
#include "net/AutoExceptionHandlerUtil.h"
#include "net/accounts/NetworkController.h"
#include "net/exceptions.h"
#include "net/messages/Unasked.h"
#include "net/networkSignals.h"
#include "net/tools/NetworkStatusMonitor.h"
#include "net/transport/Server.h"
#include "ui/network/replies.h"

namespace Diza {

void NetworkService::SendAndWait(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback onSuccess,
                                 bool updateGameModel) {
    const auto onReply = [=, this, take = _intake.Await(*message, type)](const AnyReply& reply) {
        if (updateGameModel) take(reply, _gameModel);
        if (onSuccess) onSuccess(reply);
    };
    _controller.GameServer().SendFromService(std::move(message), type, Guard(this, onReply));
}

void NetworkService::SendAndForget(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback onSuccess,
                                   RequestErrorCallback onError) {
    _controller.GameServer().SendImmediate(std::move(message), type, std::move(onSuccess), std::move(onError));
}

void NetworkService::SendByStack(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback onSuccess,
                                 RequestErrorCallback onError, bool mayFail) {
    const bool isUnasked = dynamic_cast<const Unasked*>(message.Get());
    if (!UseNewNetworkStack() || isUnasked) {
        const auto fail = [this, isQuiet = isUnasked || mayFail, onError](const Ptr<GameError>& error) {
            // Only a new session helps, however often the player asks again.
            if (!isQuiet && error.As<AuthException>()) _controller.HandleAuthException(error, nullptr);
            if (onError) onError(error);
        };
        _controller.Send(std::move(message), type, std::move(onSuccess), Guard(this, fail));
    } else if (mayFail) {
        SendAndForget(std::move(message), type, std::move(onSuccess), std::move(onError));
    } else {
        SendAndWait(std::move(message), type, std::move(onSuccess), false);
    }
}

bool NetworkService::IsNetworkOnline() const {
    return UseNewNetworkStack() ? _state == NetworkState::Online
                                : NetworkStatusMonitor::Status() != NetworkStatus::Offline;
}

bool NetworkService::UseNewNetworkStack() const { return _features.IsFeatureUnlocked(FeatureType::NetworkStack); }

void NetworkService::OnNetworkConnectionSlow() {
    _signals.Fire(ShowBadConnectionPopupSignal{});
    SwitchState(NetworkState::Degraded);
}

void NetworkService::OnNetworkConnectionRestored() {
    _signals.Fire(HideBadConnectionPopupSignal{});
    SwitchState(NetworkState::Online);
}

void NetworkService::OnNetworkException(const NetworkExceptionSignal& signal) {
    _signals.Fire(HideBadConnectionPopupSignal{});
    if (signal.Exception.As<AuthException>()) return OnSessionRefused(signal);
    if (_autoHandler.TryAutoHandleException(signal.Exception)) return _controller.GameServer().ResetQueue();

    SwitchState(NetworkState::Offline);
    const auto refusal = signal.Exception.As<BackendException>();
    NetworkPopupConfiguration popup{.IsRetryable = !refusal || refusal->IsRetryableException};
    if (popup.IsRetryable)
        popup.ButtonAction = Guard(this, [this] { RetryFailedCall(); });
    else
        popup.ButtonAction = [] { IGameFlow::Instance()->ReloadMetaGame(); };
    _signals.Fire(ShowConnectionPopupSignal{popup});
}

/// A call whose session has expired is sent again with a new one, but only once: if it is refused again, that doesn't
/// help.
void NetworkService::OnSessionRefused(const NetworkExceptionSignal& signal) {
    const bool isRefusedAgain = std::exchange(_refusedCall, signal.DizaMessage) == signal.DizaMessage;
    const std::function<void()> sendAgain = Guard(this, [this] { RetryFailedCall(); });
    _controller.HandleAuthException(signal.Exception, isRefusedAgain ? nullptr : sendAgain);
}

void NetworkService::RetryFailedCall() {
    _controller.GameServer().ResetRetryCountOnFirstTaskInQueue();
    _controller.GameServer().RetryTaskFromQueue();
}

}  // namespace Diza
