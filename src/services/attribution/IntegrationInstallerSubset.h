#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

class IntegrationInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void DeclareSignals() override;
    void BindCommands() override;
};

}  // namespace Diza
