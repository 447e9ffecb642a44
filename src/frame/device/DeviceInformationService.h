#pragma once
#include "base/Object.h"
#include "base/namespaces.h"
#include "engine/services/Device.h"
#include "frame/device/IDeviceInformationService.h"

namespace Diza {

class DeviceInformationService final : public Object, public IDeviceInformationService {
public:
    explicit DeviceInformationService(engine::Device& device) : _device(device) {}

    std::string GetDeviceName() override;
    /// Returns the same id on every device, because the server identifies devices by their credentials.
    std::string GetDeviceId() override { return "0"; }

private:
    engine::Device& _device;
};

}  // namespace Diza
