#include "net/transport/Server.h"
#include "base/Guard.h"
#include "base/format.h"
#include "base/text.h"
#include "engine/Errors.h"
#include "engine/container/SignalBus.h"
#include "engine/web/WebRequest.h"
#include "foundation/json/JsonMapper.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/DizaTime.h"
#include "frame/GameModule.h"
#include "frame/composition/MetaData.h"
#include "net/AsyncJsonLoader.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/exceptions.h"
#include "net/networkSignals.h"
#include "net/transport/RequestSigning.h"
#include "net/transport/VantaroTrackingData.h"
#include "net/transport/urls.h"

namespace Diza {

/// One call and how far it has come.
struct Server::Task {
    Ptr<IDizaMessage> message;
    ReplyType type;
    AnyReplyCallback callback;
    RequestErrorCallback onError;
    bool isFromService = false;
    int retryAmount = 0;  // how often it was queued again for an unresolved host

    float Delay = -1;
    int RetryCount = -1;       // only counted on the newer network stack; the first attempt makes it 0
    bool blocksInput = false;  // the start signal was fired, but not yet the finish signal
    bool isSlow = false;       // the player has been told so
};

namespace {

constexpr float UnresolvedHostDelay = 15;  // seconds

bool IsSuccessful(const engine::WebRequest& request) {
    return request.IsDone() && !request.Failed() && !request.Bytes().empty();
}

/// Returns null for an answer that can't be read, and for one that only reports an error, though with success.
AnyReply ParseReply(const engine::WebRequest& request, const ReplyType& type) {
    if (TrimStart(request.Text()).starts_with("{\"error\"")) return nullptr;
    AnyReply result;
    AnyJsonLoader(request.Text(), type, [&](const AnyReply& reply) { result = reply; }).WaitUntilFinish();
    return result;
}

/// Returns what the action throws, with its own class; null when it throws nothing.
Ptr<GameError> ErrorFrom(const std::function<void()>& action) {
    try {
        action();
        return nullptr;
    } catch (GameError& error) {
        const auto thrown = std::make_shared<std::exception_ptr>(std::current_exception());
        return Ptr<GameError>(std::shared_ptr<GameError>(thrown, &error));
    } catch (const std::exception& error) {
        return Make<GameError>(error.what());
    }
}

void LeaveReplyBreadcrumbs(const IDizaMessage& message, const engine::WebRequest& request, const ReplyType& type,
                           const AnyReply& result) {
    const bool isCredentials = *type.type == typeid(CredentialsResponsePayload);
    DebugLog::AddBreadcrumb("[Network] Sending Messate to endpoint: " + message.Endpoint() +
                            " with payload: " + JsonMapper::ToJson(message.Payload()));
    DebugLog::AddBreadcrumb("[Network] Message: " + ReadableName(typeid(message).name()));
    if (!isCredentials) DebugLog::AddBreadcrumb("[Network] msgAsString: " + request.Text());
    DebugLog::AddBreadcrumb("[Network] Current Culture: Invariant");
    const auto* credentials = isCredentials ? static_cast<const CredentialsResponsePayload*>(result.get()) : nullptr;
    DebugLog::AddBreadcrumb("[Network] Result: " + (credentials ? credentials->ToString() : result ? type.Name() : ""));
}

void LogSending(const engine::WebRequest& request) {
    DebugLog::Info("Sending an Async request to the server with the URL = {0}", request.Url());
}

}  // namespace

void Server::OnCreated() {
    const auto device = VantaroTrackingData::Create(*_screen, *_device, *_reachability, *_metaData);
    HeaderGlobals = {{"buildNumber", std::to_string(_metaData->BuildNumber)},
                     {"buildBranch", _metaData->BranchName},
                     {"metaVersion", _metaData->AppVersion},
                     {"environment", _metaData->BuildEnvironment},
                     {"x-vt-device-info", JsonMapper::ToJson(device)},
                     {"platform", "Android"}};
    if (_instance) DebugLog::Error("More than one instance of class Server, please remove it!");
    _instance = this;
    Foundation::Current().logTransport = this;
}

// The queue

void Server::SendAsync(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback callback,
                       RequestErrorCallback onError, float delayRequest, int retryAmount) {
    const auto task =
        Make<Task>(Task{std::move(message), type, std::move(callback), std::move(onError), false, retryAmount});
    const float delay = delayRequest == -1 ? DefaultRequestDelay : delayRequest;
    if (IsHeld() && task->message && !task->message->AddSessionAuth()) {
        task->Delay = delay;  // the call that holds the queue may need the session that this one brings
        FireStart(*task);
        StartRoutine(RunQueued(task));
        return;
    }
    Enqueue(task, delay);
}

void Server::SendFromService(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback onSuccess) {
    Enqueue(Make<Task>(Task{std::move(message), type, std::move(onSuccess), {}, true}), DefaultRequestDelay);
}

void Server::Enqueue(const Ptr<Task>& task, float delay) {
    if (!task->message) throw GameError("there is no message to send");
    task->Delay = delay;
    _queue.push_back(task);
    FireStart(*task);
}

void Server::Dequeue(const Ptr<Task>& task) {
    if (!IsHead(task)) return;  // a callback has reset the queue
    _queue.pop_front();
    _isBusy = false;
}

void Server::ResetQueue() {
    StopRoutine(_running);
    _isBusy = false;
    for (const Ptr<Task>& task : std::exchange(_queue, {})) {
        FireFinish(*task);
        if (std::exchange(task->isSlow, false)) _signals->Fire(NetworkConnectionRestoredSignal{});
    }
    callsDropped.Raise();
}

void Server::RetryTaskFromQueue() {
    if (_running) return;  // the button of an old popup must not send a running call again
    _isBusy = false;
    if (!_queue.empty()) FireStart(*_queue.front());
}

void Server::ResetRetryCountOnFirstTaskInQueue() {
    if (!_queue.empty()) _queue.front()->RetryCount = -1;
}

void Server::OnFrame() {
    if (_isBusy || _queue.empty()) return;
    _isBusy = true;
    _running = StartRoutine(RunQueued(_queue.front()));
}

void Server::OnPaused(bool paused) {
    const double now = Foundation::Current().RealTime();
    if (paused)
        _pausedAt = now;
    else if (_pausedAt)
        _secondsAsleep += now - *std::exchange(_pausedAt, std::nullopt);
}

double Server::TimeAwake() const { return Foundation::Current().RealTime() - _secondsAsleep; }

engine::Routine Server::RunQueued(Ptr<Task> task) {
    if (task->Delay > 0) {
        DebugLog::Info("Server delayed network task of {0} sec", task->Delay);
        co_yield engine::Seconds{task->Delay};
    }
    Ptr<engine::WebRequest> request;
    const Ptr<GameError> unsent = ErrorFrom([&] {
        if (task->isFromService && ++task->RetryCount > CONNECTION_RETRY_MAX) throw TimeoutException();
        request = Fire(*task->message, task->isFromService ? task->RetryCount : -1);
    });
    if (unsent) {
        Fail(task, unsent);
        co_return;
    }

    FireStart(*task);
    if (!task->isFromService) LogSending(*request);
    const double start = TimeAwake();
    float waited = 0;
    while (!request->IsDone() && waited < (task->isFromService ? CONNECTION_FAIL_TIMEOUT : _timeOut)) {
        if (task->isFromService && waited >= CONNECTION_SLOW_TIMEOUT && !std::exchange(task->isSlow, true))
            _signals->Fire(NetworkConnectionSlowSignal{});
        co_yield engine::NextFrame{};
        waited = static_cast<float>(TimeAwake() - start);
    }

    if (task->isFromService)
        EndServiceTask(task, *request);
    else
        EndOlderTask(task, *request, waited);
    _cookies.ReadCookies(*request);
}

void Server::EndOlderTask(const Ptr<Task>& task, const engine::WebRequest& request, float waited) {
    const Scope ending([&] {
        Dequeue(task);
        FireFinish(*task);
    });
    const std::string knownNumber = _sequenceNumber;
    const Ptr<GameError> error = ErrorFrom([&] {
        if (!request.IsDone()) {
            _timeOut = std::min(_timeOut + TIME_OUT_STEP, TIME_OUT_MAX);
            return Fail(task, TimeOutOf(*task->message, waited));
        }
        if (!IsSuccessful(request)) return Fail(task, WWWErrorException::Parse(request));
        ReadReplyHeaders(request);
        const AnyReply result = ParseReply(request, task->type);
        LeaveReplyBreadcrumbs(*task->message, request, task->type, result);
        if (!result)
            throw JsonException(Format("Object of Type '{0}' could not be deserialized, JsonMapper returned null.",
                                       {task->type.Name()}));
        if (task->callback) task->callback(result);
    });
    if (!error) return;
    // With the old number, the server knows that the reply was lost, and doesn't apply a retry a second time.
    _sequenceNumber = knownNumber;
    if (!task->onError) return engine::Errors::Report(*error, this);
    task->onError(error);
}

void Server::EndServiceTask(const Ptr<Task>& task, const engine::WebRequest& request) {
    FireFinish(*task);
    if (!IsHead(task)) return;
    if (!IsSuccessful(request)) {
        const Ptr<GameError> error = request.IsDone() ? WWWErrorException::Parse(request) : nullptr;
        const auto refusal = error.As<BackendException>();
        if (error && !(refusal && refusal->IsRetryableException)) return Fail(task, error);
        _isBusy = false;  // the next frame tries again
        return;
    }
    const AnyReply result = ParseReply(request, task->type);
    if (!result) return Fail(task, Make<JsonException>("The server's answer can't be read."));
    ReadReplyHeaders(request);
    if (std::exchange(task->isSlow, false)) _signals->Fire(NetworkConnectionRestoredSignal{});
    Dequeue(task);
    if (task->callback) task->callback(result);
}

void Server::Fail(const Ptr<Task>& task, const Ptr<GameError>& error) {
    if (task->isFromService) {
        task->isSlow = false;  // the error's popup replaces the notice
        _running = {};
        return _signals->Fire(NetworkExceptionSignal{task->message, error});
    }
    const Scope ending([&] {
        Dequeue(task);
        FireFinish(*task);
    });
    if (error.As<UpdateMandatoryException>()) {
        callsDropped.Raise();
        _signals->Fire(ChangeGameModuleSignal{GameModule::ForceUpdate});
    } else if (error.As<WWWDnsAutoBan>() && task->retryAmount < RETRY_MAX) {
        DebugLog::Warning("Got auto ban exception '{0}', retry count '{1}'.", error->Message(), task->retryAmount);
        SendAsync(task->message, task->type, task->callback, task->onError, UnresolvedHostDelay, task->retryAmount + 1);
    } else if (task->onError) {
        task->onError(error);
    }
}

void Server::FireStart(Task& task) {
    if (!std::exchange(task.blocksInput, true)) _signals->TryFire(NetworkRequestStartSignal{task.message});
}

void Server::FireFinish(Task& task) {
    if (std::exchange(task.blocksInput, false)) _signals->TryFire(NetworkRequestFinishSignal{task.message});
}

// Beside the queue

void Server::SendImmediate(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback callback,
                           RequestErrorCallback onError) {
    StartRoutine(RunImmediate(Make<Task>(Task{std::move(message), type, std::move(callback), std::move(onError)})));
}

engine::Routine Server::RunImmediate(Ptr<Task> task) {
    Ptr<engine::WebRequest> request;
    Ptr<GameError> error = ErrorFrom([&] { request = Fire(*task->message, -1); });
    if (request) {
        LogSending(*request);
        const double start = TimeAwake();
        while (!request->IsDone() && TimeAwake() - start < _timeOut) co_yield engine::NextFrame{};
        if (!request->IsDone()) error = TimeOutOf(*task->message, static_cast<float>(TimeAwake() - start));
        if (request->Failed()) error = WWWErrorException::Parse(*request);
    }
    if (error && task->onError) task->onError(error);
    if (!error && task->callback) task->callback(IsSuccessful(*request) ? ParseReply(*request, task->type) : nullptr);
    if (request) _cookies.ReadCookies(*request);
}

void Server::SendMessageToPapertrail(const std::string& message, bool) {
    const auto request =
        Make<engine::WebRequest>(_metaData->ApiEndpoint() + "/api/log/" + IdentityPreferences::UserId() +
                                 "?message=" + EscapeDataString(DebugLog::GetTimestamp() + ":" + message));
    request->Send();
    StartRoutine(WaitForLogReply(request));
}

engine::Routine Server::WaitForLogReply(Ptr<engine::WebRequest> request) { co_yield request; }

// One request

Ptr<engine::WebRequest> Server::Fire(const IDizaMessage& message, int retryCount) const {
    const std::string url = _metaData->ApiEndpoint() + "/" + message.Endpoint();
    const bool isPost = message.Method() == "POST";
    const std::string form = isPost ? "payload=" + EscapeDataString(JsonMapper::ToJson(message.Payload())) : "";
    const std::string contentType = isPost ? "application/x-www-form-urlencoded" : "";
    const DateTime time = Foundation::Current().DeviceLocal();
    const auto sign = [&](const IDizaCredentials& credentials) {
        return RequestSigning::GetRequestSignature(message.Method(), form, contentType, PathOfUrl(url), credentials,
                                                   time);
    };

    std::vector<engine::WebHeader> headers;
    for (const auto& [name, value] : HeaderGlobals) headers.push_back({name, value});
    if (!_metaData->IsProductionEnvironment())
        headers.push_back({"Authorization", "Basic " + _metaData->BasicAuthString()});
    if (message.AddTkvAuth()) {
        if (!TkvCred)
            throw NoDeviceCredentialsException(
                "There are no valid Device credentaials. Use RegisterDevice() to register a new device.");
        headers.push_back({"X-Authorization", sign(*TkvCred)});
    }
    if (message.AddSessionAuth()) {
        if (!SessionCred)
            throw NoSessionException(
                "There are no valid session credentials. Use Authenticate() to get new session credentials.");
        headers.push_back({"Session-Authorization", sign(*SessionCred)});
    }
    if (message.RequestStateDiff()) headers.push_back({"X-VG-StateDiff", "true"});
    headers.push_back({"X-TKV-DATE", RequestSigning::GetTkvDate(time)});
    if (const auto& user = SessionCred ? SessionCred : TkvCred; user && !user->UserId().empty())
        headers.push_back({"X-TKV-USER-ID", user->UserId()});
    if (!_sequenceNumber.empty()) headers.push_back({"X-DIZA-SEQ", _sequenceNumber});
    if (retryCount != -1) headers.push_back({"X-DIZA-RETRY", std::to_string(retryCount)});
    _cookies.AddCookies(headers);
    if (isPost) headers.push_back({"Content-Type", contentType});

    const auto request = Make<engine::WebRequest>(url, isPost ? "POST" : "GET");
    for (engine::WebHeader& header : headers) request->SetHeader(header.name, std::move(header.value));
    request->SetBody(form);
    request->SetStallTimeout(TIME_OUT_MAX + TIME_OUT_STEP);  // longer than the time-outs of the routines
    request->Send();
    return request;
}

void Server::ReadReplyHeaders(const engine::WebRequest& reply) {
    _sequenceNumber = reply.Header("X-DIZA-SEQ");
    if (!_sequenceNumber.empty()) DebugLog::Info("Updated sequence number to '{0}'.", _sequenceNumber);

    const std::string time = reply.Header("X-DIZA-SERVERTIME");
    if (time.empty()) return;
    int seconds = 0;
    const auto [end, fault] = std::from_chars(time.data(), time.data() + time.size(), seconds);
    if (fault != std::errc() || end != time.data() + time.size())
        return DebugLog::Warning("The server's time '{0}' is no number.", time);
    DebugLog::Info("Server time '{0}'.", seconds);
    DizaTime::SetServerUTCNow(seconds);
}

Ptr<GameError> Server::TimeOutOf(const IDizaMessage& message, float waited) const {
    return Make<TimeoutException>(Format("Request with payload '{0}', timed out after '{1}', next timed out '{2}'.",
                                         {JsonMapper::ToJson(message.Payload()), waited, _timeOut}));
}

}  // namespace Diza
