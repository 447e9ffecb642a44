#include "services/tracking/session/InitTracking.h"

#include "engine/Application.h"
#include "engine/native/NativeBridge.h"
#include "engine/services/Device.h"
#include "frame/composition/MetaData.h"
#include "frame/tracking/OnrampFunnel.h"
#include "frame/tracking/TrackingService.h"
#include "services/tracking/session/SessionTracker.h"

namespace Diza {

void TrackAndroidDeviceInformationData::Send(const engine::Device& device, const MetaData& metaData) const {
    const auto build = [&](const char* field) -> std::string {
        if (engine::Application::IsEditor() || device.Platform() != engine::PlatformKind::Android) return "editor";
        return engine::NativeClass("android.os.Build").GetStatic<std::string>(field);
    };
    TrackingService::Track(CALL_NAME, {
                                          {"ram", device.Memory()},
                                          {"gsl", device.GraphicsLevel()},
                                          {"gdn", device.GraphicsName()},
                                          {"gdve", device.GraphicsVendor()},
                                          {"gdv", device.GraphicsVersion()},
                                          {"model", build("MODEL")},
                                          {"dev", build("DEVICE")},
                                          {"proc", device.Processor()},
                                          {"brand", build("BRAND")},
                                          {"env", metaData.TrackingEnvironment},
                                          {"bvn", metaData.BuildNumber},
                                      });
}

void InitTracking::OnCreated() {
    const Ref<SessionTracker> sessionTracker = Get<SessionTracker>();
    sessionTracker->Init();
    Object().KeepAcrossScenes();
    OnrampFunnel::Awake().Track();
    TrackAndroidDeviceInformationData().Send(*_device, *_metaData);
}

}  // namespace Diza
