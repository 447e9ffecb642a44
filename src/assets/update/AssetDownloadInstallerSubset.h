#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

class AssetDownloadInstallerSubset final : public InstallerSubset {
public:
    using InstallerSubset::InstallerSubset;

private:
    void BindServices() override;
};

}  // namespace Diza
