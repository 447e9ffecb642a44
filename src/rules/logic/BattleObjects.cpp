#include "rules/logic/BattleObjects.h"

namespace BattleLogic {

BattleObjects::~BattleObjects() {
    while (!_owned.empty()) {
        const Owned last = _owned.back();
        _owned.pop_back();
        last.free(last.object);
    }
}

}  // namespace BattleLogic
