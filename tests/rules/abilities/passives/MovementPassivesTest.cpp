/*
 * Checks how three passive abilities change where a unit can go and what its attacks are predicted
 * to do. The fixture unit starts at (3, 0) with 2 steps of its own and deals 20 damage. Each test
 * changes the ground, the other units or the passives, and then asks for reach, range or damage
 * again.
 */
#include "rules/abilities/passives/MovementPassives.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/events/EffectEvents.h"
#include "rules/logic/board/MovementBFS.h"
#include "support/rules/SmallBattle.h"
#include <algorithm>

namespace BattleLogic {
namespace {

class MovementPassives : public testing::Test, public SmallBattle {
protected:
    // Computes the reach anew on each call, so obstacles and abilities added between two calls
    // count.
    bool Reaches(int x, int y) {
        const Tiles tiles = unit.ReachableTiles(board);
        return std::find(tiles.begin(), tiles.end(), &At(x, y)) != tiles.end();
    }

    SimpleRanged& unit = SteadyUnit(first, 3, 0, 1, 2);
};

TEST_F(MovementPassives, RushFartherAndHitHarderAfterAFullMove) {
    auto& enemy = SteadyUnit(second, 3, 5);
    auto& rush = objects.Make<RushAbility>(state, unit, 1.5f, 2);
    EXPECT_EQ(unit.MovementRange(), 4);
    EXPECT_TRUE(Reaches(3, 4));
    const Tiles extended = rush.ExtendedReachTiles();
    // Extended are the tiles beyond the unit's own 2 steps: (3, 3) is 3 steps away, (3, 2) is
    // within plain reach.
    EXPECT_NE(std::find(extended.begin(), extended.end(), &At(3, 3)), extended.end());
    EXPECT_EQ(std::find(extended.begin(), extended.end(), &At(3, 2)), extended.end());

    EXPECT_EQ(unit.ComputeAttackDamage(enemy), 20);
    // The bonus needs all 4 steps: 20 * 1.5 = 30 from (3, 4), but 20 from (3, 3).
    EXPECT_EQ(unit.DamagePrediction(enemy, {}, At(3, 4)).Min, 30);
    EXPECT_EQ(unit.DamagePrediction(enemy, {}, At(3, 3)).Min, 20);
    unit.Move(At(3, 4), MoveFlags::Normal);
    EXPECT_EQ(unit.ComputeAttackDamage(enemy), 30);
    EXPECT_THAT(rush.ExtendedReachTiles(), testing::IsEmpty());
    EXPECT_EQ(enemy.ComputeAttackDamage(unit), 20);
}

TEST_F(MovementPassives, MarchOverGroundThatStopsOthers) {
    // The whole row is hindering, so no detour can explain a change in reach.
    for (int x = 0; x < 7; ++x) Ground(x, 1).Hindering = true;
    EXPECT_FALSE(Reaches(3, 2));
    const auto definition = Make<IAbilityDefinition>(AbilityTypes::RestlessMarch);
    objects.Make<RestlessMarchAbility>(unit, definition, state);
    EXPECT_TRUE(Reaches(3, 2));
    Forget();
    // The debuff would set the range to 0. The march keeps it at 2 and tells so with its own
    // definition.
    unit.AddModifier(Make<MovementOverrideDebuff>("Crippled", 0));
    EXPECT_EQ(Story(), "VfxTriggerEvent");
    EXPECT_EQ(Last<VfxTriggerEvent>()->Ability, definition);
    EXPECT_EQ(unit.MovementRange(), 2);
}

TEST_F(MovementPassives, BreakThroughEnemies) {
    for (int x = 0; x < 7; ++x) Unit(second, x, 1);
    EXPECT_FALSE(Reaches(3, 2));
    objects.Make<BreakingThroughAbility>(unit, Make<IAbilityDefinition>(AbilityTypes::BreakingThrough), state);
    EXPECT_TRUE(Reaches(3, 2));
}

TEST_F(MovementPassives, ARushPreviewFollowsTheBoard) {
    auto& enemy = SteadyUnit(second, 3, 4);
    objects.Make<RushAbility>(state, unit, 2.0f, 2);
    EXPECT_EQ(unit.DamagePrediction(enemy, {}, At(3, 3)).Min, 20) << "three steps of four";
    // This unit blocks the straight way, so the prediction must not reuse the path length found
    // before.
    SteadyUnit(second, 3, 1);
    EXPECT_EQ(unit.DamagePrediction(enemy, {}, At(3, 3)).Min, 40) << "the way around takes all four";
    EXPECT_EQ(unit.DamagePrediction(enemy, {}, At(3, 3)).Min, 40);
}

}  // namespace
}  // namespace BattleLogic
