#include "model/services/SocketConnectionService.h"
#include "foundation/logging/CoreLogger.h"
#include "frame/composition/MetaData.h"
#include "frame/routines/ICoroutineService.h"
#include "model/GameModel.h"
#include "model/state/ParsedTransientState.h"
#include "model/state/ParsedUserState.h"
#include "net/push/StompSocketService.h"
#include "net/push/WebSocketAdapter.h"
#include "net/push/stompConstants.h"

namespace Diza {

SocketConnectionService::SocketConnectionService(ICoroutineService& routines, GameModel& gameModel, MetaData& metaData)
    : _routines(routines),
      _gameModel(gameModel),
      _metaData(metaData),
      _stomp(Make<CoreStompSocketService>(Make<WebSocketAdapter>(routines), routines)) {
    _stomp->RegisterConnectionCallbacks(*this);
}

void SocketConnectionService::Connect() {
    _isWanted = true;
    const StompSocketServiceState status = ConnectionStatus();
    if (status >= StompSocketServiceState::Opening && status <= StompSocketServiceState::Disconnecting) return;
    const Ptr<ParsedUserState> user = _gameModel.User().State();
    if (!user || !user->transientState) return;
    _stomp->Connect(_metaData.ChatEndpoint(),
                    {.ConnectionRetryAttempts = 5, .ConnectionRetryIntervalInMilliseconds = 1000},
                    {{StompConstants::HEADER_PASSCODE, user->transientState->chatUserToken},
                     {StompConstants::HEADER_ACCEPT_VERSION, CoreStompSocketConstants::STOMP_SERVER_API_VERSION},
                     {StompConstants::HEADER_HEART_BEAT, "10000,10000"}});
}

void SocketConnectionService::Disconnect() {
    _isWanted = false;
    _stomp->Disconnect(false);
}

void SocketConnectionService::Dispose() {
    _isWanted = false;
    _stomp->UnregisterConnectionCallbacks(*this);
    _stomp->Disconnect(true);
}

void SocketConnectionService::OnDisconnected(bool wasClean) {
    if (!wasClean) {
        CoreLogger::Error(LoggerDavorudad::Davorudad_Socket, "Socket Disconnected Unexpectedly");
        if (ConnectionStatus() == StompSocketServiceState::Closed && !_reconnecting && _routines)
            _reconnecting = _routines->StartCoroutine(Reconnect());
    }
    OnSocketDisconnected.Raise(wasClean);
}

engine::Routine SocketConnectionService::Reconnect() {
    co_yield engine::Seconds{ReconnectSeconds};
    if (_isWanted) Connect();
}

}  // namespace Diza
