#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

/// Binds the player's level for the navigation bar, and what keeps it up to date.
class DavorudaDubset final : public InstallerSubset {
public:
    using InstallerSubset::InstallerSubset;

private:
    void DeclareSignals() override;
    void BindCommands() override;
    void BindModels() override;
};

}  // namespace Diza
