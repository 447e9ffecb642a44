/*
 * Checks which tiles the breadth-first searches find for walking, flying and attacking. The plain
 * BFS is tested first, for its order, its trail and its distances, and the movement and attack
 * searches then add rules about ground, height, effects and other units. Tests change the ground
 * or the owner of a unit between searches and search again, so each result depends on the changes
 * made before it.
 */
#include "rules/logic/board/MovementBFS.h"
#include "rules/logic/board/TerrainEffects.h"
#include "rules/logic/board/TileHelpers.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

class Search : public testing::Test, public SmallBattle {
protected:
    void MakeSwamp(int x, int y) {
        Ground(x, y).TileType = TileType::Swamp;
        Ground(x, y).Hindering = true;
    }
    Link<ITile> L(int x, int y) { return At(x, y); }
    /// Makes a single column of the board passable.
    void LeaveOnlyColumn(int x) {
        // Without side steps a blocked tile can't be walked around, so the result shows exactly
        // where a unit is stopped.
        for (const Link<ITile> tile : board.Tiles()) Ground(tile->X(), tile->Y()).Movable = tile->X() == x;
    }
};

TEST_F(Search, FindsTilesLevelByLevel) {
    BFS search;
    EXPECT_THAT(search.Start(At(3, 3), 0, board), IsEmpty());
    EXPECT_THAT(search.Start(At(3, 3), -1, board), IsEmpty());

    Trail trail;
    Distances distances;
    const Tiles found = search.Start(At(3, 3), 2, board, &trail, &distances);
    // The first ring around a hex has 6 tiles and the second 12. The start is not among the tiles
    // found, though it has a distance of 0.
    ASSERT_EQ(found.size(), 6 + 12);
    EXPECT_THAT(Tiles(found.begin(), found.begin() + 6),
                ElementsAre(L(3, 4), L(2, 4), L(4, 4), L(2, 3), L(4, 3), L(3, 2)));
    for (size_t i = 0; i < found.size(); ++i) EXPECT_EQ(*distances.Find(*found[i]), i < 6 ? 1 : 2);
    EXPECT_EQ(*distances.Find(At(3, 3)), 0);
    // The path includes both ends and runs from the start to the target.
    EXPECT_THAT(BFS::ReconstructPath(At(3, 5), trail), ElementsAre(L(3, 3), L(3, 4), L(3, 5)));
    EXPECT_THAT(BFS::ReconstructPath(At(3, 3), trail), ElementsAre(L(3, 3)));
}

TEST_F(Search, OfOneStepAsksOnlyTheNeighbours) {
    // The second predicate refuses every tile. With one step it has no say, and the trail and
    // distances stay empty as well. With two steps nothing is found.
    BFS search([&](ITile& child) { return child.X() == 3; }, [](ITile&) { return false; });
    Trail trail;
    Distances distances;
    EXPECT_THAT(search.Start(At(3, 3), 1, board, &trail, &distances), ElementsAre(L(3, 4), L(3, 2)));
    EXPECT_EQ(trail.Count() + distances.Count(), 0);
    EXPECT_THAT(search.Start(At(3, 3), 2, board), IsEmpty());
}

TEST_F(Search, WalkingStopsAtHinderingGroundAndEnemies) {
    LeaveOnlyColumn(3);
    auto& unit = Unit(first, 3, 0, 1, 6);
    MakeSwamp(3, 0);
    MakeSwamp(3, 3);
    MovementBFS& walking = *unit.MovementStrategy();
    // The swamp under the unit doesn't hold it at the start. The one at (3, 3) can be entered but
    // not left, so the 6 steps end after 3.
    EXPECT_THAT(walking.MovableTiles(At(3, 0), 6, board), ElementsAre(L(3, 1), L(3, 2), L(3, 3)));

    auto& other = Unit(first, 3, 1);  // units can pass a friend, but can't stop on its tile
    EXPECT_THAT(walking.MovableTiles(At(3, 0), 6, board), ElementsAre(L(3, 2), L(3, 3)));
    // The default search can't pass even a friend, and (3, 1) is the only way out.
    EXPECT_THAT(DefaultMovementBFS(unit).MovableTiles(At(3, 0), 6, board), IsEmpty());
    // This search walks on through the swamp at (3, 3), so all 4 steps count. Only the friend's
    // tile is left out.
    EXPECT_THAT(MovementBFSRestlessMarch(unit, {}).MovableTiles(At(3, 0), 4, board),
                ElementsAre(L(3, 2), L(3, 3), L(3, 4)));

    other.SetOwner(second);
    EXPECT_THAT(walking.MovableTiles(At(3, 0), 6, board), IsEmpty());
    // Breaking through passes the enemy but can't stop on its tile, and the swamp still ends the
    // walk.
    EXPECT_THAT(MovementBFSBreakThrough(unit, {}).MovableTiles(At(3, 0), 6, board), ElementsAre(L(3, 2), L(3, 3)));
}

