/*
 * Checks how a board lays out, connects and measures its tiles, on boards made directly over a
 * BattleObjects store or through a SmallBattle with units on it. Columns run along x and rows
 * along y, and north is the direction of growing y. Many checks reduce tiles to coordinate pairs
 * and compare them in order, so the order in which tiles are handed out is tested too. The later
 * tests replace plain tiles with towers and bridges, or supply their own ground, to see how
 * connections, heights and bonuses follow from it.
 */
#include "rules/logic/board/Board.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/board/HexMath.h"
#include "rules/logic/board/TileHelpers.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Keeps the order of the tiles, so ElementsAre on the result also checks the order in which they
// came. Each link is dereferenced and has to point to a tile.
std::vector<std::pair<int, int>> Places(const Tiles& tiles) {
    std::vector<std::pair<int, int>> places;
    for (const Link<ITile> tile : tiles) places.emplace_back(tile->X(), tile->Y());
    return places;
}
// Neighbors() is called twice, so both calls have to give iterators into the same storage.
Tiles NeighborsOf(const ITile& tile) { return {tile.Neighbors().begin(), tile.Neighbors().end()}; }
using Place = std::pair<int, int>;

TEST(Board, HasItsTilesColumnByColumn) {
    BattleObjects objects;
    Board board(objects, 2, 3);
    EXPECT_THAT(Places(board.Tiles()),
                ElementsAre(Place(0, 0), Place(0, 1), Place(0, 2), Place(1, 0), Place(1, 1), Place(1, 2)));
    // The last of the 2 * 3 tiles is column 1, row 2, at index 1 * 3 + 2 = 5.
    EXPECT_EQ(&board.TileAt(1, 2), board.Tiles().back().Get());
    EXPECT_THROW(board.TileAt(2, 0), DizaGameModelException);
    EXPECT_THROW(board.TileAt(-1, 0), DizaGameModelException);
}

TEST(Board, EveryOtherColumnIsRaised) {
    BattleObjects objects;
    Board even(objects, 3, 3);
    // Without an offset the odd columns sit half a tile higher. Column 0 is a low one, so the
    // north-east tile of (0, 0) is (1, 0), and the south-east one would be (1, -1), off the board.
    EXPECT_THAT(Places(NeighborsOf(even.TileAt(0, 0))), ElementsAre(Place(0, 1), Place(1, 0)));
    // The order is north, north-west, north-east, south-west, south-east, south. From the raised
    // column 1 the upper diagonals are in row 2 and the lower ones in row 1.
    EXPECT_THAT(Places(NeighborsOf(even.TileAt(1, 1))),
                ElementsAre(Place(1, 2), Place(0, 2), Place(2, 2), Place(0, 1), Place(2, 1), Place(1, 0)));
    EXPECT_FALSE(even.TileAt(0, 0).SouthEast());

    Board odd(objects, 3, 3, 1);
    // An offset of 1 raises the even columns instead: north-east of (0, 0) is now (1, 1), and (1,
    // 0) has become south-east.
    EXPECT_EQ(odd.TileAt(0, 0).NorthEast(), &odd.TileAt(1, 1));
    EXPECT_EQ(odd.TileAt(0, 0).SouthEast(), &odd.TileAt(1, 0));

    Board single(objects, 1, 1);
    EXPECT_THAT(Places(NeighborsOf(single.TileAt(0, 0))), IsEmpty());

    // Neighbours are the tiles at a distance of 1 in hex coordinates.
    Board board(objects, 6, 6);
    for (const Link<ITile> tile : board.Tiles())
        for (const Link<ITile> next : tile->Neighbors()) EXPECT_EQ(HexMath::Distance(*tile, *next), 1);
}

TEST(Board, LinesAndDirections) {
    BattleObjects objects;
    Board board(objects, 5, 5);
    const ITile& middle = board.TileAt(2, 2);
    // The row grows only on leaving a raised column: it stays 2 from column 2 to 3 and becomes 3
    // from column 3 to 4. A line leaves out its start and ends at the border.
    EXPECT_THAT(Places(TileHelpers::NorthEastTiles(middle)), ElementsAre(Place(3, 2), Place(4, 3)));
    EXPECT_THAT(Places(TileHelpers::SouthTiles(middle)), ElementsAre(Place(2, 1), Place(2, 0)));
    // Looking up the direction of a neighbour and then following it must lead back to the same
    // tile.
    for (const Link<ITile> next : middle.Neighbors())
        EXPECT_EQ(TileHelpers::NeighbourInDirection(middle, TileHelpers::GetNeighbourDirection(middle, *next)), next);
    EXPECT_THROW(TileHelpers::GetNeighbourDirection(middle, board.TileAt(4, 4)), DizaGameModelException);
    EXPECT_THROW(TileHelpers::NeighbourInDirection(middle, static_cast<EdgeDirection>(6)), DizaGameModelException);
    EXPECT_EQ(TileHelpers::Opposite(EdgeDirection::North), EdgeDirection::South);
    EXPECT_EQ(TileHelpers::Clockwise(EdgeDirection::NorthWest), EdgeDirection::North);
    EXPECT_EQ(TileHelpers::CounterClockwise(EdgeDirection::North), EdgeDirection::NorthWest);
}

