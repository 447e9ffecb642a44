#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/PiercingDualShot.h"
#include "rules/abilities/attacks/ThroughShotAbility.h"
#include "rules/abilities/strikes/CripplingShotAbility.h"
#include "rules/abilities/strikes/DualShot.h"
#include "rules/abilities/strikes/EternalJavelinAbility.h"
#include "rules/events/AreaEvents.h"
#include "rules/logic/actions/Forecast.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

using testing::IsEmpty;
using testing::SizeIs;

/// The shooter has a range of 4 tiles and deals 20 damage.
class SpecialShots : public testing::Test, public SmallBattle {
protected:
    std::vector<Ptr<TileObjectAction>> Casts(IActiveAbility& ability) { return CastsFrom(ability, At(3, 0)); }
    Ptr<AbilityAction> CastAt(IActiveAbility& ability, BaseUnit& target) {
        return ability.BuildActionTo(At(3, 0), {target.CurrentTile()}, board).As<AbilityAction>();
    }
    std::optional<float> Rate(IActiveAbility& ability, BaseUnit& target) {
        const auto cast = CastAt(ability, target);
        return dynamic_cast<IFitnessProvider&>(ability).ComputeFitness(*cast, At(3, 0), state);
    }
    void Cast(IActiveAbility& ability, BaseUnit& target) {
        const auto cast = CastAt(ability, target);
        Forget();
        cast->Apply(state);
    }

    SimpleRanged& shooter = SteadyUnit(first, 3, 0, 4);
};

TEST_F(SpecialShots, CrippleTheirTarget) {
    const auto definition = Make<ICripplingShotDefinition>();
    definition->BaseDamageMultiplier = 0.5;
    definition->BuffExpireTurns = 1;
    auto& ability = objects.Make<CripplingShotAbility>(shooter, definition, state);
    auto& enemy = Unit(second, 3, 3);
    EXPECT_EQ(ability.AllMinDamagePredictionsOn(At(3, 0), board, {}).Find(enemy)->Max, 10);
    EXPECT_EQ(Rate(ability, enemy), 30.0f);
    Cast(ability, enemy);
    EXPECT_EQ(Story(), "CripplingShotEvent");
    EXPECT_EQ(enemy.HP(), 40);
    EXPECT_EQ(enemy.MovementRange(), 1);
    EXPECT_THAT(Casts(ability), IsEmpty());  // it can be used once in a battle
    EXPECT_EQ(Rate(ability, enemy), std::nullopt) << "it can hardly move already";
    for (int turn = 0; turn < 3; ++turn) EndTurn();
    EXPECT_EQ(enemy.MovementRange(), 3);
}

TEST_F(SpecialShots, TheSecondOneFindsItsTargetByChance) {
    auto& ability = objects.Make<DualShot>(shooter, Make<IDualShotDefinition>(), state);
    auto& middle = Unit(second, 3, 3);
    EXPECT_THAT(CastAt(ability, middle)->Action->Actions, SizeIs(1));
    EXPECT_EQ(Rate(ability, middle), std::nullopt);
    auto& north = Unit(second, 3, 4);
    auto& south = Unit(second, 3, 2);

    // There is a cast on each single target, and one from each end of a pair. Only the middle target has several
    // neighbours to choose from, which draws a random number.
    DetRNG chance = state.RNG;
    EXPECT_THAT(Casts(ability), SizeIs(7));
    chance.Next();
    EXPECT_EQ(state.RNG, chance);

    EXPECT_EQ(Rate(ability, middle), 200.0f + 2 + 200 + 3);
    Cast(ability, middle);
    EXPECT_EQ(Story(), "DualShotEvent");
    EXPECT_EQ(middle.HP(), 30);
    EXPECT_EQ(north.HP(), 30);  // the last neighbour is never chosen
    EXPECT_EQ(south.HP(), 50);

    Unit(second, 4, 3);
    const auto foreseen = Forecast::OfCast(ability, At(3, 0), At(3, 3), board);
    EXPECT_EQ(foreseen.At(north).Min, 0) << "the arrows may fly elsewhere";
    EXPECT_EQ(foreseen.At(north).Max, 20);
}

