#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

class InAppPurchasesInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void DeclareSignals() override;
    void BindCommands() override;
    void BindServices() override;
};

}  // namespace Diza
