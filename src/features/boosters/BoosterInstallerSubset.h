#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

class BoosterInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void DeclareSignals() override;
    void BindCommands() override;
    void BindServices() override;
    void BindMediators() override;
};

}  // namespace Diza
