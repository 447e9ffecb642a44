#include "net/signon/NativeWrapperAndroid.h"
#include "engine/json/Json.h"
#include "foundation/logging/CoreLogger.h"
#include "frame/modules/ModularityUtils.h"
#include "net/signon/SingleSignOnSettings.h"

namespace Diza::SingleSignOn {

template <class R>
R NativeWrapperAndroid::Ask(const char* operation, const char* method, SingleSignOnProvider provider) const {
    return HasPlugin(operation) ? _plugin.Call<R>(method, static_cast<int>(provider)) : R();
}

bool NativeWrapperAndroid::HasPlugin(const std::string& operation) const {
    if (!_plugin)
        CoreLogger::Error(LoggerSSO::SSO_Tessan,
                          operation + " : AndroidObject is null can not communicate with the native code.");
    return bool(_plugin);
}

void NativeWrapperAndroid::SetListener(const engine::SceneObject& listener) {
    _listenerPath = ModularityUtils::GetModuleObjectPath(listener);
    try {
        _plugin = engine::NativeClass(MainClassName).CallStatic<engine::NativeObject>("sharedInstance");
    } catch (const engine::NativeError& error) {
        CoreLogger::Error(LoggerSSO::SSO_Tessan, "Android SinglesignOn plugin not found: " + error.Message());
    }
    if (HasPlugin("SetListener")) _plugin.Call("setListener", _listenerPath);
}

void NativeWrapperAndroid::Authenticate(const SingleSignOnConfig& config) {
    if (config.Provider == SingleSignOnProvider::GameCenter) {
        const SingleSignOnErrorNative refusal{
            config.Provider,
            {SingleSignOnErrorCode::ServiceNotSupported, -1, "Cannot Authenticate with GameCenter on Android"}};
        return engine::NativeBridge::Deliver(_listenerPath, "SSO_Tessan_AuthenticationFailed",
                                             engine::Json::Write(refusal));
    }
    if (!HasPlugin("Authenticate")) return;
    const Value webClientId =
        config.RequestSignature ? Value(SingleSignOnSettings::Instance()->WebClientIDAndroid) : Value();
    _plugin.Call("authenticate", static_cast<int>(config.Provider), config.Force, config.RequestEmail, webClientId);
}

bool NativeWrapperAndroid::IsAuthenticated(SingleSignOnProvider provider) {
    return Ask<bool>("IsAuthenticated", "isAuthenticated", provider);
}

std::string NativeWrapperAndroid::GetPlayerId(SingleSignOnProvider provider) {
    return Ask<std::string>("GetPlayerSocialId", "getPlayerId", provider);
}

std::string NativeWrapperAndroid::GetPlayerDisplayName(SingleSignOnProvider provider) {
    return Ask<std::string>("GetPlayerSocialName", "getPlayerDisplayName", provider);
}

std::string NativeWrapperAndroid::GetPlayerEmail(SingleSignOnProvider provider) {
    return Ask<std::string>("GetPlayerEmail", "getPlayerEmail", provider);
}

void NativeWrapperAndroid::SignOut(SingleSignOnProvider provider) { Ask<void>("SignOut", "signOut", provider); }

bool NativeWrapperAndroid::IsProviderAvailable(SingleSignOnProvider provider) {
    return Ask<bool>("isProviderAvailable", "isProviderAvailable", provider);
}

Ptr<ISingleSignOnSignature> NativeWrapperAndroid::GetAnyVerificationSignature(SingleSignOnProvider provider) {
    const std::string token =
        _plugin ? _plugin.Call<std::string>("getVerificationSignature", static_cast<int>(provider)) : "";
    if (provider == SingleSignOnProvider::GooglePlayGames)
        return SingleSignOnVerificationSignaturePlayGames::ParseSignature(token);
    if (provider == SingleSignOnProvider::Google) return SingleSignOnVerificationSignatureGoogle::ParseSignature(token);
    return nullptr;
}

}  // namespace Diza::SingleSignOn
