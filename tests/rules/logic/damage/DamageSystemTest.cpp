/*
 * Checks how a stack of soldiers loses and regains hit points, how its attacks are rolled, and how
 * they are estimated without rolling. The tests set statistics on a Stack, call its DamageSystem,
 * and compare the returned sums, the list of damage parts and the state of the random numbers. The
 * generator belongs to the Stack and the system draws from it, so a test can copy it beforehand to
 * foresee a roll, or compare it afterwards to see that nothing was drawn. Attack, defence and
 * resistance start at 10, which keeps their ratio at 1 until a test changes it.
 */
#include "rules/logic/damage/DamageSystem.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/damage/CounterTable.h"

namespace BattleLogic {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// A stack whose statistics can be changed, with its random numbers.
struct Stack {
    // The comma expression sets the hit points before the DamageSystem is built from the same
    // stats; the setters in the body run only once the system exists. This relies on dice and
    // stats being declared before system, because members are initialised in the order of their
    // declaration.
    explicit Stack(int hp = 10, int soldiers = 1, UnitClass unitClass = UnitClass::Guardian, int hpFlat = 0)
        : stats(Stats::Zero()), system((stats->SetHP(hp), stats->SetHPFlat(hpFlat), stats), soldiers, dice, unitClass) {
        stats->SetAttack(10);
        stats->SetDefense(10);
        stats->SetResist(10);
        stats->SetFullyRecoveredStackSize(soldiers);
    }
    // A copied system would go on drawing from the dice of the stack it was copied from.
    Stack(const Stack&) = delete;
    void SetDamage(int min, int max) {
        stats->SetDamageMin(min);
        stats->SetDamageMax(max);
    }

