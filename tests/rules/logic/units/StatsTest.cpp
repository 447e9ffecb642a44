/*
 * Checks how modifiers and decorators change the statistics of a unit while its base statistics
 * stay untouched. Modifiers are added to a unit in a SmallBattle, which also records the events
 * they cause: Forget clears that record, Story lists the names since then, and Last gives the
 * newest event of a type. Decorators are wrapped around the statistics directly, as for a single
 * attack. The last test needs no battle and reads tags and the damage type from a unit's
 * definition.
 */
#include "rules/definitions/AbilityTypes.h"
#include "rules/events/EffectEvents.h"
#include "rules/logic/units/UnitStatsSimple.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

class UnitStatistics : public testing::Test, public SmallBattle {
protected:
    // Starts with a range of 2 and a movement of 3, on which the expected values below build.
    SimpleRanged& unit = Unit(first, 3, 3, 2, 3);
};

TEST_F(UnitStatistics, ModifiersApplyInTheOrderTheyCame) {
    const auto faster = Make<MovementIncreasedBuff>("faster", 2);
    const auto slow = Make<MovementOverrideDebuff>("slow", 1);
    unit.AddModifier(faster);
    EXPECT_EQ(unit.MovementRange(), 5);
    unit.AddModifier(slow);
    EXPECT_EQ(unit.MovementRange(), 1);
    // Adding it again puts it behind the override: 1 + 2 = 3, where the first order gave 3 + 2 and
    // then 1.
    unit.RemoveModifier(faster);
    unit.AddModifier(faster);
    EXPECT_EQ(unit.MovementRange(), 3);
    EXPECT_EQ(unit.DamageSystem().UnitStats(), unit.UnitStats());
    EXPECT_EQ(unit.BaseStats()->Movement(), 3);
    unit.SetRange(5);  // with a modifier, the unit keeps its previous range
    EXPECT_EQ(unit.Range(), 2);
    // The override is now first in the list, because the other modifier was added again after it.
    // The range of 5 had gone into the base statistics and shows once both modifiers are gone.
    unit.RemoveModifier(unit.StatModifiers()[0]);
    unit.RemoveModifier(faster);
    EXPECT_EQ(unit.Range(), 5);
    unit.SetRange(1);
    EXPECT_EQ(unit.Range(), 1);
}

TEST_F(UnitStatistics, EveryChangeIsReported) {
    const auto buff = Make<RangeOverrideBuff>("far", 4);
    Forget();
    unit.AddModifier(buff);
    EXPECT_TRUE(Last<BuffChangedEvent>()->WasAdded);
    unit.RemoveModifier(buff);
    unit.RemoveModifier(buff);  // removing it again does nothing
    // One addition and two removals: the second removal changes no statistic, yet it is reported
    // as well.
    EXPECT_EQ(Story(), "BuffChangedEvent BuffChangedEvent BuffChangedEvent");
    EXPECT_FALSE(Last<BuffChangedEvent>()->WasAdded);
    EXPECT_EQ(Last<BuffChangedEvent>()->Buff, buff);
}

TEST_F(UnitStatistics, ImmunityKeepsOnlyOverridesOff) {
    int kept = 0;
    // The callback runs each time the immunity turns a modifier away. An override that is kept off
    // causes no event, while an increase passes and doesn't call it.
    unit.AddModifier(Make<MovementImmuneBuff>([&] { ++kept; }));
    Forget();
    unit.AddModifier(Make<MovementOverrideDebuff>("slow", 0));
    EXPECT_EQ(kept, 1);
    EXPECT_EQ(Story(), "");
    EXPECT_EQ(unit.MovementRange(), 3);
    unit.AddModifier(Make<MovementIncreasedBuff>("faster", 1));
    EXPECT_EQ(kept, 1);
    EXPECT_EQ(unit.MovementRange(), 4);
}

