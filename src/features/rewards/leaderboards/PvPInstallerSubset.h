#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

class PvPInstallerSubset final : public InstallerSubset {
public:
    explicit PvPInstallerSubset(engine::Container& container) : InstallerSubset(container) {}

private:
    void BindServices() override;
};

}  // namespace Diza
