#pragma once
#include "engine/content/SettingsAsset.h"

namespace Diza {

struct DeviceName {
    std::string Model;
    std::string MarketName;
    FIELDS(Model, MarketName)
};

/// Maps the models of devices to the names under which they are sold.
class DevicesList final : public engine::SettingsAsset {
public:
    /// Returns null when the list isn't packaged.
    static Ref<DevicesList> Load();
    static std::string GetFilePath() { return "DeviceInfo/AndroidDevices"; }

    void Init(std::vector<DeviceName> names) { devices = std::move(names); }
    const std::vector<DeviceName>& Devices() const { return devices; }
    /// For an unlisted model it returns false and sets `marketName` to the model itself.
    bool TryGetDeviceName(const std::string& model, std::string& marketName) const;

    FIELDS(devices)

private:
    std::vector<DeviceName> devices;
};

}  // namespace Diza
