#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

class UIBlockerInstallerSubset final : public InstallerSubset {
public:
    using InstallerSubset::InstallerSubset;

private:
    void DeclareSignals() override;
    void BindCommands() override;
    void BindServices() override;
};

}  // namespace Diza
