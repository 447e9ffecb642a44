#pragma once
#include "frame/composition/MetaInstallerSubset.h"

namespace Diza {

/// Binds the army camp and the equipment panel of the barracks.
class RegimentGridSubset final : public MetaInstallerSubset {
    using MetaInstallerSubset::MetaInstallerSubset;

    void DeclareSignals() override;
    void BindCommands() override;
    void BindServices() override;
    void BindMediators() override;
};

}  // namespace Diza
