#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

/// Binds the tutorial's signals, and the commands that report them as entry points.
class TutorialConfig final : public InstallerSubset {
public:
    using InstallerSubset::InstallerSubset;

    void DeclareSignals() override;
    void BindCommands() override;
    void BindModels() override;
    void BindServices() override;
};

}  // namespace Diza
