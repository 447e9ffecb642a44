#pragma once
#include "rules/definitions/IUnitDefinition.h"
#include "rules/definitions/IUnitFactories.h"

namespace BattleLogic {
struct NewParsedArmyRegiment;
}

// Creates the units of a side from the entries of a computer player's army.
namespace Diza {

class GameModel;
class IEquipmentService;
struct FactionEnemyConfiguration;
struct ParsedConfigItem;

using UnitDefinitions = std::vector<Ptr<const BattleLogic::IUnitDefinition>>;

/// Creates the army that holds a shire.
class ShireEnemyFactory {
public:
    ShireEnemyFactory(BattleLogic::IUnitDefinitionFactory& regimentFactory, GameModel& gameModel,
                      IEquipmentService& equipmentService)
        : _regimentFactory(regimentFactory), _gameModel(gameModel), _equipmentService(equipmentService) {}

    /// Throws if the shire has no mission.
    UnitDefinitions GetShireRegiments(const std::string& shireId, bool isHumanPlayer) const;
    Ptr<const BattleLogic::IUnitDefinition> CreateUnitDefinition(const BattleLogic::NewParsedArmyRegiment& regiment,
                                                                 bool isHumanPlayer) const;

private:
    BattleLogic::IUnitDefinitionFactory& _regimentFactory;
    GameModel& _gameModel;
    IEquipmentService& _equipmentService;
};

/// Creates the armies of faction stages and raids, whose regiments may carry items.
class FactionEnemyFactory {
public:
    FactionEnemyFactory(BattleLogic::IUnitDefinitionFactory& regimentFactory, GameModel& gameModel,
                        IEquipmentService& equipmentService)
        : _regimentFactory(regimentFactory), _gameModel(gameModel), _equipmentService(equipmentService) {}

    UnitDefinitions GetRegiments(const FactionEnemyConfiguration& configuration, bool isHumanPlayer) const;
    /// If the regiment has equipment, that only changes its look, and its items are ignored.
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
