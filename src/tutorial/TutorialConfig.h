#pragma once
#include "app/composition/InstallerSubset.h"

namespace Diza {

/// Binds the tutorial's signals, and the commands that make entry points of them.
class TutorialConfig final : public InstallerSubset {
public:
    using InstallerSubset::InstallerSubset;

    void DeclareSignals() override;
    void BindCommands() override;
    void BindModels() override;
    void BindServices() override;
};

}  // namespace Diza
