#pragma once
#include "rules/logic/board/Tile.h"

namespace BattleLogic {

class BaseDizaPlayer;
class MoveAction;
class VillageTile;

/// Rates tiles for the units of computer players. `accumDamage` is expected damage, which counts as healed on tiles
/// that heal.
struct TerrainHelpers {
    /// Terrain is ignored if the enemy is farther away than this.
    static constexpr int MIN_DISTANCE_THRESHOLD = 4;

    static float BenefitOfPosition(ITile& tile, Board& board, Link<BaseUnit> from, int accumDamage = 0);
    /// Returns the unit's gain from moving between two tiles.
    static float TerrainAdvantage(ITile& from, ITile& to, Board& board, Link<BaseUnit> target, int accumDamage = 0);
    static float BenefitOfVillage(VillageTile& villageTile, Board& board, Link<BaseUnit> from, int accumDamage = 0);
    static float BenefitOfHealing(ITile& tile, Link<BaseUnit> from, int accumDamage, double healBonus);
    /// Considers only the first of the other sides. Throws if there is none.
    static float BenefitOfClosenessToEnemy(BaseDizaPlayer& player, ITile& currentTile, DizaBattleState& state);
    /// Returns the value of a move for its unit.
    static float PositionAdvantage(BaseDizaPlayer& player, MoveAction& move, DizaBattleState& state);
};

}  // namespace BattleLogic
