#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

class UltraProgressionSubsetInstaller final : public InstallerSubset {
public:
    explicit UltraProgressionSubsetInstaller(engine::Container& container) : InstallerSubset(container) {}

private:
    void BindServices() override;
};

}  // namespace Diza
