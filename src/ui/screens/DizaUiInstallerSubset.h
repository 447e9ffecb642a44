#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

class DizaUiInstallerSubset final : public InstallerSubset {
public:
    using InstallerSubset::InstallerSubset;

private:
    void DeclareSignals() override;
    void BindServices() override;
};

}  // namespace Diza
