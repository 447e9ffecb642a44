#include "frame/device/PushNotificationManager.h"

namespace Diza {

std::string PushNotificationManager::GetPlatformId(engine::PlatformKind platform) {
    static const OrderedMap<engine::PlatformKind, std::string> PLATFORM_IDS = {
        {engine::PlatformKind::IPhone, "IOS"},
        {engine::PlatformKind::Android, "ANDROID"},
    };
    return PLATFORM_IDS.Get(platform);
}

}  // namespace Diza
