#include "frame/composition/BaseInstallerSubset.h"

namespace Diza {

void BaseInstallerSubset::InstallBindings() {
    PreBind();
    DeclareSignals();
    BindCommands();
    BindModels();
    BindServices();
    BindProviders();
    BindMediators();
    PostBind();
}

void InstallSubsets(InstallerSubsetMaker make, engine::Container& container) {
    if (!make) return;
    for (const Ptr<BaseInstallerSubset>& subset : make(container)) subset->InstallBindings();
}

}  // namespace Diza
