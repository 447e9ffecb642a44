#include "frame/device/DeviceInfoAndroid.h"
#include "engine/services/Screen.h"
#include "frame/device/DevicesList.h"
#include "frame/device/pixelDensity.h"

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
