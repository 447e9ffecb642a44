#include "frame/device/DeviceInfoMock.h"
#include "engine/services/Device.h"
#include "engine/services/Screen.h"
#include "frame/device/DevicesList.h"
#include "frame/device/pixelDensity.h"

namespace Diza {

std::string DeviceInfoMock::GetHumanReadableDeviceName() {
    std::string name = "mock-device-name";
    if (const auto list = DevicesList::Load()) list->TryGetDeviceName(GetDeviceModelIdentifier(), name);
    return name;
}

std::string DeviceInfoMock::GetPlatformString() {
    switch (_device.Platform()) {
    case engine::PlatformKind::IPhone:
        return "ios";
    case engine::PlatformKind::WebGl:
        return "desktop";
    default:
        return "android";
    }
}

std::string DeviceInfoMock::GetOsLanguage() { return _device.Language(); }

int DeviceInfoMock::GetPixelDensity() { return PixelDensity(_screen.Width(), _screen.DotsPerInch()); }

}  // namespace Diza
