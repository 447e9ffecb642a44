#pragma once
#include "frame/composition/MetaInstallerSubset.h"

namespace Diza {

class SharedMetaInstallerSubset final : public MetaInstallerSubset {
public:
    using MetaInstallerSubset::MetaInstallerSubset;

private:
    void BindCommands() override;
};

}  // namespace Diza
