#include "frame/composition/MetaGameInstaller.h"

namespace Diza {

void MetaGameInstaller::InstallBindings(engine::Container& container) {
    UseContainer(container);
    const auto contexts = Make<BattleContexts>();
    contexts->battle = _battleContext;
    contexts->replay = _replayContext;
    container.Bind<BattleContexts>().FromInstance(contexts);
    InstallSubsets(subsets, container);
}

void MetaGameInstaller::Dispose() { Object().Destroy(); }

}  // namespace Diza
