#include "ui/network/NetworkPopupSender.h"
#include "base/Guard.h"
#include "engine/container/SignalBus.h"
#include "foundation/guids.h"
#include "foundation/json/JsonMapper.h"
#include "foundation/logging/CoreLogger.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/DizaTime.h"
#include "frame/IGameFlow.h"
#include "frame/crash/ICrashlyticsService.h"
#include "frame/routines/CoRoutineProvider.h"
#include "model/GameModel.h"
#include "model/diff/ParsedUserStateDiff.h"
#include "net/INetworkService.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/accounts/NetworkController.h"
#include "net/exceptions.h"
#include "net/messages/Unasked.h"
#include "net/networkSignals.h"
#include "net/transport/Server.h"
#include "ui/input/InputBlockerService.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/network/LegacyNetworkPopups.h"
#include "ui/network/replies.h"

namespace Diza {

struct NetworkPopupSender::Request {
    int id = 0;
    Ptr<IDizaMessage> command;
    ReplyType type;
    AnyReplyCallback callback;
    BackendExceptionHandler exceptionHandler;
    bool hasFailed = false;      // true until the failed call is sent again
    bool hasNewSession = false;  // its session had expired, and was renewed

    void LeaveBreadcrumb(const std::string& what, std::string_view gap = {}) const {
        DebugLog::AddBreadcrumb("[Network] " + what + ":" + std::string(gap) + command->Endpoint() +
                                ". Payload:" + std::string(gap) + JsonMapper::ToJson(command->Payload()));
    }
};

namespace {

std::string NoticeTitle() { return LocalizationManager::GetLocalizedString("Network_Popup_BadConnection_Title"); }

bool IsUnasked(const IDizaMessage& call) { return dynamic_cast<const Unasked*>(&call); }

std::string FailureText(const std::string& exceptionId, const GameError& error) {
    return "exUUID" + exceptionId + " exceptionMessage: " + FullText(error);
}

}  // namespace

NetworkPopupSender::NetworkPopupSender(engine::SignalBus& signals, INetworkService& networkService,
                                       NetworkController& controller, GameModel& gameModel,
                                       ICrashlyticsService& crashlytics, ReplyIntake& intake,
                                       IInputBlockerService& input, engine::Lazy<LegacyNetworkPopups> popups)
    : _signals(signals),
      _networkService(networkService),
      _controller(controller),
      _gameModel(gameModel),
      _crashlytics(crashlytics),
      _intake(intake),
      _input(input),
      _legacyPopups(popups) {
    signals.Subscribe<StartBlockingInputSignal>(this, &NetworkPopupSender::OnInputBlocked);
    signals.Subscribe<StopBlockingInputSignal>(this, &NetworkPopupSender::OnInputFreed);
    intake.taken.Add(this, &NetworkPopupSender::OnReplyTaken);
}

void NetworkPopupSender::Init(Server& server) {
    _slowConnectionShown = false;
    _server = server;
    server.callsDropped.Add(this, &NetworkPopupSender::ForgetDroppedCalls);
    _signals.Fire(NetworkPopupSenderInitializedSignal{});
}

// Sending

void NetworkPopupSender::Send(Ptr<IDizaMessage> command, ReplyType type, AnyReplyCallback responseCallback,
                              BadConnectionInfo badConnectionInfo, BackendExceptionHandler exceptionHandler) {
    if (IsUnasked(*command)) return SendQuietly(std::move(command), type, std::move(responseCallback));
    if (_networkService.UseNewNetworkStack())
        return _networkService.SendAndWait(std::move(command), type, std::move(responseCallback), false);
    Transmit(Make<Request>(
        Request{++_uniqueCacheId, std::move(command), type, std::move(responseCallback), std::move(exceptionHandler)}));
    StopMonitor();
    _monitor = CoRoutineProvider::Instance().StartCoroutine(Monitor(std::move(badConnectionInfo)));
}

void NetworkPopupSender::SendWithDiff(Ptr<IDizaMessage> command, GameModel& gameModel, std::function<void()> onFinish,
                                      int64_t timeout, BackendExceptionHandler exceptionHandler) {
    const auto finish = [onFinish](const AnyReply&) {
        if (onFinish) onFinish();
    };
    SendAndApply(std::move(command), ReplyType::Of<ParsedUserStateDiff>(), gameModel, finish, timeout,
                 std::move(exceptionHandler));
}

void NetworkPopupSender::SendWithExtendedResponse(Ptr<IDizaMessage> command, ReplyType type,
                                                  AnyReplyCallback onFinish) {
    SendAndApply(std::move(command), type, _gameModel, std::move(onFinish), TimeOut, {});
}

void NetworkPopupSender::SendAndApply(Ptr<IDizaMessage> command, ReplyType type, GameModel& gameModel,
                                      AnyReplyCallback onFinish, int64_t timeout,
                                      BackendExceptionHandler exceptionHandler) {
    if (_networkService.UseNewNetworkStack() && !IsUnasked(*command))
        return _networkService.SendAndWait(std::move(command), type, std::move(onFinish), true);
    const double start = DizaTime::UtcNowUnixFractionalSeconds();
    const auto apply = [take = _intake.Await(*command, type), start, onFinish,
                        model = Ref(gameModel)](const AnyReply& reply) {
        take(reply, *model);
        model->User().SetLastNetworkPingRoundtrip(static_cast<float>(DizaTime::UtcNowUnixFractionalSeconds() - start));
        if (onFinish) onFinish(reply);
    };
    Send(std::move(command), type, apply, BadConnectionInfo().SetTimeout(timeout), std::move(exceptionHandler));
}

void NetworkPopupSender::SendQuietly(Ptr<IDizaMessage> command, ReplyType type, AnyReplyCallback callback) {
    const auto onSuccess = [=, this](const AnyReply& reply) {
        OnReplyTaken();
        if (callback) callback(reply);
    };
    const auto onError = [=, this](const Ptr<GameError>& error) {
        const auto refusal = error.As<BackendException>();
        if (refusal && !refusal->IsRetryableException) return;
        _missed.Set(command->Endpoint(), [=, this] { SendQuietly(command, type, callback); });
        if (!_makingUp) _makingUp = _server->StartRoutine(MakeUpLater());
    };
    _controller.Send(command, type, Guard(this, onSuccess), Guard(this, onError));
}

engine::Routine NetworkPopupSender::MakeUpLater() {
    const double delay = _quietDelay;
    _quietDelay = std::min(delay * 2, LongestQuietDelay);
    co_yield engine::Seconds{delay};
    SendMissed();
}

void NetworkPopupSender::SendMissed() {
    for (const auto& [endpoint, send] : std::exchange(_missed, {})) send();
}

void NetworkPopupSender::OnReplyTaken() {
    _quietDelay = FirstQuietDelay;
    SendMissed();
}

void NetworkPopupSender::Transmit(const Ptr<Request>& request) {
    request->hasFailed = false;
    request->LeaveBreadcrumb("Making Request");
    const auto onSuccess = [this, request](const AnyReply& reply) {
        request->LeaveBreadcrumb("Got Response for");
        FinishedSending();
        if (request->callback) request->callback(reply);
        _retryActionCache.Remove(request->id);
    };
    _server->SendAsync(request->command, request->type, Guard(this, onSuccess),
                       Guard(this, [this, request](const Ptr<GameError>& error) { OnFailure(request, error); }));
    _retryActionCache.Set(request->id, request);
}

/// Skips calls that are still running: the server would take a copy for a second purchase.
void NetworkPopupSender::RetryAll() {
    for (const auto& [id, request] : OrderedMap(_retryActionCache))
        if (request->hasFailed) Transmit(request);
}

/// Without this, a retry after a reload would send calls from before the reload.
void NetworkPopupSender::ForgetDroppedCalls() {
    _retryActionCache.Clear();
    _missed.Clear();
    _retryPopupShown = false;  // it has closed
    FinishedSending();
}

void NetworkPopupSender::FinishedSending() {
    StopMonitor();
    HideBadConnectionPopup();
}

// Failures

void NetworkPopupSender::OnFailure(const Ptr<Request>& request, const Ptr<GameError>& error) {
    request->hasFailed = true;
    const std::string exceptionId = NewGuidDigits();
    const auto refusal = error.As<BackendException>();
    if (refusal) _retryActionCache.Remove(request->id);
    if (error.As<UpdateMandatoryException>())
        return Record("Update Mandatory data:exUUID:" + exceptionId + " exceptionMessage: " + FullText(*error) +
                          " userId:" + IdentityPreferences::UserId(),
                      *error);
    // A refused session says nothing about the call itself, so the call's own handler is not asked.
    const bool isSessionRefused = bool(error.As<AuthException>());
    if (refusal && !isSessionRefused && request->exceptionHandler && request->exceptionHandler(*refusal))
        return FinishedSending();

    request->LeaveBreadcrumb("Got Exception for", " ");
    DebugLog::AddBreadcrumb("[Network] Backend Exception: " + FullText(*error));
    if (isSessionRefused) {
        FinishedSending();
        if (std::exchange(request->hasNewSession, true)) return _controller.HandleAuthException(error, nullptr);
        return _controller.HandleAuthException(error, Guard(this, [this, request] { Transmit(request); }));
    }
    DebugLog::Info("{0}: {1}", error->Message(), error->CallStack());
    if (refusal)
        OfferReload(*refusal, exceptionId);
    else
        OfferRetry(*error, exceptionId);
}

void NetworkPopupSender::OfferRetry(const GameError& error, const std::string& exceptionId) {
    Record(exceptionId + ". Message=" + FullText(error), error);
    ShowRetryPopupFor(error, exceptionId, Guard(this, [this] { RetryAll(); }));
    CoreLogger::Error(LoggerDavorudad::Davorudad_Network, error.Message() + "\n" + error.CallStack());
    if (!dynamic_cast<const HttpException*>(&error) && !dynamic_cast<const GatewayException*>(&error))
        Record("Retry Failed + " + FailureText(exceptionId, error), error);
}

void NetworkPopupSender::OfferReload(const BackendException& error, const std::string& exceptionId) {
    std::string failure = FailureText(exceptionId, error);
    if (const auto& record = error.ErrorClassification) {
        const std::string subType = record->subType.value_or("");
        Record(" Message=" + FullText(error) + ", classification=" + record->message + ", subtype=" + subType, error);
        failure += " backendMessage:" + record->message + " backendSubtype:" + subType;
    } else {
        failure += " exceptionBody:" + error.ResponseBody;
    }
    Record(exceptionId + ". Message=" + FullText(error), error);
    StopMonitor();
    ShowRetryPopup(false, exceptionId, [] {
        DebugLog::AddBreadcrumb("Backend Error Retry Failed: Reloading Worldmap");
        IGameFlow::Instance()->ReloadMetaGame();
    });
    Record("Retry Failed + " + failure, error);
}

void NetworkPopupSender::Record(const std::string& reason, const GameError& error) {
    _crashlytics.RecordException("[NetworkPopupSender]", reason, &error);
}

// Popups

engine::Routine NetworkPopupSender::Monitor(BadConnectionInfo info) {
    const double start = _server->TimeAwake();
    co_yield engine::Seconds{ShowBadConnectionTime};
    const std::string title = info.LocalizedText.empty() ? NoticeTitle() : info.LocalizedText;
    if (!_slowConnectionShown && !_retryPopupShown && info.ShowPopup) ShowBadConnectionPopup(title);
    while (_server->TimeAwake() - start < MaxWaitTime) co_yield engine::NextFrame{};
    if (!_retryPopupShown) {
        // The call may have ended before the player presses the button. Nothing would then hide the notice.
        ShowRetryPopup(true, "", Guard(this, [this, title] {
                           if (!_retryActionCache.IsEmpty()) ShowBadConnectionPopup(title);
                       }));
    }
    HideBadConnectionPopup();
}

void NetworkPopupSender::StopMonitor() {
    if (_monitor) CoRoutineProvider::Instance().StopRoutine(_monitor);
}

engine::Routine NetworkPopupSender::ExplainBlockedInput() {
    while (true) {  // another call's end may have hidden the notice
        co_yield engine::Seconds{ShowBadConnectionTime};
        if (!_slowConnectionShown && !_retryPopupShown) ShowBadConnectionPopup(NoticeTitle());
    }
}

void NetworkPopupSender::OnInputBlocked() {
    _explanation = CoRoutineProvider::Instance().StartCoroutine(ExplainBlockedInput());
}

void NetworkPopupSender::OnInputFreed() {
    if (_explanation) CoRoutineProvider::Instance().StopRoutine(_explanation);
    if (_slowConnectionShown) HideBadConnectionPopup();
}

void NetworkPopupSender::ShowBadConnectionPopup(const std::string& localizedText) {
    if (_networkService.UseNewNetworkStack()) {
        _signals.Fire(ShowBadConnectionPopupSignal{});
    } else {
        _legacyPopups->ShowBadConnection(localizedText);
        _isLegacyNoticeShown = true;
    }
    _slowConnectionShown = true;
}

void NetworkPopupSender::HideBadConnectionPopup() {
    // The player may have switched to the newer network stack while the notice of the older one was shown.
    if (std::exchange(_isLegacyNoticeShown, false)) _legacyPopups->HideBadConnection();
    if (_networkService.UseNewNetworkStack()) _signals.Fire(HideBadConnectionPopupSignal{});
    _slowConnectionShown = false;
}

void NetworkPopupSender::ShowRetryPopupFor(const GameError& error, const std::string& exceptionUUID,
                                           std::function<void()> retryAction, bool showUIDs) {
    const bool isGateway = dynamic_cast<const GatewayException*>(&error);
    ShowRetryPopup(true, exceptionUUID, std::move(retryAction),
                   isGateway ? "Network_Popup_Backend_Unavailable_Title" : "",
                   isGateway ? "Network_Popup_Backend_Unavailable_Message" : "", "", showUIDs);
}

void NetworkPopupSender::ShowRetryPopup(bool isRetryable, const std::string& exceptionUUID,
                                        std::function<void()> retryAction, const std::string& popupTitle,
                                        const std::string& popupMsg, const std::string& popupButton, bool showUIDs) {
    ShowPopup({.IsRetryable = isRetryable,
               .ExceptionUuid = exceptionUUID,
               .ButtonAction = WhenPressed(std::move(retryAction)),
               .PopupTitle = popupTitle,
               .PopupMsg = popupMsg,
               .PopupButton = popupButton,
               .ShowUiDs = showUIDs});
}

void NetworkPopupSender::ShowUnknownDevicePopup(std::function<void()> askSupport, std::function<void()> beginAnew) {
    const auto confirm = [this, askSupport, beginAnew = std::move(beginAnew)] {
        const auto goBack = [this, askSupport, beginAnew] { ShowUnknownDevicePopup(askSupport, beginAnew); };
        ShowPopup({.IsRetryable = true,
                   .ButtonAction = WhenPressed(goBack),
                   .PopupTitle = "Auth_Popup_Begin_Anew_Title",
                   .PopupMsg = "Auth_Popup_Begin_Anew_Message",
                   .PopupButton = "Auth_Popup_Begin_Anew_Back",
                   .ShowUiDs = true,
                   .SecondButton = "Auth_Popup_Begin_Anew",
                   .SecondAction = WhenPressed(beginAnew)});
    };
    ShowPopup({.IsRetryable = true,
               .ButtonAction = WhenPressed(std::move(askSupport)),
               .PopupTitle = "Auth_Popup_Invalid_Credentials_Title",
               .PopupMsg = "Auth_Popup_Invalid_Credentials_Message",
               .PopupButton = "Auth_Popup_Invalid_Credentials_Button",
               .ShowUiDs = true,
               .SecondButton = "Auth_Popup_Begin_Anew",
               .SecondAction = WhenPressed(confirm)});
}

std::function<void()> NetworkPopupSender::WhenPressed(std::function<void()> action) {
    return Guard(this, [this, action = std::move(action)] {
        _retryPopupShown = false;
        // Not started on the CoRoutineProvider, since "Exit" stops its routines and the player may come back.
        Server::Instance().StartRoutine(RetryAfterDelay(action));
    });
}

void NetworkPopupSender::ShowPopup(const NetworkPopupConfiguration& popup) {
    HideBadConnectionPopup();
    _retryPopupShown = true;
    if (_networkService.UseNewNetworkStack())
        _signals.Fire(ShowConnectionPopupSignal{popup});
    else
        _legacyPopups->ShowRetry(popup);
}

engine::Routine NetworkPopupSender::RetryAfterDelay(std::function<void()> action) {
    _delayCounter = (_delayCounter + 1) % std::size(RetryDelays);
    const auto block = _input.Block();  // a player who left the screen now would miss what comes
    co_yield engine::Seconds{RetryDelays[_delayCounter]};
    if (action) action();
}

}  // namespace Diza
