#pragma once
#include "app/composition/MetaInstallerSubset.h"

namespace Diza {

/// Binds the camera's gesture systems; each camera root gets its own.
class VevezCamInstallerSubset final : public MetaInstallerSubset {
    using MetaInstallerSubset::MetaInstallerSubset;
    void BindModels() override;
};

}  // namespace Diza
