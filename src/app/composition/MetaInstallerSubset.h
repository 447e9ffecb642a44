#pragma once
#include "app/composition/BaseInstallerSubset.h"

namespace Diza {

/// Of the meta game's container, which is made anew at each reload. Listed in src/main/metaInstallers.txt.
class MetaInstallerSubset : public BaseInstallerSubset {
public:
    explicit MetaInstallerSubset(engine::Container& container) : BaseInstallerSubset(container) {}
};

}  // namespace Diza
