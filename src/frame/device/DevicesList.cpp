#include "frame/device/DevicesList.h"
#include "engine/content/Resources.h"

namespace Diza {

Ref<DevicesList> DevicesList::Load() { return engine::Resources::Load<DevicesList>(GetFilePath()); }

bool DevicesList::TryGetDeviceName(const std::string& model, std::string& marketName) const {
    const auto listed = std::ranges::find(devices, model, &DeviceName::Model);
    marketName = listed != devices.end() ? listed->MarketName : model;
    return listed != devices.end();
}

}  // namespace Diza
