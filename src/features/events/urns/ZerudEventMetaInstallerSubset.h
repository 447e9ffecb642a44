#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

/// Binds the urn event. In spite of its name, it belongs to the root container.
class ZerudEventMetaInstallerSubset final : public InstallerSubset {
public:
    using InstallerSubset::InstallerSubset;

private:
    void DeclareSignals() override;
    void BindServices() override;
    void BindMediators() override;
};

}  // namespace Diza
