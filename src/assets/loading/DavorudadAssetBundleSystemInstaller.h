#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

/// Binds the asset service, the resources manager and the settings.
class DavorudadAssetBundleSystemInstaller final : public InstallerSubset {
public:
    using InstallerSubset::InstallerSubset;

private:
    void DeclareSignals() override;
    void BindServices() override;
    void BindRemoteMode();
    void BindCommon();
};

}  // namespace Diza
