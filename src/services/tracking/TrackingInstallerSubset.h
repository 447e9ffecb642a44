#pragma once
#include "frame/composition/InstallerSubset.h"
#include "frame/device/DeviceInfoService.h"
#include "services/tracking/GlobalParametersTrackingData.h"
#include "services/tracking/TrackLoadingTimeService.h"

namespace Diza {

class TrackingInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void BindServices() override {
        Container().Bind<TrackLoadingTimeModel>().Single();
        Container().Bind<ITrackLoadingTimeService>().To<TrackLoadingTimeService>().Single();
        Container().Bind<DeviceInfoService>().Single();
        Container().Bind<IGlobalParametersTrackingData>().To<SelfUpdatingGlobalParametersTrackingData>().Single();
    }
};

}  // namespace Diza
