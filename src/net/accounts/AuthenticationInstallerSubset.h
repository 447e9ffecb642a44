#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

/// The device's identity and its session.
class AuthenticationInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;
    void BindServices() override;
};

}  // namespace Diza
