/*
 * Checks a spell that sets a tile and its neighbours on fire: where it may be aimed, what it
 * burns, which zone it threatens and how a computer player rates it. All casts start from the unit
 * in the corner at (0, 0). The helpers ask the ability again on each call, so a test can change
 * the board step by step and watch targets and ratings follow.
 */
#include "rules/abilities/spells/RainOfFire.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/events/AreaEvents.h"
#include "rules/logic/board/TerrainEffects.h"
#include "support/rules/SmallBattle.h"
#include <algorithm>

namespace BattleLogic {
namespace {

class RainsOfFire : public testing::Test, public SmallBattle {
protected:
    bool IsTarget(int x, int y) {
        const auto targets = rain.ValidCastTiles(At(0, 0), board);
        return std::find(targets.begin(), targets.end(), &At(x, y)) != targets.end();
    }
    std::optional<float> Rate(int x, int y) {
        // Builds a new cast for each rating. The result is dereferenced unchecked, so the tile
        // must be one that can be aimed at.
        const auto cast = rain.BuildActionTo(At(0, 0), {At(x, y)}, board);
        return rain.ComputeFitness(*cast.As<AbilityAction>(), At(0, 0), state);
    }

    SimpleRanged& unit = SteadyUnit(first, 0, 0, 3);
    RainOfFire& rain = objects.Make<RainOfFire>(unit, state);
};

TEST_F(RainsOfFire, BurnATileAndItsNeighbours) {
    // Ground that can't be entered is no target and catches no fire, though it lies next to the
    // target.
    Ground(0, 4).Movable = false;
    auto& ally = SteadyUnit(first, 1, 3);
    auto& enemy = SteadyUnit(second, 0, 3);
    EXPECT_TRUE(IsTarget(0, 3));
    EXPECT_FALSE(IsTarget(1, 3));
    EXPECT_FALSE(IsTarget(0, 4));
    const auto predictions = rain.AllMinDamagePredictionsOn(At(0, 0), board, At(0, 3));
    EXPECT_EQ(predictions.Get(enemy).Min, 5);
    // The fire doesn't spare friends.
    EXPECT_TRUE(predictions.Has(ally));

    Forget();
    rain.BuildActionTo(At(0, 0), {At(0, 3)}, board)->Apply(state);
    EXPECT_EQ(Story(), "RainOfFireEvent");
    EXPECT_THAT(At(0, 4).TerrainEffects(board), testing::IsEmpty());
    // One effect for each tile that is hit, no more for the blocked one.
    EXPECT_EQ(Last<RainOfFireEvent>()->FireEffects.size(), rain.TargetsFrom(At(0, 3), board).size());
    for (const Link<ITile> tile : rain.TargetsFrom(At(0, 3), board))
        EXPECT_TRUE(tile->TerrainEffects(board).front().As<FireEffect>());
}

TEST_F(RainsOfFire, CoverEachTargetAndAllAroundIt) {
    Ground(0, 2).Movable = false;
    SteadyUnit(second, 0, 1);  // if there are neighbouring enemies, only these are targets
    SteadyUnit(second, 1, 0);
    Tiles zone = rain.ZoneOfTerror(At(0, 0), board);
    // The zone starts with the first target and then all its neighbours, unfiltered, so blocked
    // ground belongs to it.
    Tiles around{zone.front()};
    around.insert(around.end(), zone.front()->Neighbors().begin(), zone.front()->Neighbors().end());
    // Proves that the zone goes on after the first target, and that resize() cuts it rather than
    // padding it.
    ASSERT_GT(zone.size(), around.size());
    zone.resize(around.size());
    EXPECT_EQ(zone, around);
}

TEST_F(RainsOfFire, OfferTheSameCastAgain) {
    const auto casts = [&] {
        std::vector<Ptr<TileObjectAction>> all;
        for (const auto& cast : rain.CastsFrom(At(0, 0), board)) all.push_back(cast);
        return all;
    };
    // Hides the fixture's first side within this test. The pointers are compared by identity:
    // CastsFrom() hands out the same objects again, while BuildActionTo() makes a new one each
    // time.
    const auto first = casts();
    EXPECT_FALSE(first.empty());
    EXPECT_EQ(casts(), first);
    EXPECT_NE(rain.BuildActionTo(At(0, 0), {At(0, 3)}, board), rain.BuildActionTo(At(0, 0), {At(0, 3)}, board));
}

TEST_F(RainsOfFire, AreWorthTwoFreshEnemies) {
    SteadyUnit(second, 3, 3);
    // Each enemy counts 1 and each friend takes 1 away. One enemy is too few, two rate 2, and a
    // friend lowers that to 1.
    EXPECT_EQ(Rate(3, 3), -100);
    SteadyUnit(second, 3, 4);
    EXPECT_EQ(Rate(3, 3), 2);
    auto& ally = SteadyUnit(first, 2, 3);
    EXPECT_EQ(Rate(3, 3), 1);
    SteadyUnit(first, 4, 3);
    // 2 - 2 = 0 is no longer worth a cast.
    EXPECT_EQ(Rate(3, 3), -100);
    ally.RemoveUnit();
    rain.BuildActionTo(At(0, 0), {At(3, 3)}, board)->Apply(state);
    // With one friend gone the sum would be 2 - 1 = 1 again, so the refusal comes from the rain
    // already cast there.
    EXPECT_EQ(Rate(3, 3), -100);
}

}  // namespace
}  // namespace BattleLogic
