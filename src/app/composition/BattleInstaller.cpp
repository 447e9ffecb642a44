#include "app/composition/BattleInstaller.h"

namespace Diza {

void BattleInstaller::InstallBindings(engine::Container&) { _instance = this; }

engine::Container& BattleInstaller::Current() {
    if (!_instance) throw GameError("there is no battle now: no BattleInstaller has run, or it has ended");
    return _instance->Services();
}

}  // namespace Diza
