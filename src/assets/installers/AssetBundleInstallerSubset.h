#pragma once
#include "app/composition/InstallerSubset.h"

namespace Diza {

/// The question before the forced download.
class AssetBundleInstallerSubset final : public InstallerSubset {
public:
    using InstallerSubset::InstallerSubset;

private:
    void DeclareSignals() override;
    void BindCommands() override;
};

}  // namespace Diza
