/*
 * Scores tiles as plain numbers so that possible moves can be compared. PositionAdvantage is the
 * widest entry point: it rates how near the destination is to the enemy and, if that is close
 * enough, adds the terrain difference between the two tiles. Terrain ratings branch on the tile
 * type, and villages and tiles beside a healing friend both end in BenefitOfHealing. Nothing here
 * keeps state or changes the board.
 */
#include "rules/logic/board/TerrainHelpers.h"
#include "rules/abilities/auras/HealingPresence.h"
#include "rules/abilities/passives/TreeHealAbility.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/actions/PlayerAction.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/board/TerrainEffects.h"
#include "rules/logic/units/SimpleRanged.h"

namespace BattleLogic {

namespace {

/// Returns the share of their strength that this unit heals its neighbours by, if it does.
std::optional<double> HealBonusNextTo(const BaseUnit& unit) {
    // A TreeHealAbility wins wherever it stands in the list, while among several HealingPresence
    // abilities the first counts. With presences of 0.2 and 0.4 the result is 0.2; a tree bonus of
    // 0.3 after them makes it 0.3.
    std::optional<double> bonus;
    for (const Link<IPassiveAbility> ability : unit.PassiveAbilities) {
        if (const auto tree = ability.As<TreeHealAbility>()) return tree->HealBonus;
        if (const auto healer = ability.As<HealingPresence>(); healer && !bonus) bonus = healer->HealPercentage;
    }
    return bonus;
}

float BenefitOfOrdinaryTile(ITile& tile, Board& board, Link<BaseUnit> from, int accumDamage) {
    if (from) {
        for (const Link<ITile> neighbor : tile.Neighbors()) {
            const Link<BaseUnit> unit = TileHelpers::UnitOn(*neighbor, board);
            // The unit itself is skipped, because it may still stand beside the tile being rated
            // and must not count as its own healer.
            if (!unit || unit == from || !(unit->Owner() == from->Owner())) continue;
            // The first healing friend in the order of Neighbors() decides; bonuses are neither
            // added up nor compared.
            if (const auto bonus = HealBonusNextTo(*unit))
                return TerrainHelpers::BenefitOfHealing(*neighbor, from, accumDamage, *bonus);
        }
    }
    const auto& effects = tile.TerrainEffects(board);
    const bool burns =
        std::any_of(effects.begin(), effects.end(), [](auto effect) { return effect.template As<FireEffect>(); });
    // Several fires cost no more than one: a burning tile of height 1 rates -1.
    return static_cast<float>(tile.Height() - (burns ? 2 : 0));
}

}  // namespace

float TerrainHelpers::BenefitOfPosition(ITile& tile, Board& board, Link<BaseUnit> from, int accumDamage) {
    const int height = tile.Height();
    switch (tile.TileType()) {
    case TileType::Forest:
        return static_cast<float>(height + 10);
    case TileType::Village:
        // The cast needs the VillageTile itself, not a decorator that merely forwards its type.
        return BenefitOfVillage(*Link<ITile>(tile).As<VillageTile>(), board, from, accumDamage);
    case TileType::Bridge:
        return static_cast<float>(height + 3);
    case TileType::Tower:
        if (!from) return 5;
        return static_cast<float>(height + (from.As<SimpleRanged>()->IsLongRanged() ? 20 : 5));
    default:
        return BenefitOfOrdinaryTile(tile, board, from, accumDamage);
    }
}

// The expected damage is credited only to the destination; the origin is rated with 0. Moving from
// plain ground of height 0, with no healer or fire, to a forest of height 1 gives 11 - 0 = 11.
float TerrainHelpers::TerrainAdvantage(ITile& from, ITile& to, Board& board, Link<BaseUnit> target, int accumDamage) {
    return BenefitOfPosition(to, board, target, accumDamage) - BenefitOfPosition(from, board, target);
}

float TerrainHelpers::BenefitOfVillage(VillageTile& villageTile, Board&, Link<BaseUnit> from, int accumDamage) {
    return BenefitOfHealing(villageTile, from, accumDamage, villageTile.VillageEffect().HealPercentage);
}

float TerrainHelpers::BenefitOfHealing(ITile& tile, Link<BaseUnit> from, int accumDamage, double healBonus) {
    if (!from) return static_cast<float>(tile.Height());
    // The estimate is the health after healing, so subtracting the current health leaves the gain.
    // With height 1, estimate 46, health 40 and accumDamage 3, the rating is 1 + (3 + 6) * 10 =
    // 91.
    const int healed = from->DamageSystem().HealEstimation(healBonus) - from->HP();
    return static_cast<float>(tile.Height() + (accumDamage + healed) * 10);
}

float TerrainHelpers::BenefitOfClosenessToEnemy(BaseDizaPlayer& player, ITile& currentTile, DizaBattleState& state) {
    const auto& sides = state.Players();
    const auto enemy = std::find_if(sides.begin(), sides.end(), [&](auto side) { return !(side == &player); });
    if (enemy == sides.end()) throw DizaGameModelException("There is no other side");
    constexpr int Nobody = 100;
    int distance = Nobody;
    for (const Link<TileObject> unit : (*enemy)->GetUnits())
        distance = std::min(distance, state.Board().FloydDistanceBetween(*unit->AsUnit()->CurrentTile(), currentTile));
    // Distance 3 gives 7 and distance 12 gives -2. If the enemy has no units, the distance stays
    // at 100 and the rating is neutral.
    return distance < Nobody ? static_cast<float>(10 - distance) : 0.0f;
}

float TerrainHelpers::PositionAdvantage(BaseDizaPlayer& player, MoveAction& move, DizaBattleState& state) {
    const float closeness = BenefitOfClosenessToEnemy(player, *move.To, state);
    // Subtracting from 10 recovers the distance: closeness 4 means 6 tiles, so terrain is left
    // out, while at exactly 4 tiles it still counts. An enemy without units also ends here, with
    // 0.
    if (10 - closeness > MIN_DISTANCE_THRESHOLD) return closeness;
    return closeness + TerrainAdvantage(*move.Source->CurrentTile(), *move.To, state.Board(), move.Source->AsUnit());
}

}  // namespace BattleLogic
