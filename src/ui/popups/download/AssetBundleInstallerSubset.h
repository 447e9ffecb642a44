#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

/// Binds the confirmation popup for the forced download.
class AssetBundleInstallerSubset final : public InstallerSubset {
public:
    using InstallerSubset::InstallerSubset;

private:
    void DeclareSignals() override;
    void BindCommands() override;
};

}  // namespace Diza
