#pragma once
#include "engine/native/NativeBridge.h"
#include "frame/device/DeviceInfoService.h"

namespace Diza {

/// Asks the platform's native library. Errors of the native bridge reach the caller.
class DeviceInfoAndroid final : public IDeviceInfoNative, public IDeviceInfoExtras {
public:
    static constexpr const char* MainNativeClassName = "com.vantaro.core.deviceinfolib.DeviceInfo";

    explicit DeviceInfoAndroid(engine::Screen& screen) : _screen(screen), _nativeObject(_nativeClass.New()) {}

    std::string GetUserAgent() override { return Ask("GetUserAgent"); }
    std::string GetDeviceModelIdentifier() override { return Ask("GetDeviceModel"); }
    std::string GetDeviceOsVersion() override { return Ask("GetOsVersion"); }
    std::string GetDeviceOsType() override { return "android"; }

    std::string GetHumanReadableDeviceName() override;
    std::string GetDeviceBrand() override { return Ask("GetDeviceBrand"); }
    std::string GetPlatformString() override { return "android"; }
    std::string GetDeviceTypeBasedOnPixelDensity() override { return GetPixelDensity() >= 600 ? "TABLET" : "PHONE"; }
    std::string GetOsLanguage() override { return Ask("GetOsLanguage"); }
    int GetPixelDensity() override;

private:
    std::string Ask(const char* method) const { return _nativeClass.CallStatic<std::string>(method); }

    engine::Screen& _screen;
    engine::NativeClass _nativeClass{MainNativeClassName};
    engine::NativeObject _nativeObject;
    std::string _humanReadableDeviceName;
};

}  // namespace Diza
