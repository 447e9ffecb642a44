#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

class ObserverSubsetInstaller final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;
    void BindServices() override;
};

}  // namespace Diza
