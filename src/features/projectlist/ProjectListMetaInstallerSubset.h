#pragma once
#include "frame/composition/MetaInstallerSubset.h"

namespace Diza {

/// The project list, and what a tap on each kind of tile opens.
class ProjectListMetaInstallerSubset final : public MetaInstallerSubset {
public:
    using MetaInstallerSubset::MetaInstallerSubset;

private:
    void BindServices() override;
    void BindCommands() override;
};

}  // namespace Diza
