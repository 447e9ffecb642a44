#include "frame/device/DeviceInfoService.h"
#include "frame/device/DeviceInfoAndroid.h"

namespace Diza {

DeviceInfoService::DeviceInfoService(engine::Screen& screen) {
    const auto android = Make<DeviceInfoAndroid>(screen);
    _native = android;
    _extras = android;
}

Ptr<DeviceInfoVO> DeviceInfoService::ReadDeviceInfo(bool forceUpdate) {
    if (!_deviceInfo || forceUpdate) {
        const auto info = Make<DeviceInfoVO>();
        info->UserAgent = _native->GetUserAgent();
        info->DeviceModelIdentifier = _native->GetDeviceModelIdentifier();
        info->OSType = _native->GetDeviceOsType();
        info->OSVersion = _native->GetDeviceOsVersion();
        _deviceInfo = info;
    }
    return _deviceInfo;
}

Ptr<DeviceInfoExtrasVO> DeviceInfoService::GetDeviceInfoExtras(bool forceUpdate) {
    if (!_deviceInfoExtras || forceUpdate) {
        const auto extras = Make<DeviceInfoExtrasVO>();
        extras->HumanReadableDeviceName = _extras->GetHumanReadableDeviceName();
        extras->DeviceBrand = _extras->GetDeviceBrand();
        extras->Platform = _extras->GetPlatformString();
        extras->DeviceTypeBaseOnPixelDensity = _extras->GetDeviceTypeBasedOnPixelDensity();
        extras->PixelDensity = _extras->GetPixelDensity();
        extras->OsLanguage = _extras->GetOsLanguage();
        _deviceInfoExtras = extras;
    }
    return _deviceInfoExtras;
}

}  // namespace Diza
