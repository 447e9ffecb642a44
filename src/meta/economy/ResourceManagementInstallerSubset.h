#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

/// Binds the controllers of the player's currencies and resources.
class ResourceManagementInstallerSubset final : public InstallerSubset {
public:
    using InstallerSubset::InstallerSubset;

private:
    void BindServices() override;
};

}  // namespace Diza
