#pragma once
#include "engine/scene/Component.h"
#include "foundation/Foundation.h"
#include "net/ReplyType.h"
#include "net/accounts/credentials.h"
#include "net/messages/IDizaMessage.h"
#include "net/transport/CookieStore.h"
#include <deque>

namespace engine {
class Reachability;
class Screen;
class SignalBus;
}  // namespace engine

namespace Diza {

class DeviceInfoService;
class MetaData;

/// The one line to the game server; it stands in the first scene. Calls wait in one queue and go out one at a time,
/// signed, with the cookies and the last sequence number. Features send through INetworkPopupSender or INetworkService.
class Server final : public engine::Component, public ILogTransport {
public:
    using RegisterCallback = std::function<void(const Ptr<IDizaCredentials>&, const Ptr<GameError>&)>;
    using AuthenticateCallback = std::function<void(const AuthenticateResult&)>;

    // In seconds, except for the two counts.
    static constexpr float TIME_OUT_STEP = 15;
    static constexpr float TIME_OUT_MAX = 90;
    static constexpr int RETRY_MAX = 3;
    static constexpr float CONNECTION_SLOW_TIMEOUT = 0.5f;
    static constexpr float CONNECTION_FAIL_TIMEOUT = 15;
    static constexpr int CONNECTION_RETRY_MAX = 1;

    /// Throws an error when there is no server object.
    static Server& Instance() { return *_instance; }
    static bool HasInstance() { return bool(_instance); }

    /// Queues a call of the older network stack. One that needs no session passes a queue that is held. `onError` gets
    /// its failures, and also what the callback throws.
    template <class T>
    void SendAsync(Ptr<IDizaMessage> message, ReplyCallback<T> callback, RequestErrorCallback onError,
                   float delayRequest = -1, int retryAmount = 0) {
        SendAsync(std::move(message), ReplyType::Of<T>(), ReplyType::Untyped<T>(std::move(callback)),
                  std::move(onError), delayRequest, retryAmount);
    }
    /// Queues a call of the newer network stack, which is tried twice. A failure is fired as NetworkExceptionSignal and
    /// holds the queue until RetryTaskFromQueue or ResetQueue.
    template <class T>
    void SendFromService(Ptr<IDizaMessage> message, ReplyCallback<T> onSuccess) {
        SendFromService(std::move(message), ReplyType::Of<T>(), ReplyType::Untyped<T>(std::move(onSuccess)));
    }
    /// Sends at once, outside the queue. The callback gets null for an empty or unreadable reply.
    template <class T>
    void SendImmediate(Ptr<IDizaMessage> message, ReplyCallback<T> callback, RequestErrorCallback onError) {
        SendImmediate(std::move(message), ReplyType::Of<T>(), ReplyType::Untyped<T>(std::move(callback)),
                      std::move(onError));
    }

    void SendAsync(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback callback, RequestErrorCallback onError,
                   float delayRequest = -1, int retryAmount = 0);
    void SendFromService(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback onSuccess);
    void SendImmediate(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback callback,
                       RequestErrorCallback onError);
    void SendMessageToPapertrail(const std::string& message, bool logResponse = false) override;

    /// Drops every queued call, even the one under way. None of their callbacks runs.
    void ResetQueue();
    /// Sends the failed call at the head of the queue again in the next frame.
    void RetryTaskFromQueue();
    void ResetRetryCountOnFirstTaskInQueue();
    /// Returns true when no queued call waits or is under way.
    bool IsIdle() const { return _queue.empty(); }
    /// The clock of the time-outs, in seconds. It rests in the background, where the game can't take replies.
    double TimeAwake() const;
    /// Raised when calls end without a callback: by ResetQueue, and when the game must be updated.
    Event<> callsDropped;

    /// Adopts the given credentials at once. If they are null, it asks the server for new ones.
    void RegisterDevice(RegisterCallback callback, Ptr<IDizaCredentials> deviceCredentials,
                        const std::optional<std::string>& prevUserId, const std::optional<std::string>& deviceId);
    void Authenticate(AuthenticateCallback callback, const std::string& deviceId);
    void UpdateCredentials(Ptr<IDizaCredentials> device, Ptr<IDizaCredentials> session);
    void UnAuthorize() { SessionCred = nullptr; }

    float DefaultRequestDelay = -1;  // seconds before each queued call; -1 means none
    OrderedMap<std::string, std::string> HeaderGlobals;
    Ptr<IDizaCredentials> TkvCred;
    Ptr<IDizaCredentials> SessionCred;

    void OnCreated() override;
    void OnFrame() override;
    void OnPaused(bool paused) override;

private:
    struct Task;

    void Enqueue(const Ptr<Task>& task, float delay);
    void Dequeue(const Ptr<Task>& task);
    /// Whether a failed call of the newer network stack keeps the others waiting.
    bool IsHeld() const { return _isBusy && !_running; }
    bool IsHead(const Ptr<Task>& task) const { return !_queue.empty() && _queue.front() == task; }
    engine::Routine RunQueued(Ptr<Task> task);
    engine::Routine RunImmediate(Ptr<Task> task);
    engine::Routine WaitForLogReply(Ptr<engine::WebRequest> request);
    void EndOlderTask(const Ptr<Task>& task, const engine::WebRequest& request, float waited);
    void EndServiceTask(const Ptr<Task>& task, const engine::WebRequest& request);
    void Fail(const Ptr<Task>& task, const Ptr<GameError>& error);
    void FireStart(Task& task);
    void FireFinish(Task& task);

    Ptr<engine::WebRequest> Fire(const IDizaMessage& message, int retryCount) const;
    void ReadReplyHeaders(const engine::WebRequest& reply);
    Ptr<GameError> TimeOutOf(const IDizaMessage& message, float waited) const;

    AuthenticateResult ResultOfFailure(const Ptr<GameError>& error, const AuthenticateCallback& callback,
                                       const std::string& deviceId);
    void RegisterAndAuthenticate(const std::optional<std::string>& prevUserId, const AuthenticateCallback& callback,
                                 const std::string& deviceId);

    static inline Ref<Server> _instance;

    engine::Service<engine::SignalBus> _signals{this};
    engine::Service<const MetaData> _metaData{this};
    engine::Service<const engine::Screen> _screen{this};
    engine::Service<DeviceInfoService> _device{this};
    engine::Service<const engine::Reachability> _reachability{this};
    std::deque<Ptr<Task>> _queue;  // the head stays until its call has ended
    bool _isBusy = false;          // the head is under way, or has failed and waits for the player
    engine::RoutineHandle _running;
    float _timeOut = TIME_OUT_STEP;  // in seconds; grows with each time-out
    std::optional<double> _pausedAt;
    double _secondsAsleep = 0;
    std::string _sequenceNumber;
    CookieStore _cookies;
};

}  // namespace Diza
