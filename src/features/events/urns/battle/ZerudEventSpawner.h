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

/// Puts the urn event's support unit beside the player's army, in battles at the event's shire.
class ZerudEventSpawner {
public:
    /// Takes its services from the containers of the game and of the battle.
    ZerudEventSpawner();

    /// After the army is placed, before the battle starts. An army without a free tile beside it gets no support.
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
