#pragma once
#include "frame/composition/InstallerSubset.h"
#include "frame/composition/MetaInstallerSubset.h"

namespace Diza {

class FactionMainInstaller final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;
    void DeclareSignals() override;
    void BindModels() override;
};

class FactionSubset final : public MetaInstallerSubset {
    using MetaInstallerSubset::MetaInstallerSubset;
    void DeclareSignals() override;
    void BindServices() override;
    void BindProviders() override;
    void BindMediators() override;
};

class UpgradeFinderSubset final : public MetaInstallerSubset {
    using MetaInstallerSubset::MetaInstallerSubset;
    void BindServices() override;
};

}  // namespace Diza
