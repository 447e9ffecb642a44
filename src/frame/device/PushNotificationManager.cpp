#include "frame/device/PushNotificationManager.h"

#include "engine/services/Device.h"
#include "frame/composition/MainGameInstaller.h"

namespace Diza {

std::string PushNotificationManager::GetPlatformId() {
    static const OrderedMap<engine::PlatformKind, std::string> PLATFORM_IDS = {
        {engine::PlatformKind::IPhone, "IOS"},
        {engine::PlatformKind::Android, "ANDROID"},
    };
    return PLATFORM_IDS.Get(MainGameInstaller::Resolve<engine::Device>().Platform());
}

}  // namespace Diza
