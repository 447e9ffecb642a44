#pragma once
#include "engine/scene/Routine.h"
#include "net/push/CallbackList.h"
#include "net/push/IWebsocket.h"
#include <deque>

namespace engine {
class WebSocket;
}

namespace Diza {

class ICoroutineService;

/// Implements IWebsocket with the engine's socket; each opening makes a new one. A flood of messages is spread over
/// several frames.
class WebSocketAdapter : public Object, public IWebsocket {
public:
    explicit WebSocketAdapter(ICoroutineService& routines);

    bool Open(const std::string& uri, const SocketConfiguration& config) override;
    void RegisterCallbacks(IWebsocketCallbacks& callbacks) override { _callbacks.Add(callbacks); }
    void UnregisterCallbacks(IWebsocketCallbacks& callbacks) override { _callbacks.Remove(callbacks); }
    void SendMessage(const std::string& message, const std::function<void(bool)>& messageSentCallback) override;
    bool Close(bool blocking) override;
    SocketStates State() const override { return _socket ? _state : SocketStates::Closed; }
    bool IsOpened() const override;

protected:
    virtual Ptr<engine::WebSocket> GetNewWebSocket(const std::string& uri);

private:
    static constexpr size_t TextsPerFrame = 40;

    void OpenSocket();
    void DropSocket();
    void OnOpened();
    void OnText(const std::string& text);
    void DeliverTexts();
    engine::Routine PaceTexts();
    void OnError(const std::string& description);
    void OnClosed(int code, const std::string& message);
    void TryRetry();
    void StopRetries();
    engine::Routine Retry();

    Ref<ICoroutineService> _routines;
    CallbackList<IWebsocketCallbacks> _callbacks;
    std::string _uri;
    SocketConfiguration _configuration;
    Ptr<engine::WebSocket> _socket;
    SocketStates _state = SocketStates::None;
    int _attempts = 0;       // retries since the last Open or success
    bool _isWanted = false;  // true from Open to Close, the only time when it may retry
    engine::RoutineHandle _retry;
    std::deque<std::string> _texts;     // received, but not yet passed to the listeners
    size_t _allowance = TextsPerFrame;  // how many more may be passed on in this frame
    engine::RoutineHandle _pacing;
};

}  // namespace Diza
