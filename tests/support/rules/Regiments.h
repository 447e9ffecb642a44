#pragma once
#include "rules/definitions/parsers/RegimentsFactoryJsonParser.h"

namespace BattleLogic {

/// A small catalogue: the player's "Spears", who are pikes of levels 1 to 3, and the enemy's "Witches", mages of level
/// 1.
struct Regiments {
    explicit Regiments(Link<const IMetaGameUnitCollection> metaGameUnits = {});

    UnitTemplateJsonParser templates;
    RegimentsFactoryJsonParser factory;
};

/// The names of the abilities in the order of their types, such as "PhysicalAttack Rush".
std::string AbilitiesOf(const IUnitStats& stats);

}  // namespace BattleLogic
