#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

class ControllerInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;
    void DeclareSignals() override;
    void BindServices() override;
};

}  // namespace Diza
