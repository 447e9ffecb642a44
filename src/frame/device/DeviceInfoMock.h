#pragma once
#include "frame/device/DeviceInfoService.h"

namespace engine {
class Device;
}

namespace Diza {

/// Fixed answers, for platforms without the native library.
class DeviceInfoMock final : public IDeviceInfoNative, public IDeviceInfoExtras {
public:
    DeviceInfoMock(engine::Screen& screen, engine::Device& device) : _screen(screen), _device(device) {}

    std::string GetUserAgent() override { return "mock-user-agent"; }
    std::string GetDeviceModelIdentifier() override { return "mock-model"; }
    std::string GetDeviceOsVersion() override { return "mock-os-version"; }
    std::string GetDeviceOsType() override { return "Editor"; }

    std::string GetHumanReadableDeviceName() override;
    std::string GetDeviceBrand() override { return "mock-brand"; }
    std::string GetPlatformString() override;
    std::string GetDeviceTypeBasedOnPixelDensity() override { return "TABLET"; }
    std::string GetOsLanguage() override;
    int GetPixelDensity() override;

private:
    engine::Screen& _screen;
    engine::Device& _device;
};

}  // namespace Diza
