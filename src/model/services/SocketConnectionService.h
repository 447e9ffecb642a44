#pragma once
#include "engine/container/lifecycle.h"
#include "engine/scene/Routine.h"
#include "net/push/ISocketConnectionService.h"

namespace Diza {

class GameModel;
class ICoroutineService;
class MetaData;

/// Logs in with the session's chat token. The connection ends with the meta game.
class SocketConnectionService final : public Object,
                                      public ISocketConnectionService,
                                      public IStompSocketServiceConnectionCallbacks,
                                      public engine::IDisposable {
public:
    static constexpr double ReconnectSeconds = 60;

    SocketConnectionService(ICoroutineService& routines, GameModel& gameModel, MetaData& metaData);

    StompSocketServiceState ConnectionStatus() const override { return _stomp->State(); }
    ICoreStompSocketService& SocketService() override { return *_stomp; }
    void Connect() override;
    void Disconnect() override;
    void Dispose() override;

    void OnConnected() override { OnSocketConnected.Raise(); }
    void OnDisconnected(bool wasClean) override;
    void OnError(const std::string&, const std::string&, StompSocketServiceErrorLevel) override {}
    void OnHeartbeatTimeout() override {}
    void OnConnectionRetryAttempt(int) override {}
    void OnConnectionRetriesFailed() override {}

private:
    engine::Routine Reconnect();

    Ref<ICoroutineService> _routines;
    GameModel& _gameModel;
    MetaData& _metaData;
    Ptr<ICoreStompSocketService> _stomp;
    engine::RoutineHandle _reconnecting;
    bool _isWanted = false;  // true from Connect to Disconnect
};

}  // namespace Diza
