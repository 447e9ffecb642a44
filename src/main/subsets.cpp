#include "foundation/ReflectionHelper.h"
#include "frame/composition/InstallerSubset.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaGameInstaller.h"
#include "frame/composition/MetaInstallerSubset.h"
#include "lists/installers.h"
#include "lists/metaInstallers.h"

namespace Diza {
namespace {

#define ROW(Class) Class,
using RootSubsets = ReflectionHelper::Types<
#include "lists/installers.inc"
    void>;
using MetaSubsets = ReflectionHelper::Types<
#include "lists/metaInstallers.inc"
    void>;
#undef ROW

template <class Kind, class Listed>
std::vector<Ptr<BaseInstallerSubset>> MakeSubsets(engine::Container& container) {
    std::vector<Ptr<BaseInstallerSubset>> subsets;
    for (auto& subset : ReflectionHelper::CreateAllInstantiatableSubTypes<Kind>(Listed(), container))
        subsets.push_back(std::move(subset));
    return subsets;
}

}  // namespace
}  // namespace Diza

namespace Diza {
void ListScreensAndPopups();
}

/// Registers the installer subsets, screens and popups of the features.
void ListInstallerSubsets() {
    using namespace Diza;
    MainGameInstaller::subsets = &MakeSubsets<InstallerSubset, RootSubsets>;
    MetaGameInstaller::subsets = &MakeSubsets<MetaInstallerSubset, MetaSubsets>;
    ListScreensAndPopups();
}
