#pragma once
#include "base/Ptr.h"

namespace BattleLogic {
class BaseUnit;
class Board;
class ITile;
class IUnitDefinition;
class IUnitDefinitionFactory;
struct IBattleDefinition;
}  // namespace BattleLogic

namespace Diza {

class BattleRunner;
class IBattleFactory;
class IStartNewBattleService;
class ZerudEventAbilityConfig;

/// Places the urn event's support unit beside the player's army in battles at the event's shire.
class ZerudEventSpawner {
public:
    /// Takes its services from the containers of the game and of the battle.
    ZerudEventSpawner();

    /// Must be called after the army was placed and before the battle starts. Without a free tile beside the army,
    /// there is no support unit.
    void Spawn(BattleRunner& runner, const BattleLogic::IBattleDefinition& battleDefinition);

private:
    using Army = std::vector<Link<BattleLogic::BaseUnit>>;

    bool ShouldSpawn() const;
    Ptr<const BattleLogic::IUnitDefinition> GetUnitDefinition(const Army& army) const;
    static Link<BattleLogic::ITile> GetSpawnTile(const Army& army, const BattleLogic::Board& board);

    IStartNewBattleService& _startNewBattleService;
    BattleLogic::IUnitDefinitionFactory& _definitionFactory;
    IBattleFactory& _battleFactory;
    const ZerudEventAbilityConfig& _zerudEventAbilityConfig;
};

}  // namespace Diza
