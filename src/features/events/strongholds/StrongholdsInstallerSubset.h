#pragma once
#include "frame/composition/MetaInstallerSubset.h"

namespace Diza {

/// Binds the strongholds of the live events. The screen of the permanent strongholds is created by the screen state
/// machine.
class StrongholdsInstallerSubset final : public MetaInstallerSubset {
public:
    using MetaInstallerSubset::MetaInstallerSubset;

private:
    void DeclareSignals() override;
    void BindServices() override;
    void BindMediators() override;
};

}  // namespace Diza
