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
    /// The length of a side of the screen in density-independent pixels, 160 to the inch.
    virtual int GetPixelDensity() = 0;
};

/// Facts about the device for servers and shops. Each record is cached until an update is forced.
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
