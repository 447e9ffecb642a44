#pragma once
#include "app/composition/InstallerSubset.h"

namespace Diza {

/// Whoever asks for a pool or a manager gets one of its own.
class TooltipMainInstaller final : public InstallerSubset {
public:
    using InstallerSubset::InstallerSubset;

private:
    void BindServices() override;
};

}  // namespace Diza
