#pragma once
#include "base/fields.h"

namespace Diza {

/// What requests are signed with: those of the device, or those of a session.
class IDizaCredentials {
public:
    virtual ~IDizaCredentials() = default;

    /// Names the key in the signature.
    virtual const std::string& DeviceId() const = 0;
    virtual const std::string& Password() const = 0;
    virtual const std::string& UserId() const = 0;
};

/// The server's answer to a registration and to an authentication.
struct CredentialsResponsePayload final : IDizaCredentials {
    CredentialsResponsePayload() = default;
    CredentialsResponsePayload(std::string deviceId, std::string userId, std::string password)
        : deviceId(std::move(deviceId)), userId(std::move(userId)), secret(std::move(password)) {}

    const std::string& DeviceId() const override { return deviceId; }
    const std::string& Password() const override { return secret; }
    const std::string& UserId() const override { return userId; }
    int PortalId() const { return portalId; }
    /// Returns false if an answer lacks what requests are signed and addressed with.
    bool IsUsable() const {
        const auto isPartOfAddress = [](char letter) { return letter > ' ' && letter <= '~' && letter != '/'; };
        return !deviceId.empty() && !userId.empty() && !secret.empty() &&
               std::ranges::all_of(deviceId + userId, isPartOfAddress);
    }
    /// Leaves out the secret.
    std::string ToString() const { return "deviceId: " + deviceId + ", userId: " + userId; }

    std::string deviceId;
    std::string userId;
    std::string secret;
    int portalId = 0;
    FIELDS(deviceId, userId, secret, portalId)
};

enum class AuthenticateResultType {
    Success,
    SuccessUserIdChanged,
    FailUserIdNotAuthorizedChanged,
    FailNoDeviceCredentials,
    FailInvalidDeviceCredentials,
    FailedUnknownException,
};

/// How an authentication has ended, and what could be done next.
struct AuthenticateResult {
    AuthenticateResultType Result = AuthenticateResultType::Success;
    Ptr<IDizaCredentials> OldTkvCredentials;
    Ptr<IDizaCredentials> NewTkvCredentials;  // null: they must be obtained again
    Ptr<IDizaCredentials> SessionCredentials;
    Ptr<GameError> AuthException;
    std::function<void()> continueAction;

    void Continue() const {
        if (continueAction) continueAction();
    }
};

}  // namespace Diza
