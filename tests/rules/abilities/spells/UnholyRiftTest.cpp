/*
 * Casts a rift on an enemy next to the caster and checks the damage, the push to the tile behind
 * and the regiment raised in the gap. The fixture fills the definition and ranks the caster first,
 * and Rift() then builds a new ability from them, so a test has to change the definition before
 * that call. Looking for tiles, building an action and rating it come before Apply, which changes
 * the board.
 */
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/spells/UnholyRiftAbility.h"
#include "rules/events/CaptureEvents.h"
#include "rules/events/UnitEvents.h"
#include "rules/logic/board/TileHelpers.h"
#include "support/rules/RaisedRegiments.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

class UnholyRift : public testing::Test, public SmallBattle {
protected:
    UnholyRift() {
        definition->DamagePercentage = 0.5;
        definition->CounterSpawns.Set(UnitClass::Guardian, {{"one", 1}, {"two", 4}, {"three", 6}});
        RaisedRegiments::Rank(caster, 5);
    }
    // The regiment is asked for while the ability is being built, which is why the first test can
    // look at the requests right after this call.
    UnholyRiftAbility& Rift() {
        return objects.Make<UnholyRiftAbility>(caster, state, definition, regiments, regiments,
                                               Ptr<const IBattleConfig>());
    }

    RaisedRegiments regiments;
    Ptr<IUnholyRiftDefinition> definition = Make<IUnholyRiftDefinition>();
    SimpleRanged& caster = SteadyUnit(first, 3, 3);
    SimpleRanged& enemy = SteadyUnit(second, 3, 4);
    ITile& behind =
        *TileHelpers::NeighbourInDirection(At(3, 4), TileHelpers::GetNeighbourDirection(At(3, 3), At(3, 4)));
};

TEST_F(UnholyRift, RaisesARegimentWhereTheTargetStood) {
    auto& rift = Rift();
    EXPECT_EQ(regiments.asked, std::vector<std::string>{"three 6"});
    caster.DamageSystem().SetClass(UnitClass::Archer);
    enemy.DamageSystem().SetClass(UnitClass::Archer);  // there is no multiplier for this class
    const auto cast = rift.BuildActionTo(At(3, 3), {At(3, 4)}, board).As<AbilityAction>();
    EXPECT_EQ(rift.ComputeFitness(*cast, At(3, 3), state), 1.0f);
    enemy.DamageSystem().SetClass(UnitClass::Pike);
    EXPECT_EQ(rift.ComputeFitness(*cast, At(3, 3), state), 100.0f);

    Forget();
    cast->Apply(state);
    EXPECT_EQ(Story(), "UnholyRiftEvent");
    // Half of 20 damage is 10, so 50 health becomes 40 and the enemy lives to be pushed.
    EXPECT_EQ(enemy.HP(), 40);
    EXPECT_EQ(enemy.CurrentTile(), &behind);
    const Link<BaseUnit> raised = TileHelpers::UnitOn(At(3, 4), board);
    EXPECT_EQ(raised->Owner(), &first);
    EXPECT_EQ(raised->Spawner(), &caster);
    EXPECT_TRUE(raised->TurnFinished());
    EXPECT_EQ(raised->UnitDefinition(), rift.UnitDefinition());
    EXPECT_EQ(rift.UnitDefinition()->BattleDefinition()->StackSize(), 1);
    EXPECT_EQ(rift.UnitDefinition()->ViewDefinition()->Level, 3);
}

TEST_F(UnholyRift, TakesThePlaceOfTheDead) {
    // 5 of 50 health are left, fewer than the 10 the rift deals, so the enemy dies and nothing is
    // pushed to the tile behind.
    enemy.DamageSystem().DealDamage(45);
    Rift().BuildActionTo(At(3, 3), {At(3, 4)}, board)->Apply(state);
    EXPECT_TRUE(enemy.DamageSystem().IsDead());
    EXPECT_TRUE(TileHelpers::IsEmpty(behind, board));
    EXPECT_EQ(TileHelpers::UnitOn(At(3, 4), board)->Owner(), &first);
}

TEST_F(UnholyRift, RaisesOneSoldierAtLeast) {
    definition->DamagePercentage = 0.01;
    Rift().BuildActionTo(At(3, 3), {At(3, 4)}, board)->Apply(state);
    EXPECT_EQ(regiments.built->BattleDefinition()->StackSize(), 1);
}

TEST_F(UnholyRift, NeedsRoomAndARegiment) {
    auto& rift = Rift();
    EXPECT_THAT(rift.ValidCastTiles(At(3, 3), board), testing::SizeIs(1));
    // A unit of the caster's own side blocks the tile behind as well, and the only target is lost.
    Unit(first, behind.X(), behind.Y());
    EXPECT_THAT(rift.ValidCastTiles(At(3, 3), board), testing::IsEmpty());
    EXPECT_FALSE(rift.BuildActionTo(At(3, 3), {At(6, 6)}, board));

    TileHelpers::UnitOn(behind, board)->RemoveUnit();
    // A new ability is needed because the first one already has its regiment. With an empty list
    // there is none to raise, so no cast is offered, and the failed attempt spends neither the
    // ability nor the caster's turn.
    definition->CounterSpawns.Set(UnitClass::Guardian, {});
    auto& empty = Rift();
    EXPECT_FALSE(empty.BuildActionTo(At(3, 3), {At(3, 4)}, board));
    EXPECT_FALSE(empty.CastsFrom(At(3, 3), board).Next());
    EXPECT_FALSE(empty.Used());
    EXPECT_FALSE(caster.TurnFinished());
}

}  // namespace
}  // namespace BattleLogic
