#pragma once
#include "battle/logic/board/Tile.h"

namespace BattleLogic {

class BaseDizaPlayer;
class MoveAction;
class VillageTile;

/// How good a tile is for a unit of a computer player. `accumDamage` are hit points that count as healed on top.
struct TerrainHelpers {
    /// Farther from the enemy than this, terrain does not matter.
    static constexpr int MIN_DISTANCE_THRESHOLD = 4;

    static float BenefitOfPosition(ITile& tile, Board& board, Link<BaseUnit> from, int accumDamage = 0);
    /// What the unit gains by changing tiles.
    static float TerrainAdvantage(ITile& from, ITile& to, Board& board, Link<BaseUnit> target, int accumDamage = 0);
    static float BenefitOfVillage(VillageTile& villageTile, Board& board, Link<BaseUnit> from, int accumDamage = 0);
    static float BenefitOfHealing(ITile& tile, Link<BaseUnit> from, int accumDamage, double healBonus);
    /// Looks at the first other side only; an error when there is none.
    static float BenefitOfClosenessToEnemy(BaseDizaPlayer& player, ITile& currentTile, DizaBattleState& state);
    /// What a move is worth to the unit that makes it.
    static float PositionAdvantage(BaseDizaPlayer& player, MoveAction& move, DizaBattleState& state);
};

}  // namespace BattleLogic
