#pragma once
#include "battle/definitions/IBattleDefinition.h"
#include "battle/definitions/parsers/ArmyFactoryJsonParser.h"
#include "battle/definitions/parsers/RegimentsFactoryJsonParser.h"

namespace BattleLogic {

/// The game's first battle, read from its texts in content/: "Wardens" against "Raiders", six regiments each. Its
/// definitions are records of their own at each call, to be changed before the battle is built.
class FirstBattle {
public:
    /// The collection must outlive it.
    explicit FirstBattle(Link<const IMetaGameUnitCollection> metaGameUnits = {});

    /// Two computer sides of this kind.
    Ptr<IBattleDefinition> Definition(int32_t seed, PlayerTypes sides = PlayerTypes::FastGreedyAI);
    /// Knows all regiments, also those that abilities bring. The battles must not outlive it.
    IUnitDefinitionFactory& Regiments() { return _regiments; }

private:
    UnitTemplateJsonParser _templates;
    RegimentsFactoryJsonParser _regiments;
    ArmyFactoryJsonParser _armies;
    Ptr<const IBattleConfig> _config;
    Ptr<const IBoardDefinition> _board;
};

}  // namespace BattleLogic
