/*
 * Registers the device with the server and opens a session, and turns each failed authentication
 * into a result that carries its own remedy. Registration fills TkvCred and authentication fills
 * SessionCred, so RegisterDevice has to succeed before Authenticate can send anything. Both
 * requests wait in the queue of SendAsync. The remedy is continueAction, which is only handed out
 * here; whoever receives the result decides whether to run it. After a failure it leads back to
 * Authenticate with the same callback, so one callback may get several results.
 */
#include "base/Guard.h"
#include "net/exceptions.h"
#include "net/messages/accountRequests.h"
#include "net/transport/Server.h"

// Obtains the credentials that the transport signs with.

namespace Diza {

namespace {

/// An answer without a user or a secret counts as a failed one. If it were kept, no later start would get in.
void RequireUsable(const CredentialsResponsePayload& credentials) {
    // Reply handlers call this before they store anything, so the former credentials stay.
    // SendAsync passes the exception to the request's error callback.
    if (!credentials.IsUsable()) throw JsonException("The server's answer contains no credentials.");
}

}  // namespace

// Replaces both at once; a null argument clears that one.
void Server::UpdateCredentials(Ptr<IDizaCredentials> device, Ptr<IDizaCredentials> session) {
    TkvCred = std::move(device);
    SessionCred = std::move(session);
}

// With given credentials nothing is sent, and the callback runs before this method returns. The
// callback gets either credentials or an error, and null for the other.
void Server::RegisterDevice(RegisterCallback callback, Ptr<IDizaCredentials> deviceCredentials,
                            const std::optional<std::string>& prevUserId, const std::optional<std::string>& deviceId) {
    // TkvCred is set before the callback runs, because that callback may call Authenticate
    // straight away, as the one in RegisterAndAuthenticate does.
    const auto adopt = [this, callback](const Ptr<IDizaCredentials>& credentials) {
        TkvCred = credentials;
        callback(credentials, nullptr);
    };
    if (deviceCredentials) return adopt(deviceCredentials);
    const auto onReply = [adopt](const Ptr<CredentialsResponsePayload>& credentials) {
        RequireUsable(*credentials);
        adopt(credentials);
    };
    SendAsync<CredentialsResponsePayload>(Make<Network::Register>(prevUserId, deviceId), onReply,
                                          [callback](const Ptr<GameError>& error) { callback(nullptr, error); });
}

void Server::Authenticate(AuthenticateCallback callback, const std::string& deviceId) {
    // A device that has lost its user id is asked for by its own id, and the answer names the user again.
    if (!TkvCred) {
        // No request is sent, and the callback runs before Authenticate returns.
        return callback(
            {.Result = AuthenticateResultType::FailNoDeviceCredentials,
             .AuthException = Make<NoDeviceCredentialsException>(
                 "You tried to Authenticate before having Device Credentials. Please RegisterDevice() first."),
             .continueAction = Guard(this, [=, this] { RegisterAndAuthenticate({}, callback, deviceId); })});
    }
    const auto onReply = [this, callback](const Ptr<CredentialsResponsePayload>& session) {
        RequireUsable(*session);
        SessionCred = session;
        AuthenticateResult result{AuthenticateResultType::Success, TkvCred, TkvCred, session};
        // If the device belongs to user "7" and the session names "9", the changed credentials
        // combine user "9" with the old device id and password. The session is already stored by
        // then, but TkvCred stays with "7" until the receiver runs continueAction.
        if (session->UserId() != TkvCred->UserId()) {
            const auto changed =
                Make<CredentialsResponsePayload>(TkvCred->DeviceId(), session->UserId(), TkvCred->Password());
            result.Result = AuthenticateResultType::SuccessUserIdChanged;
            result.NewTkvCredentials = changed;
            result.continueAction = Guard(this, [this, changed] { TkvCred = changed; });
        }
        callback(result);
    };
    SendAsync<CredentialsResponsePayload>(
        Make<Network::Authenticate>(TkvCred->UserId(), deviceId), onReply,
        [=, this](const Ptr<GameError>& error) { callback(ResultOfFailure(error, callback, deviceId)); });
}

// Chooses the remedy by the type of the error. It changes no credentials itself; only the returned
// actions do.
AuthenticateResult Server::ResultOfFailure(const Ptr<GameError>& error, const AuthenticateCallback& callback,
                                           const std::string& deviceId) {
    AuthenticateResult result{.OldTkvCredentials = TkvCred, .AuthException = error};
    const bool isUnknownDevice = bool(error.As<NoDeviceCredentialsException>());
    if (isUnknownDevice || error.As<InvalidDeviceCredentialsException>()) {
        result.Result = isUnknownDevice ? AuthenticateResultType::FailNoDeviceCredentials
                                        : AuthenticateResultType::FailInvalidDeviceCredentials;
        // TkvCred is read when the failure arrives and may have been cleared since the request was
        // queued. The registration then names no previous user.
        const auto userId = TkvCred ? std::optional(TkvCred->UserId()) : std::nullopt;
        result.continueAction = Guard(this, [=, this] { RegisterAndAuthenticate(userId, callback, deviceId); });
    } else if (const auto refusal = error.As<UserIdNotAuthorized>()) {
        const auto forNewUser = [&](const Ptr<IDizaCredentials>& old) -> Ptr<IDizaCredentials> {
            return old ? Make<CredentialsResponsePayload>(TkvCred->DeviceId(), refusal->NewUserId, old->Password())
                       : nullptr;
        };
        const auto device = result.NewTkvCredentials = forNewUser(TkvCred);
        const auto session = result.SessionCredentials = forNewUser(SessionCred);
        result.Result = AuthenticateResultType::FailUserIdNotAuthorizedChanged;
        // The order matters: RegisterAndAuthenticate clears both credentials, so an update made
        // before it would be lost.
        result.continueAction = Guard(this, [=, this] {
            RegisterAndAuthenticate(refusal->NewUserId, callback, deviceId);
            UpdateCredentials(device, session);
        });
    } else {
        // Any other failure says nothing against the credentials, so old and new are the same and
        // the action merely repeats the request.
        result.Result = AuthenticateResultType::FailedUnknownException;
        result.NewTkvCredentials = TkvCred;
        result.continueAction = Guard(this, [=, this] { Authenticate(callback, deviceId); });
    }
    return result;
}

/// Drops all credentials and registers again. Then authenticates, even if the registration has failed.
void Server::RegisterAndAuthenticate(const std::optional<std::string>& prevUserId, const AuthenticateCallback& callback,
                                     const std::string& deviceId) {
    UpdateCredentials(nullptr, nullptr);  // an old session's user would be named beside the new device
    // The null credentials make RegisterDevice ask the server instead of adopting. If that fails
    // while TkvCred is still null, Authenticate reports FailNoDeviceCredentials without sending.
    RegisterDevice([=, this](const auto&, const auto&) { Authenticate(callback, deviceId); }, nullptr, prevUserId,
                   deviceId);
}

}  // namespace Diza
