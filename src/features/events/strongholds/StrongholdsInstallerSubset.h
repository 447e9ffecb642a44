#pragma once
#include "app/composition/MetaInstallerSubset.h"

namespace Diza {

/// The strongholds of the live events. The screen of the permanent ones is made by the state machine.
class StrongholdsInstallerSubset final : public MetaInstallerSubset {
public:
    using MetaInstallerSubset::MetaInstallerSubset;

private:
    void DeclareSignals() override;
    void BindServices() override;
    void BindMediators() override;
};

}  // namespace Diza
