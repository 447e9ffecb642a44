#pragma once
#include "battle/definitions/IUnitDefinition.h"
#include "battle/definitions/IUnitFactories.h"

namespace BattleLogic {
struct NewParsedArmyRegiment;
}

// Turn the entries of a computer's army into the units of a side.
namespace Diza {

class GameModel;
class IEquipmentService;
struct FactionEnemyConfiguration;
struct ParsedConfigItem;

using UnitDefinitions = std::vector<Ptr<const BattleLogic::IUnitDefinition>>;

/// For the army that holds a shire.
class ShireEnemyFactory {
public:
    ShireEnemyFactory(BattleLogic::IUnitDefinitionFactory& regimentFactory, GameModel& gameModel,
                      IEquipmentService& equipmentService)
        : _regimentFactory(regimentFactory), _gameModel(gameModel), _equipmentService(equipmentService) {}

    /// A shire without a mission is an error.
    UnitDefinitions GetShireRegiments(const std::string& shireId, bool isHumanPlayer) const;
    Ptr<const BattleLogic::IUnitDefinition> CreateUnitDefinition(const BattleLogic::NewParsedArmyRegiment& regiment,
                                                                 bool isHumanPlayer) const;

private:
    BattleLogic::IUnitDefinitionFactory& _regimentFactory;
    GameModel& _gameModel;
    IEquipmentService& _equipmentService;
};

/// For the armies of faction stages and raids, whose regiments may carry items.
class FactionEnemyFactory {
public:
    FactionEnemyFactory(BattleLogic::IUnitDefinitionFactory& regimentFactory, GameModel& gameModel,
                        IEquipmentService& equipmentService)
        : _regimentFactory(regimentFactory), _gameModel(gameModel), _equipmentService(equipmentService) {}

    UnitDefinitions GetRegiments(const FactionEnemyConfiguration& configuration, bool isHumanPlayer) const;
    /// Equipment changes only the look; items count only without it.
    Ptr<const BattleLogic::IUnitDefinition> CreateUnitDefinition(const BattleLogic::NewParsedArmyRegiment& regiment,
                                                                 bool isHumanPlayer) const;

    Ptr<const BattleLogic::IUnitStats> ApplyItemStats(const Ptr<const BattleLogic::IUnitStats>& stats,
                                                      const std::string& itemId, int itemLevel) const;
    void ApplyItemView(BattleLogic::IUnitViewDefinition& view, const std::string& itemId) const;

private:
    const ParsedConfigItem& ItemConfig(const std::string& itemId) const;

    BattleLogic::IUnitDefinitionFactory& _regimentFactory;
    GameModel& _gameModel;
    IEquipmentService& _equipmentService;
};

}  // namespace Diza
