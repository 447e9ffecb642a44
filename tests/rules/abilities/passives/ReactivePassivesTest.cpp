/*
 * Checks abilities that react to a blow or a death: a second strike, a counter, an explosion, and
 * their forecasts. The fixture sets a unit and an enemy side by side, each with 50 hit points and
 * 20 damage. Counters and explosions are queued when the blow or death happens and take effect in
 * ExecuteSideEffects(), so the tests look at the state before and after that call. Forecasts are
 * asked for without applying the attack.
 */
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/abilities/passives/BirdAttackAbility.h"
#include "rules/abilities/passives/CounterShockAbility.h"
#include "rules/abilities/passives/ExplodeOnDeath.h"
#include "rules/abilities/spells/PurifyingLightAbility.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/logic/actions/PlayerAction.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

class ReactivePassives : public testing::Test, public SmallBattle {
protected:
    SimpleRanged& unit = SteadyUnit(first, 3, 3, 3);
    SimpleRanged& enemy = SteadyUnit(second, 3, 4);
};

TEST_F(ReactivePassives, ABirdStrikesNeighbours) {
    const auto definition = Make<IBirdAttackDefinition>();
    definition->Chance = 1;
    definition->AttackMultiplier = 0.5;
    objects.Make<BirdAttackAbility>(unit, definition, state);
    AttackAbility& attack = *unit.FindAbility<AttackAbility>();
    // Goes through the attack ability, since the bird joins in there. The plain unit.Attack()
    // calls further down serve as the comparison without it.
    const auto strike = [&](BaseUnit& target) {
        Forget();
        attack.BuildActionTo(At(3, 3), {target.CurrentTile()}, board)->Apply(state);
    };
    strike(enemy);
    EXPECT_EQ(Story(), "UnitAttackedEvent UnitAttackedEvent");
    EXPECT_EQ(Last<UnitAttackedEvent>()->AnimationID, 2);
    // The attack takes 20 and the bird half of that, so 50 - 20 - 10 = 20.
    EXPECT_EQ(enemy.HP(), 20);

    // If the target dies, a random number is still drawn. For a distant target none is drawn.
    auto& far = SteadyUnit(second, 3, 6);
    auto& twin = SteadyUnit(second, 2, 3);
    const DetRNG before = state.RNG;
    strike(far);
    const DetRNG afterFar = state.RNG;
    strike(enemy);
    EXPECT_TRUE(enemy.DamageSystem().IsDead());
    EXPECT_EQ(Story(), "UnitRemovedEvent UnitAttackedEvent");
    const DetRNG afterNear = state.RNG;
    // Replays both strikes from the same random state with plain attacks. The distant strike must
    // end in the same state, and the near one must need exactly one more number. The twin stands
    // in for the enemy, which is dead by now.
    state.RNG = before;
    unit.Attack(far);
    EXPECT_EQ(state.RNG, afterFar);
    unit.Attack(twin);
    state.RNG.NextDouble();
    EXPECT_EQ(state.RNG, afterNear);
}

TEST_F(ReactivePassives, ACounterShockAnswersNeighboursOnceATurn) {
    auto& shock = objects.Make<CounterShockAbility>(unit, state, 0.5, 1, DamageType::Physical);
    auto& far = SteadyUnit(second, 3, 6);
    const auto answers = [&](BaseUnit& attacker) {
        // The small multiplier makes a blow of 20 * 0.05 = 1, so the unit outlives all the attacks
        // in this test. Forget() follows the attack, so the story holds just what the side effects
        // add.
        attacker.Attack(unit, {.PreMultiplier = 0.05});
        Forget();
        state.ExecuteSideEffects();
        return Story();
    };
    EXPECT_EQ(answers(far), "");
    EXPECT_EQ(answers(enemy), "CounteredEvent");
    // The counter deals half of 20.
    EXPECT_EQ(enemy.HP(), 40);
    EXPECT_TRUE(shock.Used());
    EXPECT_EQ(answers(enemy), "");
    EndTurn();
    // Ending one turn is not enough to renew the answer; ending the second one is.
    EXPECT_TRUE(shock.Used());
    EndTurn();
    EXPECT_FALSE(shock.Used());

    unit.GetDirectDamage(1, DamageReceivedEventType::Bleeding);  // damage without an attacker
    // The attacker is a neighbour, but its ground is 2 higher, and no answer comes. This doesn't
    // use up the answer either: the ally's blow still gets one, as sides don't matter.
    Ground(2, 3).Height = 2;
    auto& above = SteadyUnit(second, 2, 3);
    EXPECT_EQ(answers(above), "");
    auto& ally = SteadyUnit(first, 4, 3);
    EXPECT_EQ(answers(ally), "CounteredEvent");
}

