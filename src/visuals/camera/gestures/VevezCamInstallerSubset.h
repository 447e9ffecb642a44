#pragma once
#include "frame/composition/MetaInstallerSubset.h"

namespace Diza {

/// Binds the camera's gesture systems. Each RootSystems gets its own instances.
class VevezCamInstallerSubset final : public MetaInstallerSubset {
    using MetaInstallerSubset::MetaInstallerSubset;
    void BindModels() override;
};

}  // namespace Diza
