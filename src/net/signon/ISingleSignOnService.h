#pragma once
#include "base/fields.h"
#include "foundation/argumentErrors.h"

namespace Diza {

enum class SingleSignOnProvider { None, GameCenter, GooglePlayGames, Google, Apple };
ENUM_NAMES(SingleSignOnProvider, None, GameCenter, GooglePlayGames, Google, Apple)

/// The errors of the native plug-in, with its own numbers.
enum class SingleSignOnErrorCode {
    None,
    Unknown,
    Cancelled,
    CommunicationsFailure,
    SignInFailed,
    AppMisconfigured,
    AuthenticationInProgress,
    RestrictedAccess,
    VersionUpdateRequired,
    ResolutionRequired,
    ServiceNotSupported,
    ServiceIsMissing,
    ServiceLacksPermissions,
    ServiceIsUpdating,
    Disabled,
    SilentSignInNotPossible,
    SignOutNeeded,
    CredentialsRevoked,
    TokenExpired,
};

struct SingleSignOnConfig {
    SingleSignOnConfig(SingleSignOnProvider provider, bool force, bool requestSignature, bool requestEmail)
        : Provider(provider), Force(force), RequestEmail(requestEmail), RequestSignature(requestSignature) {}

    SingleSignOnProvider Provider;
    bool Force;  // the platform may show its dialog
    bool RequestEmail;
    bool RequestSignature;
};

struct SingleSignOnError {
    SingleSignOnErrorCode ErrorCode = SingleSignOnErrorCode::None;
    int NativeErrorCode = -1;
    std::string Message = "Undefined";
    FIELDS(ErrorCode, NativeErrorCode, Message)
};

/// A failure as the native plug-in reports it.
struct SingleSignOnErrorNative {
    SingleSignOnProvider Provider = SingleSignOnProvider::None;
    SingleSignOnError Error;
    FIELDS(Provider, Error)
};

/// The proof of a sign-in, which a server can check.
class ISingleSignOnSignature {
public:
    virtual ~ISingleSignOnSignature() = default;
};

template <SingleSignOnProvider Provider>
struct SingleSignOnTokenSignature final : ISingleSignOnSignature {
    static Ptr<SingleSignOnTokenSignature> ParseSignature(std::string signatureAsString) {
        const auto signature = Make<SingleSignOnTokenSignature>();
        signature->Token = std::move(signatureAsString);
        return signature;
    }

    std::string Token;
};
using SingleSignOnVerificationSignaturePlayGames = SingleSignOnTokenSignature<SingleSignOnProvider::GooglePlayGames>;
using SingleSignOnVerificationSignatureGoogle = SingleSignOnTokenSignature<SingleSignOnProvider::Google>;
using SingleSignOnVerificationSignatureApple = SingleSignOnTokenSignature<SingleSignOnProvider::Apple>;

struct SingleSignOnVerificationSignatureGameCenter final : ISingleSignOnSignature {
    /// Reads a signature from JSON. An empty text gives empty fields.
    static Ptr<SingleSignOnVerificationSignatureGameCenter> ParseSignature(std::string_view signatureAsString);

    std::string PublicKeyUrl;
    std::string Signature;
    std::string Salt;
    uint64_t Timestamp = 0;
    FIELDS(PublicKeyUrl, Signature, Salt, Timestamp)
};

/// Receives the platform's answers. Classes that implement it must derive from Object.
class ISingleSignOnGameCallbacks {
public:
    virtual ~ISingleSignOnGameCallbacks() = default;

    virtual void OnAuthenticationSuccess(SingleSignOnProvider provider) = 0;
    virtual void OnAuthenticationFailed(SingleSignOnProvider provider, const SingleSignOnError& error) = 0;
    virtual void OnVerificationSignatureSuccess(SingleSignOnProvider provider) = 0;
    virtual void OnVerificationSignatureFailed(SingleSignOnProvider provider, const SingleSignOnError& error) = 0;
    virtual void OnSignedOut(SingleSignOnProvider provider) = 0;
};

/// The operations of the platform's sign-in. A text that the platform doesn't know is empty.
class ISingleSignOnOperations {
public:
    virtual ~ISingleSignOnOperations() = default;

    /// The answer arrives at the game's ISingleSignOnGameCallbacks.
    virtual void Authenticate(const SingleSignOnConfig& config) = 0;
    virtual bool IsAuthenticated(SingleSignOnProvider provider) = 0;
    virtual std::string GetPlayerId(SingleSignOnProvider provider) = 0;
    virtual std::string GetPlayerDisplayName(SingleSignOnProvider provider) = 0;
    virtual std::string GetPlayerEmail(SingleSignOnProvider provider) = 0;
    virtual void SignOut(SingleSignOnProvider provider) = 0;
    virtual bool IsProviderAvailable(SingleSignOnProvider provider) = 0;
    virtual bool IsTokenValid(SingleSignOnProvider provider) = 0;

    /// Returns null for a provider that the platform lacks.
    virtual Ptr<ISingleSignOnSignature> GetAnyVerificationSignature(SingleSignOnProvider provider) = 0;
    /// Returns the signature as the provider's own class; any other T is an error.
    template <class T>
    Ptr<T> GetVerificationSignature(SingleSignOnProvider provider) {
        const Ptr<ISingleSignOnSignature> signature = GetAnyVerificationSignature(provider);
        if (signature && !signature.As<T>()) throw InvalidCastException("the provider has another kind of signature");
        return signature.As<T>();
    }
};

class ISingleSignOnService : public ISingleSignOnOperations {
public:
    /// Replaces earlier callbacks.
    virtual void Init(ISingleSignOnGameCallbacks& gameCallbacks) = 0;
};

}  // namespace Diza
