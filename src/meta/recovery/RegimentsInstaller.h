#pragma once
#include "frame/composition/MetaInstallerSubset.h"

namespace Diza {

/// The recovery of regiments, which starts anew with each meta game.
class RegimentsInstaller final : public MetaInstallerSubset {
public:
    using MetaInstallerSubset::MetaInstallerSubset;

private:
    void BindServices() override;
};

}  // namespace Diza
