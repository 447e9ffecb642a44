#pragma once
#include "net/INetworkService.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class AutoExceptionHandlerUtil;
class FeaturesUnlockController;
class NetworkController;
class ReplyIntake;
struct NetworkExceptionSignal;

enum class NetworkState { Online, Degraded, Offline };

/// Sends calls through the newer network stack, and shows popups for slow and failed ones.
class NetworkService final : public Object, public INetworkService {
public:
    NetworkService(GameModel& gameModel, engine::SignalBus& signals, FeaturesUnlockController& features,
                   AutoExceptionHandlerUtil& autoHandler, NetworkController& controller, ReplyIntake& intake)
        : _gameModel(gameModel),
          _signals(signals),
          _features(features),
          _autoHandler(autoHandler),
          _controller(controller),
          _intake(intake) {}

    using INetworkService::SendAndForget;
    using INetworkService::SendAndWait;
    using INetworkService::SendByStack;
    void SendAndWait(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback onSuccess,
                     bool updateGameModel) override;
    void SendAndForget(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback onSuccess,
                       RequestErrorCallback onError) override;
    void SendByStack(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback onSuccess,
                     RequestErrorCallback onError, bool mayFail) override;
    bool UseNewNetworkStack() const override;
    bool IsNetworkOnline() const override;
    void SwitchState(NetworkState state) { _state = state; }

    void OnNetworkConnectionSlow();
    void OnNetworkConnectionRestored();
    void OnNetworkException(const NetworkExceptionSignal& signal);

private:
    void OnSessionRefused(const NetworkExceptionSignal& signal);
    void RetryFailedCall();

    GameModel& _gameModel;
    engine::SignalBus& _signals;
    FeaturesUnlockController& _features;
    AutoExceptionHandlerUtil& _autoHandler;
    NetworkController& _controller;
    ReplyIntake& _intake;
    NetworkState _state = NetworkState::Online;
    Ptr<IDizaMessage> _refusedCall;  // the last call whose session was refused
};

}  // namespace Diza