TEST_F(Search, EffectsHinderLikeGround) {
    LeaveOnlyColumn(3);
    auto& unit = Unit(first, 3, 0, 1, 6);
    HinderingEffect mud;
    At(3, 2).AddTerrainEffect(board, mud);
    EXPECT_THAT(unit.MovementStrategy()->MovableTiles(At(3, 0), 6, board), ElementsAre(L(3, 1), L(3, 2)));
    At(3, 2).RemoveTerrainEffect(board, mud);

    auto& guard = Unit(second, 0, 0);
    BattleFieldControlEffect control(guard);
    for (int i = 0; i < 20; ++i)  // more than a view can cache
        At(3, 1).AddTerrainEffect(board, control);
    EXPECT_THAT(unit.MovementStrategy()->MovableTiles(At(3, 0), 6, board), ElementsAre(L(3, 1)));
    // The tile refers to the effect itself, so all 20 entries now have a caster on the unit's own
    // side and no longer hinder it.
    control.Caster = unit;
    EXPECT_THAT(unit.MovementStrategy()->MovableTiles(At(3, 0), 6, board), testing::SizeIs(6));
}

TEST_F(Search, FlyingReachesEverythingButHoles) {
    auto& unit = Unit(first, 3, 0, 1, 2);
    Ground(3, 1).Height = 5;
    Ground(3, 2).Movable = false;
    Ground(4, 1).TileType = TileType::Empty;
    Unit(second, 2, 1);
    const Tiles tiles = MovementBFSFlyingIgnoringCurrentTile(unit).MovableTiles(At(3, 0), 2, board);
    // In two steps (3, 2) can be reached only over (3, 1), so the flight crosses a height of 5 and
    // ends on ground that can't be walked on.
    EXPECT_THAT(tiles, Contains(L(3, 2)));
    EXPECT_THAT(tiles, Not(Contains(L(4, 1))));
    EXPECT_THAT(tiles, Not(Contains(L(2, 1))));
}

TEST_F(Search, SpecialMovementIsToldByThePath) {
    auto& unit = Unit(first, 3, 0);
    auto& other = Unit(first, 3, 1);
    const Tiles path{L(3, 0), L(3, 1), L(3, 2)};
    MovementBFSBreakThrough breaking(unit, {});
    EXPECT_FALSE(breaking.FeatureActivated(path, board));
    other.SetOwner(second);
    EXPECT_TRUE(breaking.FeatureActivated(path, board));

    MovementBFSRestlessMarch marching(unit, {});
    EXPECT_FALSE(marching.FeatureActivated(path, board));
    // Walking could leave this swamp anyway, but a path that starts on one still counts as using
    // the feature.
    MakeSwamp(3, 0);  // the tile on which it starts
    EXPECT_TRUE(marching.FeatureActivated(path, board));
}

TEST_F(Search, ArchersNextToAnEnemyReachOnlyNeighbours) {
    auto& archer = Unit(first, 3, 3, 3);
    Unit(second, 3, 6);
    // Searches anew on each call, so every change to the battle below shows in the next result.
    const auto targets = [&] {
        return TileHelpers::AttackableBy(AttackBFS(archer).Start(At(3, 3), 3, board), archer, board);
    };
    EXPECT_THAT(targets(), ElementsAre(L(3, 6)));

    auto& barrel = EnvironmentUnit::Create(objects, second, state.EnvironmentPlayer(), At(3, 2), board, 0, 1, 0, 1,
                                           UnitClass::Environment);
    // The barrel is a target, but standing next to it does not cut the archer's range as a unit of
    // the enemy does.
    EXPECT_THAT(targets(), ElementsAre(L(3, 2), L(3, 6)));
    barrel.SetAlly(first);  // now it belongs to a friend
    EXPECT_THAT(targets(), ElementsAre(L(3, 6)));

    Unit(second, 3, 4);
    EXPECT_THAT(targets(), ElementsAre(L(3, 4)));
    Ground(3, 4).Height = 2;  // on top of a wall
    // An enemy two levels higher no longer holds the archer to its neighbours, yet it remains a
    // target itself.
    EXPECT_THAT(targets(), ElementsAre(L(3, 4), L(3, 6)));
    EXPECT_THAT(LongRangeAttackBFS(archer).Start(At(3, 3), 1, board), Contains(L(3, 4)));
}

TEST_F(Search, MeleeUnitsReachWhereTheyCouldStep) {
    auto& unit = Unit(first, 3, 3);
    Ground(3, 4).Height = 2;
    const Tiles tiles = AttackBFS(unit).Start(At(3, 3), 1, board);
    // Of the 6 neighbours only the one that is 2 higher drops out.
    EXPECT_THAT(tiles, testing::SizeIs(5));
    EXPECT_THAT(tiles, Not(Contains(L(3, 4))));
}

}  // namespace
}  // namespace BattleLogic