TEST_F(ReactivePassives, ACounterShockMissesWhoHasLeftTheBoard) {
    objects.Make<CounterShockAbility>(unit, state, 0.5, 1, DamageType::Physical);
    enemy.Attack(unit, {.PreMultiplier = 0.05});
    // The answer is already queued when its target goes. It is still told as an event, but with
    // nothing inside, and it must not hurt the removed unit.
    enemy.RemoveUnit();  // as a summoned tree does when its time is up
    state.ExecuteSideEffects();
    EXPECT_EQ(enemy.HP(), 50);
    EXPECT_THAT(Last<CounteredEvent>()->Events->Events, testing::IsEmpty());
}

TEST_F(ReactivePassives, AnAnswerByAnActiveAbilityIsForeseenToo) {
    /// Returns half of each blow.
    struct Thorns final : PurifyingLightAbility, IForeseenReaction {
        using PurifyingLightAbility::PurifyingLightAbility;
        void ForeseeHit(Forecast& forecast, BaseUnit& victim, Link<BaseUnit> attacker,
                        const DamagePrediction& loss) override {
            // Without this check, a forecast hit on another unit would be answered as well.
            if (&victim == &Owner()) forecast.Damage(victim, *attacker, loss.Min / 2, loss.Max / 2, loss.DamageType);
        }
    };
    // Listed among the active abilities, not the passive ones, so the forecast has to look for
    // reactions in both lists.
    unit.Abilities.push_back(objects.Make<Thorns>(unit, Make<IPurifyingLightDefinition>(), state));
    const auto foreseen = Forecast::OfCast(*enemy.FindAbility<AttackAbility>(), At(3, 4), At(3, 3), board);
    ASSERT_TRUE(foreseen.Has(enemy));
    EXPECT_EQ(foreseen.At(enemy).Max, 10);
}

TEST_F(ReactivePassives, AnExplosionIsForeseenForABlowThatJustKills) {
    unit.PassiveAbilities.push_back(objects.Make<ExplodeOnDeath>(unit, state, 15));
    auto& ally = SteadyUnit(first, 2, 3);
    const auto isForeseen = [&] {
        // The ally is not a target of the attack, so it can get into the forecast through the
        // explosion alone.
        return Forecast::OfCast(*enemy.FindAbility<AttackAbility>(), At(3, 4), At(3, 3), board).Has(ally);
    };
    // 50 - 29 = 21 survives a blow of 20 by one point; one more damage makes it exactly lethal.
    unit.DamageSystem().DealDamage(29);
    EXPECT_FALSE(isForeseen()) << unit.ToString() << " survives 20 damage";
    unit.DamageSystem().DealDamage(1);
    EXPECT_TRUE(isForeseen()) << unit.ToString() << " doesn't survive 20 damage";
}

TEST_F(ReactivePassives, AnExplosionHitsFriendAndFoe) {
    auto& explosion = objects.Make<ExplodeOnDeath>(unit, state, 15);
    auto& ally = SteadyUnit(first, 2, 3);
    auto& far = SteadyUnit(second, 3, 6);
    const auto predictions = explosion.AllMinDamagePredictionsOn(At(3, 3), board);
    EXPECT_EQ(predictions.Get(enemy).Min, 15);
    // The enemy and the ally. Neither the exploding unit itself nor the distant one counts.
    EXPECT_EQ(predictions.Count(), 2u);
    Forget();
    unit.Die();
    // Death alone hurts nobody yet; the explosion waits for the side effects.
    EXPECT_EQ(enemy.HP(), 50);
    state.ExecuteSideEffects();
    EXPECT_EQ(Story(), "UnitRemovedEvent ExplodeEvent");
    EXPECT_EQ(enemy.HP(), 35);
    EXPECT_EQ(ally.HP(), 35);
    EXPECT_EQ(far.HP(), 50);
}

}  // namespace
}  // namespace BattleLogic
