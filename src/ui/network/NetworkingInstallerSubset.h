#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

/// The two senders and their popups.
class NetworkingInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;
    void DeclareSignals() override;
    void BindCommands() override;
    void BindModels() override;
    void BindServices() override;
};

}  // namespace Diza
