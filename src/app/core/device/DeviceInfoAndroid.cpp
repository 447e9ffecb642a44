#include "app/core/device/DeviceInfoAndroid.h"
#include "app/core/device/DevicesList.h"
#include "app/core/device/pixelDensity.h"
#include "engine/services/Screen.h"

namespace Diza {

std::string DeviceInfoAndroid::GetHumanReadableDeviceName() {
    if (_humanReadableDeviceName.empty())
        if (const auto list = DevicesList::Load())
            list->TryGetDeviceName(GetDeviceModelIdentifier(), _humanReadableDeviceName);
    return _humanReadableDeviceName;
}

int DeviceInfoAndroid::GetPixelDensity() {
    return PixelDensity(std::min(_screen.Width(), _screen.Height()), _screen.DotsPerInch());
}

}  // namespace Diza
