#pragma once
#include "engine/content/SettingsAsset.h"

namespace Diza {

struct DeviceName {
    std::string Model;
    std::string MarketName;
    FIELDS(Model, MarketName)
};

/// How devices are called in shops, by the model that they say they are.
class DevicesList final : public engine::SettingsAsset {
public:
    /// None when it isn't packaged.
    static Ref<DevicesList> Load();
    static std::string GetFilePath() { return "DeviceInfo/AndroidDevices"; }

    void Init(std::vector<DeviceName> names) { devices = std::move(names); }
    const std::vector<DeviceName>& Devices() const { return devices; }
    /// Gives the model itself when it isn't listed.
    bool TryGetDeviceName(const std::string& model, std::string& marketName) const;

    FIELDS(devices)

private:
    std::vector<DeviceName> devices;
};

}  // namespace Diza
