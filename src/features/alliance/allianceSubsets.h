#pragma once
#include "frame/composition/InstallerSubset.h"
#include "frame/composition/MetaInstallerSubset.h"

namespace Diza {

class AllianceMainInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;
    void DeclareSignals() override;
};

class AllianceMetaInstallerSubset final : public MetaInstallerSubset {
    using MetaInstallerSubset::MetaInstallerSubset;
    void BindCommands() override;
    void BindModels() override;
    void BindServices() override;
    void BindProviders() override;
    void BindMediators() override;
};

}  // namespace Diza
