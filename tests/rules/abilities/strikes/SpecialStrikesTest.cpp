/*
 * Runs the strikes of one unit against its neighbours and checks which casts are offered, how they
 * are rated and what they leave on both units. Casts() asks for the possible actions from (3, 3),
 * Rate() builds an action on the enemy and rates it without applying it, and Cast() clears the
 * recorded events before Apply, so that Story() tells of that cast alone. An empty rating is not
 * the same as a rating of 0. A unit has five soldiers with 10 health each, and its damage falls
 * with the soldiers it loses.
 */
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/ReceivedDamageModifiers.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/abilities/strikes/DeviousStrikeAbility.h"
#include "rules/abilities/strikes/DevourAbility.h"
#include "rules/abilities/strikes/FuriousWhirlwindAbility.h"
#include "rules/abilities/strikes/ImpaleAbility.h"
#include "rules/abilities/strikes/LanceDance.h"
#include "rules/abilities/strikes/LockAbility.h"
#include "rules/abilities/strikes/MonsterSlayerAbility.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/events/AttackSkillEvents.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

using testing::IsEmpty;
using testing::SizeIs;

/// The striker deals 20 damage to its neighbours. The enemy is north of it.
class SpecialStrikes : public testing::Test, public SmallBattle {
protected:
    std::vector<Ptr<TileObjectAction>> Casts(IActiveAbility& ability) { return CastsFrom(ability, At(3, 3)); }
    // The action is used without a check, so a test may rate only a strike that can be built on
    // (3, 4). An ability that is no IFitnessProvider makes the cast throw.
    std::optional<float> Rate(IActiveAbility& ability) {
        const auto cast = ability.BuildActionTo(At(3, 3), {At(3, 4)}, board);
        return dynamic_cast<IFitnessProvider&>(ability).ComputeFitness(*cast.As<AbilityAction>(), At(3, 3), state);
    }
    void Cast(IActiveAbility& ability) {
        const auto cast = ability.BuildActionTo(At(3, 3), {At(3, 4)}, board);
        Forget();
        cast->Apply(state);
    }

    SimpleRanged& striker = SteadyUnit(first, 3, 3);
    SimpleRanged& enemy = Unit(second, 3, 4);
};

TEST_F(SpecialStrikes, ADeviousOneChangesTheChancesOfOneAttack) {
    StatsOf(striker).SetCriticalHitBonusDamage(3);
    const auto definition = Make<IDeviousStrikeDefinition>();
    definition->CritChanceOverwriteFactor = 1;
    definition->MinHPLost = 10;
    definition->DamageType = DamageType::Magical;
    auto& ability = objects.Make<DeviousStrikeAbility>(striker, definition, state);
    EXPECT_EQ(striker.FindAbility<AttackAbility>()->DamageType, DamageType::Magical);
    EXPECT_THAT(Casts(ability), IsEmpty());
    enemy.DamageSystem().DealDamage(10);
    EXPECT_THAT(Casts(ability), SizeIs(1));
    EXPECT_GT(*Rate(ability), 20.0f);
    Cast(ability);
    EXPECT_EQ(Story(), "DeviousStrikeEvent");
    EXPECT_TRUE(Last<DeviousStrikeEvent>()->Attack->Critical());
    // The changed chance lasts for one attack; a modifier left on the striker would change its
    // later attacks too.
    EXPECT_THAT(striker.StatModifiers(), IsEmpty());
    enemy.DamageSystem().Heal(1);
    enemy.DamageSystem().DealDamage(30);
    EXPECT_EQ(Rate(ability), std::nullopt) << "a plain hit kills already";
}

TEST_F(SpecialStrikes, DevouringHealsByTheDamage) {
    const auto definition = Make<IDevourDefinition>();
    definition->Multiplier = 1.5;
    auto& ability = objects.Make<DevourAbility>(striker, definition, state);
    {
        // The casts listen to the striker's attacks for as long as they live, so this block must
        // end before the second count.
        const auto considered = Casts(ability);
        EXPECT_THAT(considered, SizeIs(1));
        EXPECT_EQ(striker.OnUnitAttacked.Count(), 1u);
    }
    EXPECT_EQ(striker.OnUnitAttacked.Count(), 0u) << "casts that are only considered leave nothing behind";

    striker.DamageSystem().DealDamage(10);
    // At 40 health the blow would be 16 * 1.5 = 24, but only 10 health is missing, and the strike
    // gets no rating.
    EXPECT_EQ(Rate(ability), std::nullopt);
    // It deals less damage when only 2 of its 5 soldiers are left.
    striker.DamageSystem().DealDamage(20);
    // 2 of 5 soldiers deal 8, and 8 * 1.5 = 12. The striker lacks 30 health, so all 12 count: the
    // enemy falls from 50 to 38 and the striker rises from 20 to 32.
    EXPECT_EQ(Rate(ability), 12.0f);
    Cast(ability);
    EXPECT_EQ(Story(), "DevourEvent");
    EXPECT_EQ(enemy.HP(), 38);
    EXPECT_EQ(striker.HP(), 32);
}

