#pragma once
#include "frame/composition/InstallerSubset.h"
#include "frame/composition/MetaInstallerSubset.h"

namespace Diza {

class ChatMainInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;
    void DeclareSignals() override;
};

class ChatMetaInstallerSubset final : public MetaInstallerSubset {
    using MetaInstallerSubset::MetaInstallerSubset;
    void BindCommands() override;
    void BindModels() override;
    void BindServices() override;
    void BindMediators() override;
};

class EventlogMainInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;
    void DeclareSignals() override;
};

class EventlogMetaInstallerSubset final : public MetaInstallerSubset {
    using MetaInstallerSubset::MetaInstallerSubset;
    void BindModels() override;
    void BindServices() override;
    void BindMediators() override;
};

}  // namespace Diza
