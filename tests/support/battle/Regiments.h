#pragma once
#include "battle/definitions/parsers/RegimentsFactoryJsonParser.h"

namespace BattleLogic {

/// A small catalogue: "Spears" of the player, pikes of levels 1 to 3, and "Witches" of the enemy, mages of level 1.
struct Regiments {
    explicit Regiments(Link<const IMetaGameUnitCollection> metaGameUnits = {});

    UnitTemplateJsonParser templates;
    RegimentsFactoryJsonParser factory;
};

/// The names of the abilities in the order of their kinds: "PhysicalAttack Rush".
std::string AbilitiesOf(const IUnitStats& stats);

}  // namespace BattleLogic