TEST_F(SpecialStrikes, AWhirlwindHitsEverybodyAround) {
    const auto definition = Make<IFuriousWhirlwindDefinition>();
    definition->DamageMultiplier = 1;
    auto& ability = objects.Make<FuriousWhirlwindAbility>(striker, definition, state);
    enemy.RemoveUnit();
    EXPECT_THAT(Casts(ability), IsEmpty());
    EXPECT_FALSE(ability.BuildActionTo(At(3, 3), {At(3, 3)}, board)) << "nothing is spent on nobody";
    EXPECT_THAT(ability.TargetsFrom(At(3, 2), board), IsEmpty()) << "after a step it does not hit itself";
    auto& own = Unit(first, 3, 2);
    const auto rate = [&] { return ability.ComputeFitness(*Casts(ability)[0].As<AbilityAction>(), At(3, 3), state); };
    EXPECT_EQ(rate(), std::nullopt);
    auto& a = Unit(second, 3, 4);
    auto& b = Unit(second, 4, 3);
    // Two levels of height put this neighbour out of reach, so it keeps its 50 health while the
    // friend and the two other enemies lose 20.
    Ground(2, 3).Height = 2;
    auto& above = Unit(second, 2, 3);
    EXPECT_EQ(rate(), 400.0f);
    Forget();
    Casts(ability)[0]->Apply(state);
    EXPECT_EQ(Story(), "FuriousWhirlwindEvent");
    for (BaseUnit* unit : {&own, &a, &b}) EXPECT_EQ(unit->HP(), 30);
    EXPECT_EQ(above.HP(), 50);
}

TEST_F(SpecialStrikes, AnImpaledUnitBleeds) {
    const auto definition = Make<IImpaleDefinition>();
    definition->DamageMultiplierParsed = 1;
    definition->BleedingDamagePercentageParsed = 0.49;
    definition->BuffExpireTurnsParsed = 2;
    auto& ability = objects.Make<ImpaleAbility>(striker, definition, state);
    // This copy is compared after the rating. If rating drew from the generator, the course of the
    // battle would depend on how many casts were considered.
    const DetRNG chance = state.RNG;
    EXPECT_EQ(Rate(ability), std::nullopt);
    EXPECT_EQ(state.RNG, chance) << "considering it uses up no chance";
    Cast(ability);
    EXPECT_EQ(Story(), "ImpaleEvent");
    EXPECT_EQ(enemy.HP(), 30);
    while (enemy.HP() == 30) EndTurn();
    // The bleeding is a share of the 20 dealt: 20 * 0.49 = 9.8, and 30 - 9 = 21. The loop above
    // ends only when the health changes, so without any bleeding this test would hang.
    EXPECT_EQ(enemy.HP(), 21);  // rounded down from 9.8
    EXPECT_EQ(Rate(ability), std::nullopt);
    // 21 health survives a blow of 20 by 1, but 19 doesn't.
    enemy.DamageSystem().DealDamage(2);
    EXPECT_EQ(Rate(ability), 100.0f) << "the blow kills";
}

TEST_F(SpecialStrikes, ALanceDanceChangesPlaces) {
    auto& ability = objects.Make<LanceDance>(striker, Make<IAbilityDefinition>(), state);
    auto& locked = Unit(second, 3, 2);
    locked.SetCanBeRelocated(false);
    EXPECT_EQ(ability.ValidCastTiles(At(3, 3), board), (std::vector<Link<ITargetable>>{enemy}));
    const auto refused = ability.InvalidCastsFrom(At(3, 3), board);
    ASSERT_THAT(refused, SizeIs(1));
    EXPECT_EQ(refused[0].Target, locked.CurrentTile());
    EXPECT_EQ(refused[0].Reason, InvalidActionType::Locked);
    EXPECT_EQ(Rate(ability), std::nullopt);
    // On level ground there is no rating for changing places; one level of height under the enemy
    // makes its tile worth taking.
    Ground(3, 4).Height = 1;
    EXPECT_EQ(Rate(ability), 1.0f);
    Cast(ability);
    EXPECT_EQ(Story(), "LanceDancedEvent");
    EXPECT_EQ(striker.CurrentTile(), &At(3, 4));
    EXPECT_EQ(enemy.CurrentTile(), &At(3, 3));
    EXPECT_LT(enemy.HP(), 50);
}

