#pragma once
#include "frame/composition/InstallerSubset.h"
#include "frame/composition/MetaInstallerSubset.h"

namespace Diza {

class AllianceRaidMainInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;
    void DeclareSignals() override;
};

class AllianceRaidSubset final : public MetaInstallerSubset {
    using MetaInstallerSubset::MetaInstallerSubset;
    void BindServices() override;
    void BindMediators() override;
};

}  // namespace Diza
