#pragma once
#include "frame/composition/MetaInstallerSubset.h"

namespace Diza {

/// The push connection and the dispatcher of its events.
class SocketMetaInstallerSubset final : public MetaInstallerSubset {
    using MetaInstallerSubset::MetaInstallerSubset;
    void BindServices() override;
};

}  // namespace Diza
