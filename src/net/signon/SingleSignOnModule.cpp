#include "net/signon/SingleSignOnModule.h"
#include "engine/content/Resources.h"
#include "engine/json/Json.h"
#include "frame/modules/CoreLoggerModule.h"
#include "frame/modules/ModularityException.h"
#include "frame/modules/ModularityUtils.h"
#include "net/signon/NativeReceiver.h"
#include "net/signon/NativeWrapperAndroid.h"
#include "net/signon/SingleSignOnSettings.h"

namespace Diza {

namespace {

/// Sends requests through the wrapper, and gets the answers through the receiver.
class SingleSignOnService final : public ISingleSignOnService {
public:
    explicit SingleSignOnService(engine::SceneObject& listener) : _receiver(listener.AddComponent<NativeReceiver>()) {
        _wrapper.SetListener(listener);
    }

    void Init(ISingleSignOnGameCallbacks& gameCallbacks) override { _receiver->SetGameCallbacks(gameCallbacks); }
    void Authenticate(const SingleSignOnConfig& config) override { _wrapper.Authenticate(config); }
    bool IsAuthenticated(SingleSignOnProvider provider) override { return _wrapper.IsAuthenticated(provider); }
    std::string GetPlayerId(SingleSignOnProvider provider) override { return _wrapper.GetPlayerId(provider); }
    std::string GetPlayerDisplayName(SingleSignOnProvider provider) override {
        return _wrapper.GetPlayerDisplayName(provider);
    }
    std::string GetPlayerEmail(SingleSignOnProvider provider) override { return _wrapper.GetPlayerEmail(provider); }
    void SignOut(SingleSignOnProvider provider) override { _wrapper.SignOut(provider); }
    bool IsProviderAvailable(SingleSignOnProvider provider) override { return _wrapper.IsProviderAvailable(provider); }
    bool IsTokenValid(SingleSignOnProvider provider) override { return _wrapper.IsTokenValid(provider); }
    Ptr<ISingleSignOnSignature> GetAnyVerificationSignature(SingleSignOnProvider provider) override {
        return _wrapper.GetAnyVerificationSignature(provider);
    }

private:
    Ref<INativeReceiver> _receiver;
    SingleSignOn::NativeWrapperAndroid _wrapper;
};

}  // namespace

SingleSignOnModule::SingleSignOnModule() : BaseModule("singleSignOnModuleVersion") { DependOn<CoreLoggerModule>(); }

void SingleSignOnModule::Install() {
    _service = Make<Diza::SingleSignOnService>(ModularityUtils::CreateModularityChild("SingleSignOnModule"));
}

void SingleSignOnModule::VerifyDependencies(const IModuleGetter& moduleList) {
    if (!moduleList.Contains<CoreLoggerModule>())
        throw ModularityException(ModularityException::ModuleNotInstalled, {"CoreLoggerModule"});
}

Ref<SingleSignOnSettings> SingleSignOnSettings::Instance() {
    return engine::Resources::Load<SingleSignOnSettings>(std::string(SettingsPath) + FileName);
}

Ptr<SingleSignOnVerificationSignatureGameCenter>
SingleSignOnVerificationSignatureGameCenter::ParseSignature(std::string_view signatureAsString) {
    const auto signature = Make<SingleSignOnVerificationSignatureGameCenter>();
    if (!signatureAsString.empty()) engine::Json::Read(signatureAsString, *signature);
    return signature;
}

}  // namespace Diza
