#pragma once
#include "app/composition/BaseInstallerSubset.h"

namespace Diza {

/// Of the root container, which lives as long as the game. Listed in src/main/installers.txt.
///
///     class CostCurvesInstallerSubset final : public InstallerSubset {
///         using InstallerSubset::InstallerSubset;
///         void BindServices() override;
///     };
class InstallerSubset : public BaseInstallerSubset {
public:
    explicit InstallerSubset(engine::Container& container) : BaseInstallerSubset(container) {}
};

}  // namespace Diza