    // Starts from a fixed value, so that the rolls repeat from run to run.
    DetRNG dice{1};
    Ptr<Stats> stats;
    DamageSystem system;
};

/// 3 soldiers with 10 hit points, of whom the top one has 4 left.
struct WoundedStack : Stack {
    WoundedStack() : Stack(10, 3) { system.DealDamage(6); }
};

TEST(Stacks, DamageKillsSoldierAfterSoldier) {
    // The stack begins with 24 hit points. Soldiers left are the remaining points divided by 10
    // and rounded up: 21 points make 3 soldiers with 1 on top, while exactly 20 make 2 with a full
    // top one. Overkill isn't cut off: 24 - 100 = -76 gives -7 soldiers, 10 kills and a top of 4,
    // since -76 = -8 * 10 + 4.
    const struct {
        int damage, kills, unitsLeft, top, hp;
    } cases[] = {{3, 0, 3, 1, 21}, {4, 1, 2, 10, 20}, {14, 2, 1, 10, 10}, {24, 3, 0, 10, 0}, {100, 10, -7, 4, -76}};
    for (const auto& test : cases) {
        WoundedStack wounded;
        DamageSystem& stack = wounded.system;
        // Has to be asked before the damage is dealt, as the estimate counts from the current hit
        // points.
        EXPECT_EQ(stack.KillsEstimation(test.damage), test.kills) << test.damage;
        stack.DealDamage(test.damage);
        EXPECT_EQ(stack.UnitsLeft(), test.unitsLeft) << test.damage;
        EXPECT_EQ(stack.ResidualHP(), test.top) << test.damage;
        EXPECT_EQ(stack.HP(), test.hp) << test.damage;
        EXPECT_EQ(stack.IsDead(), test.hp < 1) << test.damage;
    }
}

TEST(Stacks, HealingBringsSoldiersBack) {
    WoundedStack stack;
    EXPECT_TRUE(stack.system.HasDamage());
    EXPECT_FLOAT_EQ(stack.system.HPPercentage(), 0.8f);
    EXPECT_EQ(stack.system.Heal(0.05), 2);  // 1.5, rounded to the even number
    EXPECT_EQ(stack.system.HP(), 26);
    // Leaves 26 - 17 = 9 points, which is a single soldier.
    stack.system.DealDamage(17);
    int32_t hp = 0, units = 0;
    // This overload takes an amount of points, not a share, and reports through its two output
    // arguments: 9 + 12 = 21 points are 3 soldiers again, so 2 came back.
    stack.system.Heal(12, hp, units);
    EXPECT_EQ(hp, 12);
    EXPECT_EQ(units, 2);
    EXPECT_EQ(stack.system.ResidualHP(), 1);
    // The estimate is the share of the full 30 points and disregards how many are missing, whereas
    // the healing itself stops after the 9 that are.
    EXPECT_EQ(stack.system.HealEstimation(1), 30);
    EXPECT_EQ(stack.system.Heal(1), 9);
    EXPECT_EQ(stack.system.OriginalUnits(), 3);

    stack.system.DealDamage(100);
    stack.system.Heal(0.5);
    // After healing a dead stack the number of soldiers can be positive, so IsDead has to be asked
    // to learn whether it lives.
    EXPECT_EQ(stack.system.UnitsLeft(), 1);
    EXPECT_TRUE(stack.system.IsDead());  // it isn't revived
}

TEST(Stacks, FlatHitPointsStandOnTopUntilHealingSpreadsThem) {
    Stack stack(10, 5, UnitClass::Guardian, 5);
    // 5 soldiers * 10 + 5 flat points. The flat ones lie on the top soldier, who has 15.
    EXPECT_EQ(stack.system.HP(), 55);
    EXPECT_EQ(stack.system.ResidualHP(), 15);
    stack.system.DealDamage(1);
    stack.system.Heal(1);
    // Healing from 54 back to 55 divides the total anew by 10 points a soldier: 5 full ones and a
    // sixth with 5.
    EXPECT_EQ(stack.system.UnitsLeft(), 6);
    EXPECT_EQ(stack.system.ResidualHP(), 5);
}

TEST(Stacks, SoldiersWithoutHitPointsAreAnErrorOfTheModel) {
    Stack stack(0, 3);
    DamageSystem& system = stack.system;
    // May stay without values, because the call that would fill them throws.
    int32_t hp, units;
    EXPECT_THROW(system.DealDamage(1), DizaGameModelException);
    EXPECT_THROW(system.KillsEstimation(1), DizaGameModelException);
    EXPECT_THROW(system.OriginalUnits(), DizaGameModelException);
    EXPECT_THROW(system.Heal(0.5), DizaGameModelException);
    EXPECT_THROW(system.Heal(5, hp, units), DizaGameModelException);
    // The failed calls have left the number of soldiers as it was.
    EXPECT_EQ(system.UnitsLeft(), 3);
    EXPECT_THROW(DamageSystem(nullptr, 1, stack.dice), MissingObject);
}

TEST(AttackRolls, RoundTheScaledDraw) {
    Stack stack;
    // Collects the damage for each number that can be drawn. Both ends of the range are included,
    // hence max + 1 for Next, whose upper bound is exclusive.
    const auto amountsFor = [&](int min, int max, double multiplier) {
        stack.SetDamage(min, max);
        std::map<int, int> amounts;  // by draw
        for (int i = 0; i < 300; ++i) {
            // A second generator in the same state foretells the draw. The original is put back
            // after CalculateRawDamage, so that RandomDamage starts from this state whatever was
            // drawn in between.
            DetRNG same = stack.dice;
            stack.system.CalculateRawDamage(nullptr, -1);
            stack.dice = same;
            amounts[same.Next(min, max + 1)] = stack.system.RandomDamage(multiplier);
        }
        return amounts;
    };
    auto amounts = amountsFor(10, 20, 0.7);
    EXPECT_THAT(amounts, testing::SizeIs(11));
    // Halves go to the even number: 15 * 0.7 = 10.5 becomes 10, and below 3 * 1.5 = 4.5 becomes 4
    // but 5 * 1.5 = 7.5 becomes 8.
    EXPECT_EQ(amounts[15], 10);
    EXPECT_EQ(amounts[17], 12);
    EXPECT_EQ(stack.system.DamageParts().back().Min(), 7);
    EXPECT_EQ(stack.system.DamageParts().back().Max(), 14);
    amounts = amountsFor(3, 5, 1.5);
    EXPECT_EQ(amounts[3], 4);
    EXPECT_EQ(amounts[5], 8);
}

TEST(AttackRolls, AttackAgainstDefenceIsLimited) {
    Stack attacker;
    // The multiplier is attack divided by defence, held between 0.7 and 1.5: 30 / 10 = 3 is cut to
    // 1.5 and 5 / 10 = 0.5 is raised to 0.7. A negative defence ends at the lower limit too.
    const struct {
        double attack;
        int defense;
        double multiplier;
    } cases[] = {{30, 10, 1.5}, {5, 10, 0.7}, {12, 10, 1.2}, {12, -3, 0.7}};
    for (const auto& test : cases) {
        attacker.stats->SetAttack(test.attack);
        EXPECT_DOUBLE_EQ(attacker.system.EffectivenessMultiplier(test.defense), test.multiplier);
    }
    Stack defender;
    defender.stats->SetResist(0);
    // Fills the list of parts first, to show that the failing call below empties it before it
    // throws.
    attacker.system.CalculateDamage(nullptr, -1);
    EXPECT_THROW(attacker.system.MagicalDamageAgainst(defender.system), DizaGameModelException);
    EXPECT_THAT(attacker.system.DamageParts(), IsEmpty());
    // Only the resistance is 0, and physical damage is measured against the defence.
    EXPECT_NO_THROW(attacker.system.PhysicalDamageAgainst(defender.system));
}

TEST(AttackRolls, ClassesThatAreCounteredAddAPart) {
    Stack archers(10, 1, UnitClass::Archer);
    Stack mages(10, 1, UnitClass::Mage);
    // A bonus of 0.5 turns up as a factor of 1.5, so the 8 damage below becomes 12.
    archers.stats->SetDecimateBonus(0.5);
    const auto hasClassPart = [&] {
        for (const DamagePart& part : archers.system.DamageParts())
            if (part == DamagePart::Share(DamagePartType::Class, 1.5f, DamagePartApplyType::PostMultiplicative))
                return true;
        return false;
    };
    archers.system.PhysicalDamageAgainst(mages.system);
    EXPECT_FALSE(hasClassPart());  // there is no bonus without damage
    archers.SetDamage(8, 8);
    archers.system.PhysicalDamageAgainst(mages.system);
    EXPECT_TRUE(hasClassPart());
    EXPECT_EQ(archers.system.Result()->Final(), 12);
    // The list is built anew for each roll: without a target, or against the same class, the part
    // of the previous roll is gone.
    archers.system.PhysicalDamageAgainst();
    EXPECT_FALSE(hasClassPart());
    archers.system.PhysicalDamageAgainst(archers.system);
    EXPECT_FALSE(hasClassPart());
}

/// Every later roll of the battle depends on how many random numbers a roll draws.
TEST(AttackRolls, ChancesDrawExactlyTheirNumbers) {
    Stack stack;
    stack.SetDamage(5, 5);
    stack.stats->SetCriticalHitBonusDamage(20);
    const struct {
        double chance;
        bool isCertain;
    } cases[] = {{0, false}, {0.5, false}, {0.99, false}, {0.991, true}, {1, true}};
    // Replays on a copy of the dice what the roll should draw: the base damage, the chance, the
    // bonus if it hits, and the lightning. Numbers are drawn even where the range holds one value,
    // as in Next(5, 6). A chance above 0.99 is certain and draws nothing for itself; the || skips
    // NextDouble in the same way.
    for (const auto& test : cases)
        for (int i = 0; i < 20; ++i) {
            stack.stats->SetCriticalHitChance(test.chance);
            DetRNG expected = stack.dice;
            expected.Next(5, 6);
            const bool hits = test.isCertain || test.chance >= expected.NextDouble();
            if (hits) expected.Next(20, 21);
            expected.NextDouble();  // for the lightning, which doesn't occur
            const int sum = stack.system.PhysicalDamageAgainst();
            EXPECT_EQ(sum, hits ? 25 : 5);
            EXPECT_EQ(stack.dice, expected) << test.chance;
            if (hits) {
                // A certain hit carries its 20 in these two fields as well, a lucky one carries 0.
                const int32_t bound = test.isCertain ? 20 : 0;
                EXPECT_EQ(stack.system.DamageParts().back(),
                          DamagePart(DamagePartType::Critical, 0, 20, bound, bound, DamagePartApplyType::PostAdditive));
            }
        }
}

TEST(AttackRolls, TheNewerCriticalBonusGrowsWithTheStack) {
    Stack stack(10, 100);
    stack.stats->SetCriticalHitBonusDamage(15);
    stack.system.HasFeatureNewCritCalculationEvo1 = true;
    // The bonus doesn't shrink in proportion to the losses. The values fit 15 * log(soldiers) /
    // log(100): for 10 soldiers that is 15 * 0.5 = 7.5, rounded to 8, and for 50 it is about 12.7,
    // rounded to 13. One soldier or none still gets 2.
    const struct {
        int soldiers, bonus;
    } cases[] = {{100, 15}, {10, 8}, {50, 13}, {1, 2}, {0, 2}};
    for (const auto& test : cases) {
        stack.system.SetUnitsLeft(test.soldiers);
        EXPECT_EQ(stack.system.CalculateNewCriticalBonusDamage(), test.bonus) << test.soldiers;
        EXPECT_EQ(stack.system.CriticalBonusDamage(), test.bonus) << test.soldiers;
    }
}

TEST(AttackRolls, TheNewerCriticalBonusBearsASummonedStackWithoutAFullSize) {
    Stack stack(10, 0);
    stack.stats->SetCriticalHitBonusDamage(15);
    stack.system.SetUnitsLeft(3);
    // A full size of 0 gives nothing to compare the 3 soldiers with, so they get the whole bonus.
    // With no soldiers left, the lowest bonus applies as usual.
    EXPECT_EQ(stack.system.CalculateNewCriticalBonusDamage(), 15);
    for (const int soldiers : {0, -2}) {
        stack.system.SetUnitsLeft(soldiers);
        EXPECT_EQ(stack.system.CalculateNewCriticalBonusDamage(), 2) << soldiers;
    }
}

TEST(AttackRolls, ModifiedCopiesRollWithTheSameDice) {
    Stack stack(10, 4);
    stack.SetDamage(1, 9);
    stack.system.MaxMultiplier = 3;
    stack.system.DealDamage(15);
    // The function returns a changed copy of the statistics and leaves the given ones alone, as
    // the original stack still uses them. The copied system takes over the losses, 40 - 15 = 25
    // points or 3 soldiers, and the raised MaxMultiplier, without which 30 / 10 would be cut to
    // 1.5.
    DamageSystem copy = stack.system.WithModifiedStats([](const Ptr<const IStats>& stats) -> Ptr<const IStats> {
        auto stronger = Make<Stats>(*stats);
        stronger->SetAttack(30);
        return stronger;
    });
    EXPECT_EQ(copy.UnitsLeft(), 3);
    EXPECT_EQ(copy.EffectivenessMultiplier(10), 3);
    EXPECT_EQ(stack.system.EffectivenessMultiplier(10), 1);

    const DetRNG before = stack.dice;
    {
        // Puts the dice back when the block ends. The copy's roll moves the dice of the original,
        // since both systems share them.
        const auto snapshot = DamageSystem::Snapshot({&stack.system, &copy});
        copy.PhysicalDamageAgainst();
        EXPECT_NE(stack.dice, before);
    }
    EXPECT_EQ(stack.dice, before);
}

TEST(Estimates, AddWhatIsCertain) {
    Stack archers(10, 2, UnitClass::Archer);
    Stack mages(10, 1, UnitClass::Mage);
    archers.SetDamage(3, 5);
    archers.stats->SetDecimateBonus(0.5);
    archers.stats->SetCriticalHitBonusDamage(4);
    archers.stats->SetLightningHitBonusDamageMin(3);
    archers.stats->SetLightningHitBonusDamageMax(4);
    archers.stats->SetLightningJumpChance(0.5);
    const DetRNG before = archers.dice;
    archers.stats->SetCriticalHitChance(0.9989);
    DamagePrediction estimate = archers.system.PhysicalDamagePrediction(mages.system);
    // 2 soldiers * 3 damage * 1.5 for the class; the upper end is 2 * 5 * 1.5. A critical chance
    // of 0.9989 isn't certain yet, so its bonus shows only in the average.
    EXPECT_EQ(estimate.Min, 9);
    EXPECT_EQ(estimate.Max, 15);
    EXPECT_EQ(estimate.AvgCrit, 4);
    EXPECT_EQ(estimate.AvgLightning, 1);
    archers.stats->SetCriticalHitChance(0.999);
    archers.stats->SetLightningJumpChance(1);
    estimate = archers.system.MagicalDamagePrediction(mages.system);
    // Now both extras are certain and join the limits: 9 + 4 + 3 = 16 and 15 + 4 + 4 = 23.
    EXPECT_EQ(estimate.Min, 16);
    EXPECT_EQ(estimate.Max, 23);
    EXPECT_EQ(estimate.DamageType, DamageType::Magical);
    EXPECT_THAT(archers.system.DamageParts(), testing::SizeIs(2));  // each estimate adds one
    EXPECT_EQ(archers.system.DamageParts()[0],
              DamagePart::Exact(DamagePartType::Class, 4, DamagePartApplyType::AdditiveAmount));

    archers.SetDamage(0, 1);
    archers.stats->SetCriticalHitChance(0);
    archers.stats->SetLightningJumpChance(0);
    estimate = archers.system.PhysicalDamagePrediction(mages.system);
    EXPECT_EQ(estimate.Max, 2);  // without the class bonus, since the damage may be 0
    // The list still holds the parts of the two earlier estimates, and this one has added none.
    EXPECT_THAT(archers.system.DamageParts(), testing::SizeIs(2));
    EXPECT_EQ(archers.dice, before);

    archers.SetDamage(3, 5);
    estimate = archers.system.RawDamagePrediction(8, DamageType::Physical, 0.5f);
    // 2 * 3 damage * 10 / 8 for attack against defence * 0.5 = 3.75, and 2 * 5 * 1.25 * 0.5 = 6.25
    // for the upper end.
    EXPECT_EQ(estimate.Min, 4);  // rounded from 3.75
    EXPECT_EQ(estimate.Max, 6);  // rounded from 6.25
    mages.stats->SetResist(0);
    EXPECT_THROW(archers.system.MagicalDamagePrediction(mages.system), DizaGameModelException);
}

TEST(Estimates, MatchupsAreRated) {
    struct : IDamageEffectivenessSettings {
        float MinNeutralEffectiveness() const override { return 0.7f; }
        float MaxNeutralEffectiveness() const override { return 1.3f; }
    } settings;
    using Rating = DamageEffectiveness;
    // Two things count: the class that counters the mages, and attack / 100 compared with the
    // neutral range. At 140 an archer has both, at 100 just the class. The limits belong to the
    // neutral range, so 130 and 70 are neutral and 69 isn't.
    const struct {
        UnitClass attacker;
        double attack;
        Rating rating;
    } cases[] = {
        {UnitClass::Archer, 140, Rating::DoubleAdvantage},
        {UnitClass::Archer, 100, Rating::SingleAdvantage},
        {UnitClass::Boss, 140, Rating::SingleAdvantage},
        {UnitClass::Boss, 130, Rating::Neutral},
        {UnitClass::Boss, 70, Rating::Neutral},
        {UnitClass::Boss, 69, Rating::Disadvantage},
    };
    Stack mages(10, 1, UnitClass::Mage);
    mages.stats->SetResist(100);
    for (const auto& test : cases) {
        Stack attacker(10, 1, test.attacker);
        // With the usual lower limit of 0.7, the ratio of 0.69 would be raised to neutral.
        attacker.system.MinMultiplier = 0.5;
        attacker.stats->SetAttack(test.attack);
        EXPECT_EQ(attacker.system.GetEffectiveness(mages.system, settings, DamageType::Magical), test.rating)
            << NameOf(test.attacker) << ' ' << test.attack;
    }
}

TEST(CounterTables, ClassesCounterEachOther) {
    using enum UnitClass;
    // ElementsAre also fixes the order of each list. The relation has a direction: guardians
    // counter pikes, but not the other way round.
    EXPECT_THAT(CounterTable::CounterList(Archer), ElementsAre(Mage));
    EXPECT_THAT(CounterTable::CounterList(Guardian), ElementsAre(Archer, Pike));
    EXPECT_THAT(CounterTable::CounterList(LightCavalry), ElementsAre(Archer, Guardian));
    EXPECT_THAT(CounterTable::CounterList(Mage), ElementsAre(Guardian, LightCavalry, Pike));
    EXPECT_THAT(CounterTable::CounterList(Pike), ElementsAre(Archer, LightCavalry));
    EXPECT_THAT(CounterTable::CounterList(Boss), IsEmpty());
    EXPECT_THAT(CounterTable::CounterList(Environment), IsEmpty());
    EXPECT_FALSE(CounterTable::Counters(Pike, Guardian));
    // A class outside the table is an error, unlike Boss, which has an empty list.
    EXPECT_THROW(CounterTable::Counters(static_cast<UnitClass>(7), Mage), GameError);
}

}  // namespace
}  // namespace BattleLogic
