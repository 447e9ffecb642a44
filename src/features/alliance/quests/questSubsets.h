#pragma once
#include "frame/composition/InstallerSubset.h"
#include "frame/composition/MetaInstallerSubset.h"

namespace Diza {

class AllianceQuestMainInstaller final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;
    void DeclareSignals() override;
};

class AllianceQuestSubset final : public MetaInstallerSubset {
    using MetaInstallerSubset::MetaInstallerSubset;
    void BindModels() override;
    void BindServices() override;
    void BindMediators() override;
    void DeclareSignals() override;
    void BindCommands() override;
};

}  // namespace Diza
