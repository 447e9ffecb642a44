#pragma once
#include "battle/runner/setup/enemyFactories.h"
#include "model/missions/playerConfigurations.h"
#include "rules/definitions/IBattleDefinition.h"

namespace BattleLogic {
class IItemFactory;
class IJsonConfigurationSource;
struct NewParsedUserRegiment;
}  // namespace BattleLogic

namespace Diza {

class BattleConfigSettings;
class IUltraProgressionService;
class MasterAssetSettings;
struct ParsedStatefulRegiment;

/// The definition of a battle that the game starts: a new seed, the parameters, the board, the units of each side, and
/// the environment on the board's anchor points. The constructor throws if any of it can't be built.
class FileBattleConfig final : public BattleLogic::IBattleDefinition {
public:
    /// Replaces the random seed while a script or a test plays, so that the same taps lead to the same battle.
    static inline std::optional<int32_t> fixedSeed;

    FileBattleConfig(MasterAssetSettings& masterAssetSettings, BattleLogic::IJsonConfigurationSource& firstSource,
                     Ptr<PlayerConfigurations> playerList, Ptr<BattleLogic::IEnvironmentDefinition> environmentDef,
                     BattleLogic::IUnitDefinitionFactory& unitFactory, GameModel& gameModel,
                     IEquipmentService& equipmentService, IUltraProgressionService& ultraProgressionService);

    BattleLogic::NewParsedUserRegiment StatefulToNewParsedUserRegiment(const ParsedStatefulRegiment& parsedRegiment,
                                                                       BattleLogic::IItemFactory& itemFactory,
                                                                       bool shouldParagonLevelApply) const;

private:
    using StoredRegiments = OrderedMap<std::string, Ptr<ParsedStatefulRegiment>>;

    UnitDefinitions UnitsOf(const MonoPlayerConfiguration& player) const;
    UnitDefinitions LocalUnits(const JsonStatePlayerServerConfiguration& player) const;
    UnitDefinitions StoredUnits(const StoredRegiments& regiments, bool shouldParagonLevelApply, bool isHumanPlayer,
                                int64_t timestamp) const;
    void InitEnvironment(const Ptr<BattleLogic::IEnvironmentDefinition>& environmentDef);

    const BattleConfigSettings& _settings;
    BattleLogic::IJsonConfigurationSource& _firstSource;
    BattleLogic::IUnitDefinitionFactory& _unitFactory;
    GameModel& _gameModel;
    IEquipmentService& _equipmentService;
    IUltraProgressionService& _ultraProgressionService;
};

}  // namespace Diza
