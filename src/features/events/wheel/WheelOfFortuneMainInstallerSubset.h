#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

/// Binds the wheel event, and declares the signals of all lottery events.
class WheelOfFortuneMainInstallerSubset final : public InstallerSubset {
public:
    using InstallerSubset::InstallerSubset;

private:
    void DeclareSignals() override;
    void BindServices() override;
    void BindMediators() override;
};

}  // namespace Diza
