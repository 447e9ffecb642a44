#pragma once
#include "net/push/CallbackList.h"
#include "net/push/IStompSocketService.h"
#include "net/push/StompHeartBeats.h"

namespace Diza {

class StompMessagePromises;

/// Logs in, sends the messages of each game frame together, matches receipts, and takes care of heart-beats.
class StompSocketService : public Object, public virtual IStompSocketService, public IWebsocketCallbacks {
public:
    StompSocketService(Ptr<IWebsocket> socket, ICoroutineService& routineService);

    StompSocketServiceState State() const override { return _state; }
    bool IsConnected() const override { return _state == StompSocketServiceState::Connected; }
    int64_t HeartBeatOutgoingIntervalInMilliseconds() const override { return _outgoing.IntervalInMilliseconds(); }
    int64_t HeartBeatIncomingIntervalInMilliseconds() const override { return _incoming.IntervalInMilliseconds(); }
    Event<>& OnOutgoingHeartBeat() { return _outgoing.OnHeartBeat; }
    void SetHeartBeatConnectionLostTimeoutMargin(int milliseconds);

    bool Connect(const std::string& uri, const SocketConfiguration& socketConfiguration,
                 StompHeaderMap stompHeaders) override;
    bool Disconnect(bool blocking) override;
    Ptr<IStompMessagePromises> SendMessage(Ptr<IStompMessage> message) override;

    void RegisterConnectionCallbacks(IStompSocketServiceConnectionCallbacks& callbacks) override {
        _connectionCallbacks.Add(callbacks);
    }
    void UnregisterConnectionCallbacks(IStompSocketServiceConnectionCallbacks& callbacks) override {
        _connectionCallbacks.Remove(callbacks);
    }
    void RegisterMessageCallbacks(IStompSocketServiceMessageCallback& callbacks) override {
        _messageCallbacks.Add(callbacks);
    }
    void UnregisterMessageCallbacks(IStompSocketServiceMessageCallback& callbacks) override {
        _messageCallbacks.Remove(callbacks);
    }

    void OnWebsocketOpened() override;
    void OnWebsocketClosed(bool wasClean) override;
    void OnWebsocketError(const std::string& exception, const std::string& errorMessage) override;
    void OnWebsocketConnectionRetryAttempt(int retryAttemptNumber) override;
    void OnWebsocketConnectionRetriesFailed() override;
    void OnWebsocketMessageReceived(const std::string& message) override;

protected:
    static void RequireHeader(const StompHeaderMap& headers, const char* name);

private:
    using Listener = IStompSocketServiceConnectionCallbacks;

    engine::Routine WriteQueued();
    void OnConnectedFrame(const StompMessage& frame);
    void OnAnswerFrame(const StompMessage& frame);
    void SendHeartBeat();
    void OnHeartBeatTimeOut();
    engine::Routine AwaitLogin();
    void OnLoginRefused(const IStompMessage& error);
    void LoseSocket();
    void StopWaiting();
    void CloseSocket(bool blocking);
    void CloseAfterError(const IStompMessage& error);
    void ReportError(const std::string& description, const std::string& details);

    Ptr<IWebsocket> _socket;
    Ref<ICoroutineService> _routines;
    CallbackList<Listener> _connectionCallbacks;
    CallbackList<IStompSocketServiceMessageCallback> _messageCallbacks;
    StompSocketServiceState _state = StompSocketServiceState::None;
    std::string _uri;
    double _answerSeconds = 0;  // how long the server may take for the log-in
    engine::RoutineHandle _awaitingLogin;
    StompHeaderMap _stompHeaders;
    std::vector<std::pair<Ptr<IStompMessage>, Ptr<StompMessagePromises>>> _queued;
    engine::RoutineHandle _writing;
    OrderedMap<std::string, Ptr<StompMessagePromises>> _unanswered;  // by receipt
    int _nextReceipt = 0;
    StompHeartBeats _incoming;
    StompHeartBeats _outgoing;
};

/// Needs a pass code to connect, and hands each message to the plug-in that the message names.
class CoreStompSocketService final : public StompSocketService,
                                     public ICoreStompSocketService,
                                     public IStompSocketServiceMessageCallback {
public:
    CoreStompSocketService(Ptr<IWebsocket> socket, ICoroutineService& routineService);

    bool Connect(const std::string& uri, const SocketConfiguration& socketConfiguration,
                 StompHeaderMap stompHeaders) override;
    bool RegisterPluginMessageCallback(std::string_view plugin,
                                       IStompSocketServiceMessageCallback& serviceCallbacks) override {
        return _plugins.TryAdd(plugin, serviceCallbacks);
    }
    bool UnregisterPluginMessageCallback(std::string_view plugin) override { return _plugins.Remove(plugin); }
    Ptr<IStompMessagePromises> SubscribeToQueue() override;

    void OnStompFrameReceived(const IStompMessage& message) override;

private:
    OrderedMap<std::string, Ref<IStompSocketServiceMessageCallback>> _plugins;
};

}  // namespace Diza
