#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

/// Linking the account to the platform's sign-in, and switching accounts.
class SocialIntegrationInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;
    void DeclareSignals() override;
    void BindCommands() override;
    void BindServices() override;
};

}  // namespace Diza
