#pragma once
#include "frame/composition/BaseInstallerSubset.h"

namespace Diza {

/// A feature's bindings in the meta game's container, which each reload recreates.
class MetaInstallerSubset : public BaseInstallerSubset {
public:
    explicit MetaInstallerSubset(engine::Container& container) : BaseInstallerSubset(container) {}
};

}  // namespace Diza
