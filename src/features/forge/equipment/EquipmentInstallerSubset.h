#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

class EquipmentInstallerSubset final : public InstallerSubset {
public:
    explicit EquipmentInstallerSubset(engine::Container& container) : InstallerSubset(container) {}

private:
    void BindServices() override;
};

}  // namespace Diza
