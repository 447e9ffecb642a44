#pragma once
#include "app/composition/InstallerSubset.h"
#include "features/army/grid/RegimentGridMediator.h"

namespace Diza {

class RegimentGridSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void BindMediators() override { Container().Bind<RegimentGridMediator>().Single(); }
};

}  // namespace Diza