TEST(Board, WhoComesTakesThePlaceThatWasFreedLast) {
    SmallBattle battle;
    auto& a = battle.Unit(battle.first, 0, 0);
    auto& b = battle.Unit(battle.first, 0, 1);
    auto& c = battle.Unit(battle.second, 0, 2);
    b.RemoveUnit();
    auto& d = battle.Unit(battle.second, 0, 4);
    // Removing b freed the middle place, so d goes there instead of to the end.
    EXPECT_THAT(battle.board.TileObjects(), ElementsAre(&a, &d, &c));

    battle.board.SetTileObject(battle.At(0, 0), b);  // replaces a
    EXPECT_THAT(battle.board.TileObjects(), ElementsAre(&b, &d, &c));
    // AddUnit refuses a tile that is taken, whereas SetTileObject replaces what stands there.
    EXPECT_THROW(TileHelpers::AddUnit(battle.At(0, 0), a, battle.board), DizaGameModelException);
}

/// Columns of different height, and a hole without ground.
class Hills final : public ITileFactory {
public:
    explicit Hills(BattleObjects& objects) : _objects(objects) {}
    Link<ITile> GetTile(PositionsContainer& positions, int x, int y, int offset) override {
        // For an empty link the board puts a tile of type Empty in this place, so TileAt(1, 0)
        // still works.
        if (x == 1 && y == 0) return {};
        // The column number serves as the height, so each step to the east climbs by 1.
        return _objects.Make<Tile>(positions, x, y, TileType::Plain, true, false, x, 0, 0.5, offset);
    }

private:
    BattleObjects& _objects;
};

TEST(Board, DistancesFollowTheConnections) {
    BattleObjects objects;
    Hills hills(objects);
    Board board(objects, 5, 4, hills);
    EXPECT_EQ(board.FloydDistanceBetween(board.TileAt(0, 0), board.TileAt(0, 0)), 0);
    // The hole at (1, 0) forces the first step to (0, 1). The way goes on over (1, 1), (2, 2) and
    // (3, 2) to (4, 3), which makes 5 steps.
    EXPECT_EQ(board.FloydDistanceBetween(board.TileAt(0, 0), board.TileAt(4, 3)), 5);
    EXPECT_EQ(board.FloydDistanceBetween(board.TileAt(1, 0), board.TileAt(0, 0)), Board::NotConnected);
    EXPECT_EQ(board.TileAt(1, 0).TileType(), TileType::Empty);

    // A height difference of 1 can be climbed, and one of 2 is a wall.
    EXPECT_TRUE(TileHelpers::IsPassableByHeight(board.TileAt(0, 0), board.TileAt(1, 1)));
    EXPECT_FALSE(TileHelpers::IsPassableByHeight(board.TileAt(0, 0), board.TileAt(2, 1)));
    EXPECT_FALSE(TileHelpers::IsPassableByHeight(board.TileAt(2, 1), board.TileAt(0, 0)));
}

TEST(Board, RemembersHowFarAUnitWalks) {
    SmallBattle battle;
    auto& unit = battle.Unit(battle.first, 0, 0, 1, 3);
    // The cache is filled for one start tile. Afterwards 0 means that the start is known but the
    // target is out of reach, and -1 that nothing is stored for this start.
    battle.board.PrecacheSingleSourcePathfindDistances(battle.At(0, 0), unit);
    EXPECT_EQ(battle.board.GetCachedPathfindDistance(battle.At(0, 0), battle.At(0, 3)), 3);
    EXPECT_EQ(battle.board.GetCachedPathfindDistance(battle.At(0, 0), battle.At(0, 5)), 0);  // it can't be reached
    EXPECT_EQ(battle.board.GetCachedPathfindDistance(battle.At(1, 0), battle.At(0, 3)), -1);
    battle.board.ClearPathfindCache();
    EXPECT_EQ(battle.board.GetCachedPathfindDistance(battle.At(0, 0), battle.At(0, 3)), -1);
}

