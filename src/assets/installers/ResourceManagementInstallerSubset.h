#pragma once
#include "app/composition/InstallerSubset.h"

namespace Diza {

/// The controllers of the player's currencies and supplies.
class ResourceManagementInstallerSubset final : public InstallerSubset {
public:
    using InstallerSubset::InstallerSubset;

private:
    void BindServices() override;
};

}  // namespace Diza
