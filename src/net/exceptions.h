#pragma once
#include "base/fields.h"

// The errors of failed calls to the game server.

namespace engine {
class WebRequest;
}

namespace Diza {

/// The body of an answer with status 500.
struct BackendErrorClassification {
    std::string message;
    std::string classification;
    std::string type;  // the name of one of the classes below
    std::optional<std::string> subType;
    FIELDS(message, classification, type, subType)
};

/// The game server has refused a call.
class BackendException : public GameError {
public:
    explicit BackendException(std::string message) : GameError(std::move(message)) {}
    BackendException(std::string message, const std::exception& inner);
    BackendException(std::string message, Ptr<BackendErrorClassification> errorClassification)
        : GameError(std::move(message)), ErrorClassification(std::move(errorClassification)) {}
    /// The error is retryable unless the body of the answer is an error record.
    BackendException(std::string message, const engine::WebRequest& request);

    std::string ResponseBody;
    Ptr<BackendErrorClassification> ErrorClassification;
    bool IsRetryableException = false;

    std::optional<std::string> SubType() const {
        return ErrorClassification ? ErrorClassification->subType : std::nullopt;
    }

private:
    void Classification(const engine::WebRequest& request);
};

/// The base of the errors for refused credentials and sessions.
class AuthException : public BackendException {
public:
    using BackendException::BackendException;
};

class NoDeviceCredentialsException final : public AuthException {
public:
    using AuthException::AuthException;
};

class InvalidDeviceCredentialsException final : public AuthException {
public:
    using AuthException::AuthException;
};

class NoSessionException final : public AuthException {
public:
    using AuthException::AuthException;
};

class InvalidSessionException : public AuthException {
public:
    using AuthException::AuthException;
};

class ExpiredSessionException final : public InvalidSessionException {
public:
    using InvalidSessionException::InvalidSessionException;
};

/// The device belongs to another player.
class UserIdNotAuthorized final : public AuthException {
public:
    using AuthException::AuthException;

    std::string NewUserId;  // stays empty, since the server's error record doesn't name that player
};

class UpdatePlayerNameFailedException final : public BackendException {
public:
    using BackendException::BackendException;

    bool IsTaken() const { return SubType() == "TAKEN"; }
    bool IsNotAllowed() const { return SubType() == "NOT_ALLOWED"; }
    bool IsError() const { return !IsTaken() && !IsNotAllowed(); }  // also without a known reason
};

/// The game is too old for the server.
class UpdateMandatoryException final : public BackendException {
public:
    using BackendException::BackendException;

    std::string minVersion() const { return SubType().value_or(""); }
};

class PaymentValidationException final : public BackendException {
public:
    using BackendException::BackendException;

    bool IsPaymentValid() const { return subtype && subtype != "PAYMENT_INVALID"; }

    std::optional<std::string> subtype = SubType();
};

/// The gateway in front of the game server has answered 502, 503 or 504.
class GatewayException final : public GameError {
public:
    GatewayException(std::string message, std::string responseBody, int status)
        : GameError(std::move(message)), ResponseBody(std::move(responseBody)), Status(status) {}

    std::string ResponseBody;
    int Status;
};

/// The name of the server's host could not be resolved.
class WWWDnsAutoBan final : public GameError {
public:
    using GameError::GameError;
};

class TimeoutException final : public GameError {
public:
    explicit TimeoutException(std::string message = "The operation has timed out.") : GameError(std::move(message)) {}
};

/// Any other failure of a web request.
class HttpException final : public GameError {
public:
    using GameError::GameError;
};

/// Turns a failed web request into one of the errors above.
class WWWErrorException {
public:
    static constexpr std::string_view WWW_DNS_AUTO_BAN = "Couldn't resolve host";

    static Ptr<GameError> Parse(const engine::WebRequest& request);
};

/// Returns class, message and call stack, for logs and crash reports.
std::string FullText(const GameError& error);

}  // namespace Diza
