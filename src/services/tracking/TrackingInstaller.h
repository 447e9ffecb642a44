#pragma once
#include "frame/composition/InstallerSubset.h"
#include "services/tracking/TrackingCore.h"

namespace Diza {

class TrackingInstaller final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void BindServices() override {
        Container().Bind<TrackingConfiguration>().AtOnce();
        Container().Bind<ITrackingTransport>().To<TrackingTransport>().Single();
        Container().Bind<ITrackingCore>().To<TrackingCore>().Single();
    }
};

}  // namespace Diza