TEST(SpecialTerrain, IsEnteredByItsConnectionsOnly) {
    BattleObjects objects;
    Board board(objects, 4, 4);
    auto& tower = objects.Make<TowerTile>(board.TileAt(1, 2));
    // The tower has to take the place of the plain tile, or its neighbours would still find the
    // old one.
    board.Positions().Set(1, 2, tower);
    // South of (1, 2) is (1, 1). The connection has to show from both sides, while (1, 3) in the
    // north must not lead into the tower.
    tower.SetConnection(tower.South());
    EXPECT_THAT(Places(TileHelpers::ConnectedNeighbors(tower)), ElementsAre(Place(1, 1)));
    EXPECT_THAT(TileHelpers::ConnectedNeighbors(board.TileAt(1, 1)), testing::Contains(Link<ITile>(tower)));
    EXPECT_THAT(TileHelpers::ConnectedNeighbors(board.TileAt(1, 3)),
                testing::Not(testing::Contains(Link<ITile>(tower))));
}

TEST(SpecialTerrain, NeighbouringBridgesArePassableInWhateverOrderTheyWereBuilt) {
    BattleObjects objects;
    Board board(objects, 1, 4);
    // The bridges are connected one after the other, so the first one still refers to the plain tile that the second
    // one replaces.
    for (const int y : {1, 2}) {
        auto& bridge = objects.Make<BridgeTile>(board.TileAt(0, y));
        board.Positions().Set(0, y, bridge);
        bridge.SetConnections(bridge.North(), bridge.South());
    }
    // A single column has no way around, so 3 steps are possible only if the two bridges let each
    // other through.
    EXPECT_EQ(board.FloydDistanceBetween(board.TileAt(0, 0), board.TileAt(0, 3)), 3);
}

TEST(SpecialTerrain, TowersLookDownOnEverythingButHigherTowers) {
    // Has a fixed range of 2, so the 3 expected from RangeFor is the tower's extra step.
    struct Reach : IRangeProvider {
        int Range() const override { return 2; }
    } archer;
    BattleObjects objects;
    Board board(objects, 3, 1);
    board.TileAt(0, 0);
    const auto tower = [&](int x, int height) -> TowerTile& {
        auto& ground = objects.Make<Tile>(board.Positions(), x, 0, TileType::Tower, true, false, height, 0, 0.5, 0);
        return objects.Make<TowerTile>(ground);
    };
    TowerTile& low = tower(0, 0);
    TowerTile& high = tower(1, 3);
    EXPECT_TRUE(high.HasAdvantageOver(low));
    EXPECT_FALSE(low.HasAdvantageOver(high));
    EXPECT_TRUE(low.HasAdvantageOver(board.TileAt(2, 0)));
    EXPECT_EQ(low.RangeFor(archer), 3);
    EXPECT_EQ(low.ToString(), "BattleLogic.Tiles.TowerTile");
}

TEST(Terrain, AddsItsPartsToAttacks) {
    SmallBattle battle;
    auto& unit = battle.Unit(battle.first, 0, 0);
    const auto ground = [&](int x, int height, double defending, double swamp) -> ITile& {
        auto& tile = battle.objects.Make<Tile>(battle.board.Positions(), x, 5, TileType::Plain, true, false, height,
                                               defending, 0.3, 0);
        tile.Terrain().SwampBonus = swamp;
        return tile;
    };
    ITile& hill = ground(0, 1, 0, 0);
    ITile& wetForest = ground(1, 0, -0.5, 0.5);
    // Each value is added to 1 to give a factor: 1.3 for going downhill, 1 - 0.5 = 0.5 for the
    // forest and 1 + 0.5 = 1.5 for the swamp.
    const auto parts = hill.DamageParts(battle.board, wetForest, 10, DamageType::Physical, unit);
    const auto apply = DamagePartApplyType::PostMultiplicative;
    EXPECT_THAT(parts, ElementsAre(DamagePart::Share(DamagePartType::Downhill, 0.3f + 1.0f, apply),
                                   DamagePart::Share(DamagePartType::Forest, 0.5f, apply),
                                   DamagePart::Share(DamagePartType::SwampDamage, 1.5f, apply)));
    // The other way round the attack goes uphill to a tile whose own values are 0, so no part is
    // added.
    EXPECT_THAT(wetForest.DamageParts(battle.board, hill, 10, DamageType::Physical, unit), IsEmpty());
}

}  // namespace
}  // namespace BattleLogic
