/*
 * Pushes an enemy one tile away along the line of the blow, lets the attacker follow, and checks
 * when this is refused. Targets() counts the tiles a cast may aim at, while Refused() takes the
 * reason of the first rejected one, or nothing if there is none. Both take the tile to strike
 * from, so tests can ask about places where the unit doesn't stand.
 */
#include "rules/abilities/strikes/PushBack.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/events/AbilityAttackEvents.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

class PushingBack : public testing::Test, public SmallBattle {
protected:
    int Targets(ITile& from) { return static_cast<int>(push.ValidCastTiles(from, board).size()); }
    /// Returns the reason why the unit at (3, 4) can't be pushed from this tile.
    std::optional<InvalidActionType> Refused(ITile& from) {
        const auto refused = push.InvalidCastsFrom(from, board);
        return refused.empty() ? std::nullopt : std::optional(refused.front().Reason);
    }

    SimpleRanged& unit = SteadyUnit(first, 3, 3);
    SimpleRanged& enemy = SteadyUnit(second, 3, 4);
    PushBack& push = objects.Make<PushBack>(unit, DamageType::Physical);
};

TEST_F(PushingBack, MovesBoth) {
    auto casts = push.CastsFrom(At(3, 3), board);
    const auto cast = *casts.Next();
    EXPECT_FALSE(casts.Next());
    EXPECT_EQ(push.AllMinDamagePredictionsOn(At(3, 3), board, {}).Get(enemy).Min, 20);
    Forget();
    cast->Apply(state);
    EXPECT_EQ(Story(), "PushedBackEvent");
    EXPECT_EQ(enemy.HP(), 30);
    EXPECT_EQ(enemy.CurrentTile(), &At(3, 5));
    EXPECT_EQ(unit.CurrentTile(), &At(3, 4));
    // From the new place the enemy is still a valid target, but no further cast is offered. The
    // two queries can't replace each other.
    EXPECT_FALSE(push.CastsFrom(At(3, 4), board).Next());
    EXPECT_EQ(Targets(At(3, 4)), 1);
}

TEST_F(PushingBack, StepsIntoThePlaceOfTheDead) {
    // 10 of 50 health are left and the blow deals 20. The dead enemy isn't moved and keeps its
    // link to the tile, while the content of the tile becomes the attacker, so the tile has to be
    // asked who stands there.
    enemy.DamageSystem().DealDamage(40);
    push.BuildActionTo(At(3, 3), {At(3, 4)}, board)->Apply(state);
    EXPECT_EQ(enemy.CurrentTile(), &At(3, 4));
    EXPECT_EQ(unit.CurrentTile(), &At(3, 4));
    EXPECT_EQ(At(3, 4).GetContent(board), &unit);
}

TEST_F(PushingBack, NeedsRoomBehind) {
    EXPECT_EQ(Targets(At(3, 3)), 1);
    EXPECT_FALSE(Refused(At(3, 3)));

    // From the other side, the unit itself is on the tile behind, but it will have left that tile.
    EXPECT_EQ(Targets(At(3, 5)), 1);
    EXPECT_EQ(Refused(At(3, 5)), InvalidActionType::TileBehindInvalid);

    // Each obstacle is taken away before the next is set up, so that one cause alone explains each
    // refusal.
    enemy.SetCanBeRelocated(false);
    EXPECT_EQ(Targets(At(3, 3)), 0);
    EXPECT_EQ(Refused(At(3, 3)), InvalidActionType::Locked);
    enemy.SetCanBeRelocated(true);

    At(3, 5).SetItem(objects.Make<TileItem>("chest", dispatcher));
    EXPECT_EQ(Targets(At(3, 3)), 0);
    EXPECT_EQ(Refused(At(3, 3)), InvalidActionType::TileBehindInvalid);
    At(3, 5).SetItem({});
    Ground(3, 5).Height = 2;
    EXPECT_EQ(Targets(At(3, 3)), 0);
    Ground(3, 5).Height = 0;

    enemy.Move(At(3, 6), MoveFlags::Normal);
    EXPECT_EQ(Targets(At(3, 5)), 0);
    EXPECT_EQ(Refused(At(3, 5)), InvalidActionType::TileBehindInvalid);
    // A unit of the same side is no target at all, so no reason is given for it.
    enemy.SetOwner(first);
    EXPECT_FALSE(Refused(At(3, 5)));
}

TEST_F(PushingBack, LeavesItsUnitUnspentWithoutAnAction) {
    EXPECT_FALSE(push.BuildActionTo(At(3, 3), {}, board));
    EXPECT_FALSE(push.BuildActionTo(At(3, 3), {At(3, 5)}, board));  // not a neighbour
    EXPECT_FALSE(push.BuildActionTo(At(3, 3), {At(2, 3)}, board));  // there is no unit
    EXPECT_FALSE(push.BuildActionTo(At(3, 5), {At(3, 6)}, board));  // there is no tile behind the target
    EXPECT_FALSE(push.Used());
    EXPECT_FALSE(unit.IsTurnOver());
}

TEST_F(PushingBack, IsWorthABetterPlace) {
    // The action is built anew for each rating, so the ground counts as it is at that moment. On
    // equal ground there is no rating; value_or turns that into 0, which would fail the last
    // check.
    const auto rate = [&] {
        const auto cast = push.BuildActionTo(At(3, 3), {At(3, 4)}, board);
        return push.ComputeFitness(*cast.As<AbilityAction>(), At(3, 3), state);
    };
    EXPECT_FALSE(rate());
    Ground(3, 4).DefendingBonus = 0.5;
    Ground(3, 4).TileType = TileType::Forest;
    EXPECT_GT(rate().value_or(0), 0);
}

}  // namespace
}  // namespace BattleLogic
