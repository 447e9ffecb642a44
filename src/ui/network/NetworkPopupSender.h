#pragma once
#include "engine/container/parameters.h"
#include "engine/scene/Routine.h"
#include "net/IConnectionPopups.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class ICrashlyticsService;
class IInputBlockerService;
class INetworkService;
class LegacyNetworkPopups;
class NetworkController;
class ReplyIntake;
struct NetworkPopupConfiguration;
class Server;

/// Passes calls to the network service when the player has the newer network stack. Otherwise it drives the older one:
/// it watches how long a call takes, keeps it for a retry, and decides what a failure leads to.
class NetworkPopupSender final : public Object, public IConnectionPopups {
public:
    // In seconds.
    static constexpr float ShowBadConnectionTime = 1;
    static constexpr float MaxWaitTime = 30;
    static constexpr float RetryDelays[] = {0.5f, 0.5f, 1, 1, 1, 3, 3, 3, 3, 5, 5};
    /// After which a quiet call that has failed is sent again. It doubles until any call is answered.
    static constexpr double FirstQuietDelay = 1, LongestQuietDelay = 32;

    NetworkPopupSender(engine::SignalBus& signals, INetworkService& networkService, NetworkController& controller,
                       GameModel& gameModel, ICrashlyticsService& crashlytics, ReplyIntake& intake,
                       IInputBlockerService& input, engine::Lazy<LegacyNetworkPopups> popups);

    void Init(Server& server) override;

    void ShowBadConnectionPopup(const std::string& localizedText) override;
    void HideBadConnectionPopup() override;
    bool IsBadConnectionPopupShown() const { return _slowConnectionShown; }
    void ShowRetryPopup(bool isRetryable, const std::string& exceptionUUID, std::function<void()> retryAction,
                        const std::string& popupTitle = {}, const std::string& popupMsg = {},
                        const std::string& popupButton = {}, bool showUIDs = false) override;
    void ShowRetryPopupFor(const GameError& error, const std::string& exceptionUUID, std::function<void()> retryAction,
                           bool showUIDs = false) override;
    void ShowUnknownDevicePopup(std::function<void()> askSupport, std::function<void()> beginAnew) override;

    using INetworkPopupSender::Send;
    using INetworkPopupSender::SendWithExtendedResponse;
    void Send(Ptr<IDizaMessage> command, ReplyType type, AnyReplyCallback responseCallback,
              BadConnectionInfo badConnectionInfo, BackendExceptionHandler exceptionHandler) override;
    void SendWithDiff(Ptr<IDizaMessage> command, GameModel& gameModel, std::function<void()> onFinish = {},
                      int64_t timeout = TimeOut, BackendExceptionHandler exceptionHandler = {}) override;
    void SendWithExtendedResponse(Ptr<IDizaMessage> command, ReplyType type, AnyReplyCallback onFinish) override;

    /// Stops watching the call, and hides the notice of a slow connection.
    void FinishedSending();

private:
    struct Request;

    void SendAndApply(Ptr<IDizaMessage> command, ReplyType type, GameModel& gameModel, AnyReplyCallback onFinish,
                      int64_t timeout, BackendExceptionHandler exceptionHandler);
    /// For a call that is Unasked, on both network stacks: repeats it until it is answered.
    void SendQuietly(Ptr<IDizaMessage> command, ReplyType type, AnyReplyCallback callback);
    engine::Routine MakeUpLater();
    void SendMissed();
    void OnReplyTaken();
    void Transmit(const Ptr<Request>& request);
    void RetryAll();
    void ForgetDroppedCalls();
    void OnFailure(const Ptr<Request>& request, const Ptr<GameError>& error);
    void OfferRetry(const GameError& error, const std::string& exceptionId);
    void OfferReload(const BackendException& error, const std::string& exceptionId);
    void Record(const std::string& reason, const GameError& error);
    engine::Routine Monitor(BadConnectionInfo info);
    void StopMonitor();
    /// Tells the player why taps do nothing, whoever has sent the slow call.
    engine::Routine ExplainBlockedInput();
    void OnInputBlocked();
    void OnInputFreed();
    std::function<void()> WhenPressed(std::function<void()> action);
    void ShowPopup(const NetworkPopupConfiguration& popup);
    engine::Routine RetryAfterDelay(std::function<void()> action);

    engine::SignalBus& _signals;
    INetworkService& _networkService;
    NetworkController& _controller;
    GameModel& _gameModel;
    ICrashlyticsService& _crashlytics;
    ReplyIntake& _intake;
    IInputBlockerService& _input;
    engine::Lazy<LegacyNetworkPopups> _legacyPopups;
    Ref<Server> _server;
    OrderedMap<int, Ptr<Request>> _retryActionCache;  // every call that may still be sent again, by its id
    int _uniqueCacheId = 0;
    OrderedMap<std::string, std::function<void()>> _missed;  // send quiet calls again that have failed, by endpoint
    double _quietDelay = FirstQuietDelay;
    engine::RoutineHandle _makingUp;
    size_t _delayCounter = 0;  // index in RetryDelays; a success doesn't reset it
    engine::RoutineHandle _monitor, _explanation;
    bool _slowConnectionShown = false;
    bool _isLegacyNoticeShown = false;
    bool _retryPopupShown = false;
};

}  // namespace Diza
