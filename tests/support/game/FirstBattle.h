#pragma once
#include "main/classes.h"
#include "rules/definitions/IBattleDefinition.h"
#include "rules/definitions/parsers/ArmyFactoryJsonParser.h"
#include "rules/definitions/parsers/RegimentsFactoryJsonParser.h"

namespace BattleLogic {

/// The game's first battle, read from its texts in content/: "Wardens" against "Raiders", with six regiments each.
/// Its abilities have their shipped parameters, so the engine must run. Every call returns new
/// definitions, which can be changed before the battle is built.
class FirstBattle {
public:
    /// The collection must outlive this object.
    explicit FirstBattle(Link<const IMetaGameUnitCollection> metaGameUnits = {});

    /// The definition with two computer players of this type.
    Ptr<IBattleDefinition> Definition(int32_t seed, PlayerTypes sides = PlayerTypes::FastGreedyAI);
    /// The factory for all regiments, including those that abilities summon. It must outlive the battles.
    IUnitDefinitionFactory& Regiments() { return _regiments; }

private:
    const bool _areClassesListed = (ListClasses(), true);
    UnitTemplateJsonParser _templates;
    RegimentsFactoryJsonParser _regiments;
    ArmyFactoryJsonParser _armies;
    Ptr<const IBattleConfig> _config;
    Ptr<const IBoardDefinition> _board;
};

}  // namespace BattleLogic
