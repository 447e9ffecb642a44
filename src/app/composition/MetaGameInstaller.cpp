#include "app/composition/MetaGameInstaller.h"
#include "foundation/geometry/GridUtility.h"

namespace Diza {

void MetaGameInstaller::InstallBindings(engine::Container& container) {
    UseContainer(container);
    container.Bind<IGridUtility>().To<GridUtility>().Single();
    InstallSubsets(subsets, container);
}

void MetaGameInstaller::Dispose() { Object().Destroy(); }

engine::Container& MetaGameInstaller::Current() {
    if (!_container) throw GameError("there is no meta game now: no MetaGameInstaller has run, or it has ended");
    return *_container;
}

}  // namespace Diza
