#pragma once
#include "frame/composition/InstallerSubset.h"
#include "frame/crash/CrashlyticsService.h"

namespace Diza {

class CrashlyticsServiceInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void BindServices() override { Container().Bind<ICrashlyticsService>().To<CrashlyticsService>().AtOnce(); }
};

}  // namespace Diza
