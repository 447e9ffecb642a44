#pragma once
#include "frame/composition/InstallerSubset.h"
#include "frame/device/DeviceInformationService.h"

namespace Diza {

class DeviceInformationInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void BindServices() override {
        Container().Bind<IDeviceInformationService>().To<DeviceInformationService>().Single();
    }
};

}  // namespace Diza
