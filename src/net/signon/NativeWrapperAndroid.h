#pragma once
#include "engine/native/NativeBridge.h"
#include "net/signon/ISingleSignOnService.h"

namespace engine {
class SceneObject;
}

namespace Diza::SingleSignOn {

/// Calls one platform's sign-in plug-in.
class INativeWrapper : public ISingleSignOnOperations {
public:
    /// Sets the object, below the modules' root, that receives the answers.
    virtual void SetListener(const engine::SceneObject& listener) = 0;
};

/// On a device without the plug-in every call is logged and returns false or an empty text.
class NativeWrapperAndroid final : public INativeWrapper {
public:
    static constexpr const char* MainClassName = "com.vantaro.core.singlesignon.tessan.SingleSignOnTessanToNative";

    void SetListener(const engine::SceneObject& listener) override;
    void Authenticate(const SingleSignOnConfig& config) override;
    bool IsAuthenticated(SingleSignOnProvider provider) override;
    std::string GetPlayerId(SingleSignOnProvider provider) override;
    std::string GetPlayerDisplayName(SingleSignOnProvider provider) override;
    std::string GetPlayerEmail(SingleSignOnProvider provider) override;
    void SignOut(SingleSignOnProvider provider) override;
    bool IsProviderAvailable(SingleSignOnProvider provider) override;
    bool IsTokenValid(SingleSignOnProvider) override { return true; }
    Ptr<ISingleSignOnSignature> GetAnyVerificationSignature(SingleSignOnProvider provider) override;

private:
    /// Logs an error that names the operation when there is no plug-in.
    bool HasPlugin(const std::string& operation) const;
    template <class R>
    R Ask(const char* operation, const char* method, SingleSignOnProvider provider) const;

    engine::NativeObject _plugin;
    std::string _listenerPath;
};

}  // namespace Diza::SingleSignOn
