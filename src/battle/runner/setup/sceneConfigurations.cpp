#include "battle/runner/setup/sceneConfigurations.h"
#include "base/numbers.h"
#include "model/missions/APlayableMission.h"

namespace Diza {

void MapConfiguration::Inject(Ptr<APlayableMission> mission) {
    if (!mission) return;
    MapName = mission->MissionInfo()->MapId();
    ContinentId = TerrainType = mission->ContinentId();
    MaterialSwapId = mission->MissionInfo()->MaterialSwapId();
}

Ptr<BattleLogic::IBoardDefinition> BoardConfiguration::Definition() const {
    const auto board = Make<BattleLogic::IBoardDefinition>();
    board->Width = MapWidth;
    board->Height = MapHeight;
    board->Tiles.assign(TileList.begin(), TileList.end());
    board->Tiles.resize(static_cast<size_t>(std::max(0, MapWidth)) * std::max(0, MapHeight));
    for (const auto& point : spawnData)
        board->SpawnData.push_back({point->PlayerIndex, point->SpawnIndex, point->PositionX, point->PositionY});
    board->ItemData.emplace();
    for (const auto& item : itemData) board->ItemData->push_back({item->Id, item->PositionX, item->PositionY});
    return board;
}

Ptr<BattleLogic::UnitStats> BaseUnitStats::ToUnitStats() const {
    const auto stats = Make<BattleLogic::UnitStats>();
    stats->SetHP(Hitpoints);
    stats->SetMovement(MovementPoints);
    stats->SetAttack(AttackValue);
    stats->SetRange(AttackRange);
    stats->SetStackSize(RegimentStackSize);
    stats->SetDamageMin(DamageMinimum);
    stats->SetDamageMax(DamageMaximum);
    stats->SetDefense(DefenseRating);
    stats->SetResist(ResistRating);
    stats->SetCriticalHitBonusDamage(CritBonus);
    stats->SetCriticalHitChance(CritChance);
    stats->SetDecimateBonus(Decimate);
    stats->SetLightningHitBonusDamageMin(LightningBonusDamageMin);
    stats->SetLightningHitBonusDamageMax(LightningBonusDamageMax);
    stats->SetLightningJumpChance(LightningChance);
    stats->SetMovementType(MoveType);
    return stats;
}

BattleLogic::IEnvironmentUnitDefinition EnvironmentUnitConfiguration::Definition() const {
    const auto stats = Stats.ToUnitStats();
    stats->SetAbilities(Abilities);
    return {stats, EnvViewConfig, AllyIdx, Truncate(Position.x), Truncate(Position.y)};
}

Ptr<BattleLogic::IEnvironmentDefinition> EnvironmentConfiguration::Definition() const {
    const auto environment = Make<BattleLogic::IEnvironmentDefinition>();
    for (const auto& unit : EnvironmentUnitConfigurations) environment->Units.push_back(unit->Definition());
    return environment;
}

}  // namespace Diza
