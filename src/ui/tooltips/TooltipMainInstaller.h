#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

/// Each user gets its own tooltip pool and managers.
class TooltipMainInstaller final : public InstallerSubset {
public:
    using InstallerSubset::InstallerSubset;

private:
    void BindServices() override;
};

}  // namespace Diza