TEST_F(SpecialStrikes, ALockedUnitStaysAndTakesMore) {
    const auto definition = Make<ILockDefinition>();
    definition->DamageMultiplier = 1.5;
    definition->BuffExpireTurns = 1;
    auto& lock = objects.Make<LockAbility>(striker, definition, state);
    EXPECT_EQ(lock.AllMinDamagePredictionsOn(At(3, 3), board, {}).Find(enemy)->Min, 30);
    Cast(lock);
    EXPECT_EQ(Story(), "LockEvent");
    EXPECT_EQ(enemy.HP(), 50);
    EXPECT_EQ(enemy.MovementRange(), 0);
    EXPECT_FALSE(enemy.CanBeRelocated());
    // 20 * 1.5 = 30, and the extra half of 20 once more makes 40.
    EXPECT_EQ(striker.ComputeAttackDamage(enemy), 40);  // the bonus is applied as a factor and as a part of the damage
    for (int turn = 0; turn < 3; ++turn) EndTurn();
    EXPECT_EQ(enemy.MovementRange(), 3);
    EXPECT_TRUE(enemy.CanBeRelocated());
    EXPECT_EQ(striker.ComputeAttackDamage(enemy), 20);
}

TEST_F(SpecialStrikes, ALockIsForThoseWhoStandWorse) {
    const auto definition = Make<ILockDefinition>();
    definition->DamageMultiplier = 1.5;
    auto& lock = objects.Make<LockAbility>(striker, definition, state);
    EXPECT_EQ(Rate(lock), std::nullopt);
    // Ground that is worse for the enemy makes the lock worth considering at all: the rating goes
    // from empty to 0.
    Ground(3, 4).SwampBonus = 0.1;
    EXPECT_EQ(Rate(lock), 0.0f);
    Ground(3, 4).SwampBonus = 0;
    Ground(3, 3).Height = 1;
    EXPECT_EQ(Rate(lock), 10.0f);
    enemy.DamageSystem().SetClass(UnitClass::Archer);
    EXPECT_EQ(Rate(lock), 20.0f);
}

TEST_F(SpecialStrikes, ALockIsABuffWhenItTakesDamageAway) {
    // A factor above 1 harms the locked unit and one below 1 helps it: at 0.8 a hit of 20 becomes
    // 16.
    EXPECT_FALSE(LockDamageModifier(enemy, 1.5).IsHelpful());
    EXPECT_TRUE(LockDamageModifier(enemy, 0.8).IsHelpful());
    enemy.AddDamageBonus(Make<LockDamageModifier>(enemy, 0.8));
    EXPECT_EQ(striker.ComputeAttackDamage(enemy), 16);
    StatsOf(enemy).SetDamageMax(4);
    EXPECT_EQ(enemy.ComputeAttackDamage(striker), 20);  // the enemy's own attacks don't change
}

TEST_F(SpecialStrikes, ALockMayKillAtOnce) {
    const auto definition = Make<ILockDefinition>();
    definition->DamageMultiplier = 1;
    definition->AttackMultiplier = 2;
    definition->BuffExpireTurns = 1;
    auto& lock = objects.Make<LockAbility>(striker, definition, state);
    // 30 health is left and the strike deals 20 * 2 = 40. The turns that follow check that a lock
    // on a dead unit can run out without an exception.
    enemy.DamageSystem().DealDamage(20);
    Cast(lock);
    EXPECT_TRUE(enemy.DamageSystem().IsDead());
    EXPECT_EQ(Last<LockEvent>()->Target, &enemy);
    EXPECT_NO_THROW(for (int turn = 0; turn < 4; ++turn) EndTurn());
}

TEST_F(SpecialStrikes, AMonsterSlayerHitsSmallStacksHarder) {
    striker.DamageSystem().SetClass(UnitClass::Pike);
    enemy.DamageSystem().SetClass(UnitClass::LightCavalry);
    StatsOf(striker).SetDecimateBonus(0.25);
    const auto definition = Make<IMonsterSlayerDefinition>();
    definition->Multiplier = 1.2;
    definition->StackThreshold = 0.8;
    auto& ability = objects.Make<MonsterSlayerAbility>(striker, definition, state);
    // The stack must be below the threshold: 4 of 5 is exactly 0.8 and doesn't count, while 3 of 5
    // is 0.6.
    enemy.DamageSystem().DealDamage(10);
    EXPECT_THAT(Casts(ability), IsEmpty());  // 4 of 5 soldiers are left, which is too many
    enemy.DamageSystem().DealDamage(10);
    EXPECT_THAT(Casts(ability), SizeIs(1));
    EXPECT_EQ(striker.ComputeAttackDamage(enemy), 25);
    EXPECT_EQ(Rate(ability), 25.0f);
    Cast(ability);
    EXPECT_EQ(Story(), "MonsterSlayerEvent");
    // 1.25 * 1.2 = 1.5, so 20 becomes 30, just the health that was left. The modifier sits on the
    // enemy and must be gone afterwards, or later attacks on it would be stronger too.
    EXPECT_EQ(enemy.HP(), 0);  // the bonus of 1.25 became 1.5
    EXPECT_THAT(enemy.DamagePartsModifiers, IsEmpty());
}

}  // namespace
}  // namespace BattleLogic
