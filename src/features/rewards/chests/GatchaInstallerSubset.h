#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

class GatchaInstallerSubset final : public InstallerSubset {
public:
    explicit GatchaInstallerSubset(engine::Container& container) : InstallerSubset(container) {}

private:
    void DeclareSignals() override;
    void BindCommands() override;
    void BindMediators() override;
};

}  // namespace Diza
