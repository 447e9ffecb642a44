#include "services/notifications/PushNotificationManager.h"

#include "app/composition/MainGameInstaller.h"
#include "engine/services/Device.h"

namespace Diza {

std::string PushNotificationManager::GetPlatformId() {
    static const OrderedMap<engine::PlatformKind, std::string> PLATFORM_IDS = {
        {engine::PlatformKind::IPhone, "IOS"},
        {engine::PlatformKind::Android, "ANDROID"},
    };
    return PLATFORM_IDS.Get(MainGameInstaller::Resolve<engine::Device>().Platform());
}

}  // namespace Diza
