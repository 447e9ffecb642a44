#pragma once
#include "frame/composition/MetaInstallerSubset.h"

namespace Diza {

class ShopMetaInstallerSubset final : public MetaInstallerSubset {
    using MetaInstallerSubset::MetaInstallerSubset;

    void BindCommands() override;
};

}  // namespace Diza
