#pragma once
#include "base/actions.h"
#include "engine/scene/Component.h"
#include "net/signon/ISingleSignOnService.h"

namespace Diza {

/// The functions that the native plug-in calls by name. A provider comes as its number, an error as JSON.
class INativeReceiver {
public:
    virtual ~INativeReceiver() = default;

    virtual void SetGameCallbacks(ISingleSignOnGameCallbacks& gameCallbacks) = 0;
    virtual void SSO_Tessan_AuthenticationSuccess(const std::string& provider) = 0;
    virtual void SSO_Tessan_AuthenticationFailed(const std::string& errorJson) = 0;
    virtual void SSO_Tessan_SignatureSuccess(const std::string& provider) = 0;
    virtual void SSO_Tessan_SignatureFailed(const std::string& errorJson) = 0;
    virtual void SSO_Tessan_SignedOut(const std::string& provider) = 0;
};

/// Passes the answers of the platform's sign-in on to the game.
class NativeReceiver final : public engine::Component, public INativeReceiver {
public:
    void SetGameCallbacks(ISingleSignOnGameCallbacks& gameCallbacks) override { _callbacks = gameCallbacks; }
    void SSO_Tessan_AuthenticationSuccess(const std::string& provider) override;
    void SSO_Tessan_AuthenticationFailed(const std::string& errorJson) override;
    void SSO_Tessan_SignatureSuccess(const std::string& provider) override;
    void SSO_Tessan_SignatureFailed(const std::string& errorJson) override;
    void SSO_Tessan_SignedOut(const std::string& provider) override;
    ACTIONS(SSO_Tessan_AuthenticationSuccess, SSO_Tessan_AuthenticationFailed, SSO_Tessan_SignatureSuccess,
            SSO_Tessan_SignatureFailed, SSO_Tessan_SignedOut)

private:
    bool HasCallbacks(const std::string& response = "authentication") const;

    Ref<ISingleSignOnGameCallbacks> _callbacks;
};

}  // namespace Diza
