#pragma once
#include "frame/composition/BaseInstallerSubset.h"

namespace Diza {

/// A feature's bindings in the root container, which lives as long as the game. Subsets are listed in
/// src/main/installers.txt.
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
