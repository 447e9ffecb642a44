#pragma once
#include "support/battle/FirstBattle.h"

namespace Diza {

/// Battles of two computer sides on the first battle's board, in which the twelve regiments share all abilities that
/// there are, with their shipped parameters. Needs an engine whose classes are listed.
class EveryAbility {
public:
    Ptr<BattleLogic::IBattleDefinition> Definition(int32_t seed);
    BattleLogic::IUnitDefinitionFactory& Regiments() { return _first.Regiments(); }

private:
    BattleLogic::FirstBattle _first;
};

}  // namespace Diza