TEST_F(SpecialShots, AJavelinFliesFartherThanTheAttack) {
    const auto definition = Make<IEternalJavelinDefinition>();
    definition->DamagePercentage = 2;
    definition->Range = 6;
    auto& ability = objects.Make<EternalJavelinAbility>(shooter, definition, state);
    auto& near = Unit(second, 3, 2);
    auto& far = Unit(second, 3, 6);
    auto& barrel = EnvironmentUnit::Create(objects, second, state.EnvironmentPlayer(), At(0, 0), board, 0, 1, 0, 1,
                                           UnitClass::Environment);
    EXPECT_EQ(ability.ValidCastTiles(At(3, 0), board), (std::vector<Link<ITargetable>>{near, barrel, far}));
    EXPECT_EQ(Rate(ability, near), 401.0f);
    Cast(ability, far);
    EXPECT_EQ(Story(), "SequenceEvent[UnitAttackedEvent]");
    EXPECT_EQ(far.HP(), 10);
    near.DamageSystem().DealDamage(30);
    EXPECT_EQ(Rate(ability, near), std::nullopt) << "the ordinary attack is enough";
}

TEST_F(SpecialShots, PierceTwoLines) {
    const auto definition = Make<IPiercingPassiveAbilityDefinition>();
    definition->DamageMultiplier = 0.5f;
    auto& ability = objects.Make<PiercingDualShot>(shooter, definition, state);
    auto& target = Unit(second, 3, 2);
    auto& behind = Unit(second, 3, 4);
    auto& beside = Unit(second, 2, 2);
    Cast(ability, target);
    EXPECT_EQ(Story(), "ThroughShotEvent ThroughShotEvent");
    EXPECT_EQ(target.HP(), 30);
    EXPECT_EQ(behind.HP(), 40);
    EXPECT_EQ(beside.HP(), 30);
    EXPECT_TRUE(ability.Used());
    EXPECT_FALSE(ability.BuildActionTo(At(3, 0), {At(6, 6)}, board));  // there is no unit
}

TEST_F(SpecialShots, GoThroughAllEnemiesAlike) {
    const auto definition = Make<IThroughShotDefinition>();
    definition->DamageMultiplier = 0.5f;
    definition->Range = 5;
    auto& ability = objects.Make<ThroughShotAbility>(shooter, definition, state);
    auto& a = Unit(second, 3, 1);
    auto& own = Unit(first, 3, 2);
    auto& b = Unit(second, 3, 3);
    auto& beyond = Unit(second, 3, 6);
    EXPECT_EQ(CastAt(ability, a)->Target, &At(3, 5));
    EXPECT_EQ(Rate(ability, a), std::nullopt);  // two enemies with 10 damage each against 20
    auto& c = Unit(second, 3, 4);
    EXPECT_EQ(Rate(ability, a), 30.0f);
    Cast(ability, b);
    EXPECT_EQ(Story(), "ThroughShotEvent");
    for (BaseUnit* unit : {&a, &b, &c}) EXPECT_EQ(unit->HP(), 40);
    for (BaseUnit* unit : {&own, &beyond}) EXPECT_EQ(unit->HP(), 50);
}

TEST_F(SpecialShots, WithoutAnActionLeaveTheirUnitUnspent) {
    const auto definition = Make<IThroughShotDefinition>();
    definition->Range = 2;
    auto& ability = objects.Make<ThroughShotAbility>(shooter, definition, state);
    EXPECT_FALSE(ability.BuildActionTo(At(3, 0), {At(3, 0)}, board));
    EXPECT_FALSE(ability.BuildActionTo(At(3, 0), {At(3, 3)}, board));  // not on a line with the shooter
    EXPECT_FALSE(ability.Used());
    EXPECT_FALSE(shooter.TurnFinished());
    definition->Range = 0;
    EXPECT_THAT(Casts(ability), IsEmpty());
}

}  // namespace
}  // namespace BattleLogic
