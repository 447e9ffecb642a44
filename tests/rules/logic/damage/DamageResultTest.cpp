/*
 * Checks how a DamageResult turns a list of parts into a total. Parts are collected first, and the
 * total is worked out on request from the base, the additions, the factors and the late additions,
 * in that order. Working it out also fills in the amounts of parts given as shares, so some
 * results depend on whether a total was asked for before. The remaining tests edit the list by
 * scaling, replacing or filtering parts and check both the stored amounts and the new total.
 */
#include "rules/logic/damage/DamageResult.h"
#include "rules/logic/DizaGameModelException.h"

namespace BattleLogic {
namespace {

using Apply = DamagePartApplyType;
using Type = DamagePartType;
using AmountType = DamageResult::AmountType;

// Only adds the parts in order and computes no total, so shares still have an amount of 0.
DamageResult ResultOf(std::initializer_list<DamagePart> parts) {
    DamageResult result;
    for (const DamagePart& part : parts) result.Add(part);
    return result;
}

TEST(DamageResults, TotalsFollowTheKindsOfParts) {
    const DamagePart base(100);
    const struct {
        const char* what;
        DamageResult result;
        int total;
    } cases[] = {
        {"all kinds",
         ResultOf({base, DamagePart::Share(Type::Class, 1.5f, Apply::PostMultiplicative),
                   DamagePart::Share(Type::Rush, 0.2f, Apply::AdditivePercentage),
                   DamagePart::Exact(Type::Critical, 30, Apply::PostAdditive)}),
         210},
        {"factors in single precision",
         ResultOf({DamagePart(101), DamagePart::Share(Type::Class, 1.5f, Apply::PostMultiplicative),
                   DamagePart::Share(Type::Forest, 0.5f, Apply::PostMultiplicative)}),
         75},
        {"only the first base counts", ResultOf({base, DamagePart(50)}), 100},
        {"records do not count", ResultOf({base, DamagePart::Exact(Type::Capped, 40, Apply::NotApply)}), 100},
        {"penalties",
         ResultOf({base, DamagePart::Share(Type::Evasion, -0.3f, Apply::AdditivePercentage),
                   DamagePart::Exact(Type::Other, -10, Apply::AdditiveAmount)}),
         60},
        {"nothing", {}, 0},
    };
    for (const auto& test : cases) EXPECT_EQ(test.result.Final(), test.total) << test.what;
}

TEST(DamageResults, LowestAndHighestOutcomeHaveTheirOwnAmounts) {
    // The numbers in a part are its share, amount, minimum and maximum. The critical part has an
    // amount but a range of 0, so it counts in the final total only.
    const DamageResult result = ResultOf({{Type::Base, 0, 15, 10, 20, Apply::NotApply},
                                          DamagePart::Share(Type::Rush, 0.5f, Apply::AdditivePercentage),
                                          {Type::Critical, 0, 7, 0, 0, Apply::PostAdditive}});
    // 10 + 5 = 15 for the lowest outcome and 20 + 10 = 30 for the highest.
    EXPECT_EQ(result.Compute(AmountType::Min), 15);
    EXPECT_EQ(result.Compute(AmountType::Max), 30);
    EXPECT_EQ(result.Final(), 29);  // 15 + 7 + 7
    const DamagePrediction prediction = result.CreatePrediction(DamageType::Magical);
    EXPECT_EQ(prediction.Min, 15);
    EXPECT_EQ(prediction.Max, 30);
    EXPECT_EQ(prediction.DamageType, DamageType::Magical);
    EXPECT_EQ(prediction.MinDamageParts, result.SharedParts());
    EXPECT_FALSE(prediction.IsHeal);  // magical damage doesn't heal
    EXPECT_TRUE(DamagePrediction::Heal(7, 10).IsHeal);
    EXPECT_EQ((DamagePrediction{7, 10, 2, 1}.ExpectedValue()), 11);
}

TEST(DamageResults, SharesAreStoredByTheBaseOfTheLastTotal) {
    const DamagePart share = DamagePart::Share(Type::Rush, 0.2f, Apply::AdditivePercentage);
    DamageResult result = ResultOf({DamagePart(100), share});
    EXPECT_EQ(result.Parts().back().Amount(), 0);  // there is no total yet
    EXPECT_EQ(result.Final(), 120);
    result.Add(share);
    // The last total had a base of 100, so a share added after it gets its amount of 20 at once.
    EXPECT_EQ(result.Parts().back(), DamagePart(Type::Rush, 0.2f, 20, 20, 20, Apply::AdditivePercentage));
    // The parts are copied first, so that the source doesn't change while the result grows.
    result.AddRange(std::vector<DamagePart>(result.Parts().begin(), result.Parts().begin() + 2));
    EXPECT_EQ(result.Parts().back().Amount(), 20);
    // The second base is ignored but all three shares count: 100 + 3 * 20 = 160.
    EXPECT_EQ(result.Final(), 160);
}

TEST(DamageResults, PartsAreMultipliedInPlaceOrMoveToTheEnd) {
    DamageResult result = ResultOf({{Type::Base, 0, 15, 5, 5, Apply::NotApply},
                                    DamagePart::Share(Type::Class, 1.5f, Apply::PostMultiplicative),
                                    DamagePart::Exact(Type::Other, -3, Apply::AdditiveAmount)});
    result.Multiply(Type::Class, 2);
    result.Multiply(Type::Lock, 2);  // there is no such part
    // Multiplying by type moves the part to the end. Its factor stays 1.5, because only amounts
    // are multiplied and this one is 0.
    EXPECT_EQ(result.Parts().back(), DamagePart::Share(Type::Class, 1.5f, Apply::PostMultiplicative));
    // (15 - 3) * 1.5 = 18.
    EXPECT_EQ(result.Final(), 18);
    result.Multiply(0.5f);
    // (7 - 1) * 1.5 = 9, computed from the amounts after they were cut.
    EXPECT_EQ(result.Final(), 9);
    EXPECT_EQ(result.Parts()[0], DamagePart(Type::Base, 0, 7, 2, 3, Apply::NotApply));  // truncated, rounded down, up
    // For -1.5 the amount is cut to -1, the minimum goes down to -2 and the maximum up to -1.
    EXPECT_EQ(result.Parts()[1], DamagePart(Type::Other, 0, -1, -2, -1, Apply::AdditiveAmount));
    EXPECT_EQ(result.Parts()[2].Percentage(), 1.5f);
}

TEST(DamageResults, ABonusMultiplierEnlargesBonusesAndShrinksPenalties) {
    DamageResult result = ResultOf({DamagePart(100), DamagePart::Exact(Type::Other, -10, Apply::AdditiveAmount),
                                    DamagePart::Exact(Type::Rush, 10, Apply::AdditiveAmount),
                                    DamagePart::Exact(Type::Critical, 30, Apply::PostAdditive),
                                    DamagePart::Share(Type::Class, 1.5f, Apply::PostMultiplicative)});
    // Taken before the change to show that a prediction keeps its own amounts when the result is
    // edited later.
    const DamagePrediction before = result.CreatePrediction(DamageType::Physical);
    result.ApplyBonusMultiplier(2);
    // A penalty is divided by the multiplier, -10 / 2 = -5, while the bonus of 10 is doubled. Late
    // additions such as the critical 30 are left alone.
    EXPECT_EQ(result.Parts()[1].Amount(), -5);
    EXPECT_EQ(result.Parts()[1].Min(), -5);
    EXPECT_EQ(result.Parts()[2].Amount(), 20);
    EXPECT_EQ(result.Parts()[3].Amount(), 30);
    EXPECT_EQ(result.Final(), 202);  // (100 - 5 + 20) * 1.5, rounded down, + 30
    EXPECT_EQ((*before.MinDamageParts)[1].Amount(), -10);
    result.ApplyBonusMultiplier(0);  // must not divide by zero
    // With a multiplier of 0 penalties keep their value, while bonuses become 0.
    EXPECT_EQ(result.Parts()[1].Amount(), -5);
    EXPECT_EQ(result.Parts()[2].Amount(), 0);
}

TEST(DamageResults, EditsChangeTheTotal) {
    DamageResult result = ResultOf({DamagePart(10), DamagePart::Exact(Type::Other, 5, Apply::AdditiveAmount)});
    EXPECT_EQ(result.Final(), 15);
    EXPECT_EQ(result.Base(), 10);
    result.Replace(DamagePart(20));
    EXPECT_EQ(result.Final(), 25);
    // The new part goes to the end instead of taking the place of the old one.
    EXPECT_EQ(result.Parts().back().Type(), Type::Base);
    result.KeepOnly([](const DamagePart& part) { return part.Type() == Type::Other; });
    // A result without a base still has a total. Only asking for the base, or replacing a part
    // that isn't there, throws.
    EXPECT_EQ(result.Final(), 5);
    EXPECT_THROW(result.Base(), DizaGameModelException);
    EXPECT_THROW(result.Replace(DamagePart(1)), DizaGameModelException);
    result.Clear();
    EXPECT_EQ(result.Final(), 0);
    const DamagePart huge = DamagePart::Exact(Type::Other, 2000000000, Apply::AdditiveAmount);
    // The sum of 4000000000 doesn't fit into an int, and it must throw rather than wrap around.
    EXPECT_THROW(ResultOf({huge, huge}).Final(), DizaGameModelException);
}

TEST(DamageResults, PartsReadAsText) {
    // The share comes first in the constructor but is printed after the amounts.
    EXPECT_EQ(ResultOf({{Type::Rush, 0.25f, 3, 2, 4, Apply::PostAdditive}}).ToString(),
              "Parts = \nType = Rush, Amount = 3, Min = 2, Max = 4, Perc = 0.25, Apply = PostAdditive\n");
}

}  // namespace
}  // namespace BattleLogic