TEST_F(UnitStatistics, BuffsKnowWhetherTheyHelp) {
    const IStats& stats = *unit.UnitStats();
    // Equal values are judged differently: a range override helps from the current value upwards,
    // a movement override only above it. For the buffs further down, a value that changes nothing,
    // such as a chance of 0, counts as helpful.
    EXPECT_TRUE(RangeOverrideBuff("", 2).IsHelpful(stats));  // the range is the same as before
    EXPECT_FALSE(RangeOverrideBuff("", 1).IsHelpful(stats));
    EXPECT_FALSE(MovementOverrideDebuff("", 3).IsHelpful(stats));
    EXPECT_TRUE(MovementOverrideDebuff("", 4).IsHelpful(stats));
    EXPECT_FALSE(MovementIncreasedBuff("", -1).IsHelpful(stats));
    EXPECT_TRUE(MultiplyBonusesMultiplierBuff("", 1).IsHelpful(stats));
    EXPECT_TRUE(CritHitChanceBuff("", 0).IsHelpful(stats));
    EXPECT_FALSE(LightningJumpChanceBuff("", -0.1).IsHelpful(stats));
}

TEST_F(UnitStatistics, CopiesForgetIgnoredBonuses) {
    StatsOf(unit).SetIgnoreBonuses({DamagePartType::Forest});
    StatsOf(unit).SetLightningJumpChance(0.25);
    // Copying takes over the numbers but drops the ignored bonuses, so a copy can't replace the
    // original where these matter. A decorator passes them on.
    const Stats copy(*unit.BaseStats());
    EXPECT_TRUE(copy.IgnoreBonuses().IsEmpty());
    EXPECT_EQ(copy.LightningJumpChance(), 0.25);
    EXPECT_TRUE(StatsDecorator(unit.BaseStats()).IgnoreBonuses().Has(DamagePartType::Forest));
    // A default Stats would multiply bonuses by 0; Zero() starts with the neutral 1.
    EXPECT_EQ(Stats().BonusesMultiplier(), 0);
    EXPECT_EQ(Stats::Zero()->BonusesMultiplier(), 1);
}

TEST_F(UnitStatistics, DecoratorsChangeOneAttack) {
    auto& target = Unit(second, 4, 3);
    // Differs from the usual 10, so that the attack of 7 below can be traced to the target.
    StatsOf(target).SetDefense(7);
    StatsOf(unit).SetDamageMin(5);
    StatsOf(unit).SetCriticalHitBonusDamage(3);
    StatsOf(unit).SetCriticalHitChance(1);
    const MultiplyBaseDamagesModifier stronger(unit.UnitStats(), 1.5);
    // Fractions are dropped here, not rounded: 7.5 becomes 7 and 4.5 becomes 4.
    EXPECT_EQ(stronger.DamageMin(), 7);
    EXPECT_EQ(stronger.CriticalHitBonusDamage(), 4);
    EXPECT_EQ(stronger.CriticalHitChance(), 0);
    // The attack equals the target's defence, so their ratio is 1 and the 40 damage isn't scaled.
    // With both flags off, the attack is 10.
    const SpecificDamageModifier exact(unit.UnitStats(), 40, target, true, true);
    EXPECT_EQ(exact.DamageMin() + exact.DamageMinFlat(), 40);
    EXPECT_EQ(exact.Attack(), 7);
    EXPECT_TRUE(exact.IgnoreHeightBonus());
    EXPECT_EQ(SpecificDamageModifier(unit.UnitStats(), 40, target, false, false).Attack(), 10);
    EXPECT_EQ(NoCriticalModifier::ModifierFunc(unit.UnitStats())->CriticalHitChance(), 0);
}

TEST(UnitDefinitions, TagsAndDamageType) {
    UnitStatsSimple::Values values;
    EXPECT_FALSE(UnitStatsExtension::HasTag(UnitStatsSimple(values), "Undead"));
    values.Tags = {"Undead"};
    EXPECT_TRUE(UnitStatsExtension::HasTag(UnitStatsSimple(values), "Undead"));
    // Tags are compared with regard to case.
    EXPECT_FALSE(UnitStatsExtension::HasTag(UnitStatsSimple(values), "undead"));
    EXPECT_EQ(UnitStatsExtension::DamageType(UnitStatsSimple(values)), DamageType::Physical);
    struct : IAbilitiesDefinition {
        bool Contains(AbilityTypes type) const override { return type == AbilityTypes::MagicalAttack; }
        Ptr<const IAbilityDefinition> GetAbility(AbilityTypes) const override { return {}; }
    } magical;
    values.Abilities =
        Ptr<const IAbilitiesDefinition>(std::shared_ptr<const IAbilitiesDefinition>(&magical, [](auto) {}));
    EXPECT_EQ(UnitStatsExtension::DamageType(UnitStatsSimple(values)), DamageType::Magical);
}

}  // namespace
}  // namespace BattleLogic
