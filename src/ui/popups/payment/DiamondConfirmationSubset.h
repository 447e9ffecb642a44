#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

class DiamondConfirmationSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;
    void DeclareSignals() override;
    void BindServices() override;
    void BindMediators() override;
};

}  // namespace Diza
