#pragma once
#include "base/Ptr.h"

namespace engine {
class Screen;
}

namespace Diza {

struct DeviceInfoVO {
    std::string DeviceModelIdentifier;
    std::string OSType;
    std::string OSVersion;
    std::string UserAgent;
};

struct DeviceInfoExtrasVO {
    std::string HumanReadableDeviceName;
    std::string DeviceBrand;
    std::string Platform;
    std::string DeviceTypeBaseOnPixelDensity;
    int PixelDensity = 0;
    std::string OsLanguage;
};

class IDeviceInfoNative {
public:
    virtual ~IDeviceInfoNative() = default;
    virtual std::string GetUserAgent() = 0;
    virtual std::string GetDeviceModelIdentifier() = 0;
    virtual std::string GetDeviceOsVersion() = 0;
    virtual std::string GetDeviceOsType() = 0;
};

class IDeviceInfoExtras {
public:
    virtual ~IDeviceInfoExtras() = default;
    virtual std::string GetHumanReadableDeviceName() = 0;
    virtual std::string GetDeviceBrand() = 0;
    virtual std::string GetPlatformString() = 0;
    /// "TABLET" or "PHONE"
    virtual std::string GetDeviceTypeBasedOnPixelDensity() = 0;
    virtual std::string GetOsLanguage() = 0;
    /// The screen's size in points of a 160th of an inch.
    virtual int GetPixelDensity() = 0;
};

/// What servers and shops want to know of the device. Each record is made once, until somebody forces an update.
class IDeviceInfoService {
public:
    virtual ~IDeviceInfoService() = default;
    virtual Ptr<DeviceInfoVO> ReadDeviceInfo(bool forceUpdate) = 0;
    virtual Ptr<DeviceInfoExtrasVO> GetDeviceInfoExtras(bool forceUpdate) = 0;
};

class DeviceInfoService final : public Object, public IDeviceInfoService {
public:
    explicit DeviceInfoService(engine::Screen& screen);

    Ptr<DeviceInfoVO> ReadDeviceInfo(bool forceUpdate) override;
    Ptr<DeviceInfoExtrasVO> GetDeviceInfoExtras(bool forceUpdate) override;

private:
    Ptr<IDeviceInfoNative> _native;
    Ptr<IDeviceInfoExtras> _extras;
    Ptr<DeviceInfoVO> _deviceInfo;
    Ptr<DeviceInfoExtrasVO> _deviceInfoExtras;
};

}  // namespace Diza
