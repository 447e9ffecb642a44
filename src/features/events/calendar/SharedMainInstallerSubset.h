#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

class SharedMainInstallerSubset final : public InstallerSubset {
public:
    using InstallerSubset::InstallerSubset;

private:
    void DeclareSignals() override;
    void BindServices() override;
    void BindCommands() override;
};

}  // namespace Diza
