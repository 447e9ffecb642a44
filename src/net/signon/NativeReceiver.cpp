#include "net/signon/NativeReceiver.h"
#include "engine/json/Json.h"
#include "foundation/logging/CoreLogger.h"

namespace Diza {

namespace {

SingleSignOnProvider ReadProvider(const std::string& text) {
    int number = 0;
    const auto [end, fault] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (fault != std::errc() || end != text.data() + text.size())
        throw GameError("a provider is no number: \"" + text + "\"");
    return static_cast<SingleSignOnProvider>(number);
}

SingleSignOnErrorNative ReadFailure(const std::string& json) {
    SingleSignOnErrorNative failure;
    engine::Json::Read(json, failure);
    return failure;
}

}  // namespace

void NativeReceiver::SSO_Tessan_AuthenticationSuccess(const std::string& provider) {
    if (HasCallbacks()) _callbacks->OnAuthenticationSuccess(ReadProvider(provider));
}

void NativeReceiver::SSO_Tessan_AuthenticationFailed(const std::string& errorJson) {
    if (!HasCallbacks()) return;
    const SingleSignOnErrorNative failure = ReadFailure(errorJson);
    _callbacks->OnAuthenticationFailed(failure.Provider, failure.Error);
}

void NativeReceiver::SSO_Tessan_SignatureSuccess(const std::string& provider) {
    if (HasCallbacks("signature")) _callbacks->OnVerificationSignatureSuccess(ReadProvider(provider));
}

void NativeReceiver::SSO_Tessan_SignatureFailed(const std::string& errorJson) {
    if (!HasCallbacks()) return;
    const SingleSignOnErrorNative failure = ReadFailure(errorJson);
    _callbacks->OnVerificationSignatureFailed(failure.Provider, failure.Error);
}

void NativeReceiver::SSO_Tessan_SignedOut(const std::string& provider) {
    if (HasCallbacks()) _callbacks->OnSignedOut(ReadProvider(provider));
}

bool NativeReceiver::HasCallbacks(const std::string& response) const {
    if (!_callbacks)
        CoreLogger::Error(LoggerSSO::SSO_Tessan,
                          "ISingleSignOnGameCallbacks is null! the " + response + " response won't be called!");
    return bool(_callbacks);
}

}  // namespace Diza
