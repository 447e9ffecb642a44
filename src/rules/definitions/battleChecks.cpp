/*
 * Refuses battle definitions and unit statistics that break the rules the battle relies on, by
 * throwing at the first fault found. CheckBattle tests the board's size first, then the spawn
 * points, which index the tiles, and last the environment's allies. It does not look at the units'
 * statistics, so CheckStats has to be called for those separately.
 */
#include "rules/definitions/battleChecks.h"
#include "base/format.h"
#include "rules/logic/DizaGameModelException.h"
#include <set>

namespace BattleLogic {

namespace {

/// The maximum damage of a whole stack. Bonuses multiply it, and the result must still fit into 32 bits.
constexpr int64_t MostDamage = 100'000'000;

// Needs a board whose tile count matches its size. The order of the tests matters too: the tile is
// read only after the point is known to be on the board.
void CheckSpawnPoints(const IBoardDefinition& board, int sides) {
    std::set<std::pair<int, int>> numbers, places;
    for (const ISpawnData& point : board.SpawnData) {
        const auto refuse = [&](std::string_view reason) {
            throw DizaGameModelException(Format("spawn point {0} of side {1} at {2}, {3} {4}",
                                                {point.Index, point.Player, point.X, point.Y, reason}));
        };
        if (point.Player < 0 || point.Player >= sides) refuse("belongs to no side of the battle");
        if (point.X < 0 || point.X >= board.Width || point.Y < 0 || point.Y >= board.Height) refuse("is off the board");
        // The number must be unique within a side only, so sides 0 and 1 may both have a point 0.
        // A tile, however, can belong to just one point of the whole battle.
        if (!numbers.emplace(point.Player, point.Index).second) refuse("has the number of another one");
        if (!places.emplace(point.X, point.Y).second) refuse("has the tile of another one");
        // Tiles lie column by column: with a height of 5, the point 2, 3 is tile 13.
        const TileTypes ground = board.Tiles[point.X * board.Height + point.Y].Type;
        if (ground == TileTypes::Water || ground == TileTypes::Empty) refuse("is where nobody can stand");
    }
}

}  // namespace

void CheckBattle(const IBattleDefinition& battle) {
    const IBoardDefinition& board = *battle.Board;
    // The cast makes the product a size_t, so a large width and height do not overflow int.
    if (board.Width < 1 || board.Height < 1 || board.Tiles.size() != static_cast<size_t>(board.Width) * board.Height)
        throw DizaGameModelException(
            Format("a board of {0} x {1} has {2} tiles", {board.Width, board.Height, board.Tiles.size()}));
    const int sides = static_cast<int>(battle.Players.size());
    CheckSpawnPoints(board, sides);
    if (!battle.Environment) return;
    for (const IEnvironmentUnitDefinition& unit : battle.Environment->Units)
        if (unit.AllyIndex < -1 || unit.AllyIndex >= sides)
            throw DizaGameModelException(Format("the {0} at {1}, {2} has the AllyIndex {3}, which is no side",
                                                {unit.ViewDefinition.Type, unit.X, unit.Y, unit.AllyIndex}));
}

void CheckStats(const IUnitStats& stats) {
    if (stats.Defense() < 1 || stats.Resist() < 1)
        throw DizaGameModelException(
            Format("armour {0} and resistance {1} must be at least 1", {stats.Defense(), stats.Resist()}));
    // Multiplies in 64 bits, since the product of two 32-bit numbers could overflow before it is
    // compared. 1000 soldiers with 100000 damage each just reach the limit and pass; 1001 are
    // refused.
    if (stats.DamageMin() < 0 || stats.DamageMin() > stats.DamageMax() ||
        int64_t{stats.DamageMax()} * stats.StackSize() > MostDamage)
        throw DizaGameModelException(Format("{0} soldiers cannot deal {1} to {2} damage each",
                                            {stats.StackSize(), stats.DamageMin(), stats.DamageMax()}));
}

}  // namespace BattleLogic
