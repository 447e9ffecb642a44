/*
 * Plays whole attacks between two units of a SmallBattle and checks the damage, its parts, the hit
 * points and the order of events. Small modifiers with fixed results are attached to either unit,
 * so each number can be traced through an attack: multipliers first, then the bonuses of both
 * sides, then the changes by the defender's own objects. Direct damage, raw attacks and previews
 * are compared with ordinary attacks. Story, Last and Forget read and clear the recorded events,
 * so Forget has to come before the action under test.
 */
#include "rules/events/AttackEvents.h"
#include "rules/events/EffectEvents.h"
#include "rules/logic/DizaGameModelException.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

using Apply = DamagePartApplyType;
using Type = DamagePartType;

/// Always adds this part to the damage, and counts how often it was asked for it.
struct AnyPart : IDamagePartModifier, IBeforeAttackEventDispatcher {
    explicit AnyPart(DamagePart part, BattleLogic::ModifierType serves = BattleLogic::ModifierType::None)
        : part(part), serves(serves) {}
    // Attack asks modifiers that serve no side as well, so the default None suits the tests that
    // go through it; CalculateAdditiveBonuses goes by this value.
    BattleLogic::ModifierType ModifierType() const override { return serves; }
    DamagePart GetDamagePart(int32_t damage, BaseUnit&, ITile&, BaseUnit&, ITile&, DamageType) override {
        ++asked;
        // Keeps the damage on which the bonus is reckoned, which shows what had been multiplied
        // before.
        seen = damage;
        return part;
    }
    void OnBeforeAttack() override { ++announced; }

    DamagePart part;
    BattleLogic::ModifierType serves;
    int asked = 0, seen = 0, announced = 0;
};

struct AnyMultiplier : IDamagePostMultiplier {
    AnyMultiplier(Type type, double multiplier) : multiplier{type, multiplier} {}
    bool IsHelpful() const override { return multiplier.IsHelpful(); }
    DamageMultiplier GetDamageMultiplier(BaseUnit&, ITile&, BaseUnit&, ITile&) override { return multiplier; }

    DamageMultiplier multiplier;
};

/// Halves the damage that its unit receives.
struct Shield : BattleObject, IDamagePartsModifier {
    void Modify(DamageResult& result, bool) override { result.Multiply(0.5f); }
};

/// Two stacks with 50 hit points. The attacker always deals 20 damage.
class Attacks : public testing::Test, public SmallBattle {
protected:
    // Runs after both units exist, because members are initialised before the body of the
    // constructor.
    Attacks() { SetDamage(20); }

    // The damage lies in the flat fields with equal limits, which leaves a single outcome to roll.
    // A test can widen the range through DamageMax afterwards.
    void SetDamage(int damage) {
        StatsOf(attacker).SetDamageMin(0);
        StatsOf(attacker).SetDamageMax(0);
        StatsOf(attacker).SetDamageMinFlat(damage);
        StatsOf(attacker).SetDamageMaxFlat(damage);
    }
    // Gives the first part of this type, or -1 if there is none. Reductions are negative too, so
    // -1 is clear only where such an amount can't occur.
    int Amount(const DamagePartList& parts, Type type) const {
        for (const DamagePart& part : parts)
            if (part.Type() == type) return part.Amount();
        return -1;
    }
    static std::vector<Type> Types(const DamagePartList& parts) {
        std::vector<Type> types;
        for (const DamagePart& part : parts) types.push_back(part.Type());
        return types;
    }

    SimpleRanged& attacker = Unit(first, 3, 3);
    SimpleRanged& defender = Unit(second, 3, 4);
};

TEST_F(Attacks, TakeHitPointsAndAreReported) {
    Forget();
    const DamagePartList parts = attacker.Attack(defender);
    EXPECT_THAT(Types(parts), ElementsAre(Type::Base, Type::Capped, Type::Final));
    EXPECT_EQ(defender.HP(), 30);
    EXPECT_EQ(attacker.LastDamageDealt(), 20);
    const auto attacked = Last<UnitAttackedEvent>();
    EXPECT_EQ(attacked->Damage, 20);
    EXPECT_EQ(attacked->Attacker, &attacker);
    EXPECT_FALSE(attacked->DefenderDied);

    // Without a dispatcher the attack still takes hit points, but the story keeps its single
    // event.
    attacker.SetEventDispatcher({});
    attacker.Attack(defender);
    EXPECT_EQ(defender.HP(), 10);
    EXPECT_EQ(Story(), "UnitAttackedEvent");
}

TEST_F(Attacks, AKillingBlowTellsItsStoryInOrder) {
    std::string story;
    // The returned function outlives this call, so it copies the text and refers only to story,
    // which belongs to the test.
    const auto note = [&](std::string what) { return [&story, what](BaseUnit&) { story += what; }; };
    std::vector<Subscription> listening;
    listening.push_back(defender.OnHitEventHandler.Listen([&](Link<BaseUnit> by) {
        EXPECT_EQ(by, &attacker);
        story += "hit ";
    }));
    defender.OnDeathEventHandler.AddAction(note("death "));
    defender.OnRemoveFromBoardEventHandler.AddAction(note("removed "));
    // Story reads the record without clearing it. Its text here and in the next listener shows
    // that each event is recorded before the listeners hear of it.
    listening.push_back(second.OnUnitRemoved.Listen([&](TileObject&) { story += Story() + " left "; }));
    listening.push_back(attacker.OnUnitAttacked.Listen([&](const Ptr<UnitAttackedEvent>& attacked) {
        EXPECT_TRUE(attacked->DefenderDied);
        story += Story() + ' ';
    }));
    listening.push_back(
        defender.OnAfterTakenDamage.Listen([&](BaseUnit&, int taken) { story += std::to_string(taken); }));
    SetDamage(500);
    Forget();
    attacker.Attack(defender);
    // Removal comes before the report of the attack, and the damage taken comes last. It is 50,
    // the hit points there were, and not the 500 of the blow.
    EXPECT_EQ(story, "hit death removed UnitRemovedEvent left UnitRemovedEvent UnitAttackedEvent 50");

    Forget();
    EXPECT_THAT(attacker.Attack(defender), IsEmpty());  // the defender is dead
    EXPECT_EQ(Story(), "");
}

TEST_F(Attacks, BonusesOfBothUnitsAreAddedOnTheMultipliedDamage) {
    const auto mine = Make<AnyPart>(DamagePart::Exact(Type::Rush, 3, Apply::AdditiveAmount));
    const auto theirs = Make<AnyPart>(DamagePart::Share(Type::Evasion, -0.5f, Apply::AdditivePercentage));
    const auto idle = Make<AnyPart>(DamagePart::None);
    attacker.AddDamageBonus(mine);
    attacker.AddDamageBonus(idle);
    defender.AddDamageBonus(theirs);
    defender.AddDamageBonus(Make<AnyMultiplier>(Type::Other, 1.5));
    // The multipliers come first: 20 * 2 * 1.5 = 60, which the modifiers get to see. The bonuses
    // are all reckoned on these 60 and not on each other: 60 + 3 - 30 + 15 = 48, where 15 is the
    // DamageBonus of 0.25. The idle modifier leaves no part.
    const DamagePartList parts = attacker.Attack(defender, {.DamageBonus = 0.25, .PreMultiplier = 2});
    EXPECT_EQ(mine->seen, 60);
    EXPECT_THAT(Types(parts),
                ElementsAre(Type::Base, Type::Rush, Type::Evasion, Type::Other, Type::Capped, Type::Final));
    EXPECT_EQ(Amount(parts, Type::Evasion), -30);
    EXPECT_EQ(Amount(parts, Type::Other), 15);
    EXPECT_EQ(Amount(parts, Type::Final), 48);
    EXPECT_EQ(mine->announced, 1);
    EXPECT_EQ(theirs->announced, 0);  // its unit isn't the attacker

    // Here one unit is attacker and defender, so its modifier would otherwise be met twice.
    attacker.Attack(attacker);
    EXPECT_EQ(mine->asked, 2);  // asked only once, although it belongs to both sides of the attack
    attacker.RemoveDamageBonus(Ptr<IDamagePartModifier>(mine));
    // The defender has 2 hit points left from the first attack, so this one does take place, and
    // the removed modifier isn't asked.
    attacker.Attack(defender);
    EXPECT_EQ(mine->asked, 2);
}

TEST_F(Attacks, ADamageBonusRoundsToTheEvenNumber) {
    // 5 * 0.5 = 2.5 becomes 2, and 7 * 0.5 = 3.5 becomes 4.
    for (const auto& [damage, bonus] : {std::pair(5, 2), {7, 4}}) {
        SetDamage(damage);
        EXPECT_EQ(Amount(attacker.Attack(defender, {.DamageBonus = 0.5}), Type::Other), bonus);
    }
}

TEST_F(Attacks, ALockIsShownAsAPart) {
    const Ptr<IDamagePostMultiplier> lock = Make<AnyMultiplier>(Type::Lock, 1.5);
    Forget();
    defender.AddDamageBonus(lock);
    const DamagePartList parts = attacker.Attack(defender);
    EXPECT_EQ(Amount(parts, Type::Lock), 10);  // the full bonus would be 30
    EXPECT_EQ(Amount(parts, Type::Capped), 30);
    EXPECT_EQ(Last<UnitAttackedEvent>()->Damage, 40);
    EXPECT_THAT(Last<UnitAttackedEvent>()->PostMultipliers, SizeIs(1));

    // Healing stops at the full 50, enough to bear the next attack.
    defender.Heal(100);
    // An ignored type takes the multiplier out of the calculation and out of the event, so the
    // damage is back at 20.
    StatsOf(attacker).SetIgnoreBonuses({Type::Lock});
    attacker.Attack(defender);
    EXPECT_EQ(Last<UnitAttackedEvent>()->Damage, 20);
    EXPECT_THAT(Last<UnitAttackedEvent>()->PostMultipliers, IsEmpty());

    Forget();
    defender.RemoveDamageBonus(lock);
    defender.RemoveDamageBonus(lock);
    // Forget ran before the two removals, so both are reported, although the second finds nothing
    // to remove.
    EXPECT_EQ(Story(), "BonusPostMultiplierChangedEvent BonusPostMultiplierChangedEvent");
    EXPECT_FALSE(Last<BonusPostMultiplierChangedEvent>()->WasAdded);
}

TEST_F(Attacks, ReportOnePartForEachType) {
    attacker.AddDamageBonus(Make<AnyPart>(DamagePart::Exact(Type::Rush, 3, Apply::AdditiveAmount)));
    defender.AddDamageBonus(Make<AnyPart>(DamagePart::Exact(Type::Rush, 4, Apply::AdditiveAmount)));
    // The returned list keeps both Rush parts apart; the event joins them into one of 3 + 4 = 7.
    EXPECT_THAT(attacker.Attack(defender), SizeIs(5));
    const DamagePartList& parts = Last<UnitAttackedEvent>()->DamageParts;
    EXPECT_THAT(Types(parts), ElementsAre(Type::Base, Type::Rush, Type::Capped, Type::Final));
    EXPECT_EQ(parts[1], DamagePart::Exact(Type::Rush, 7, Apply::AdditiveAmount));
}

TEST_F(Attacks, HeightCountsUnlessItIsIgnored) {
    // Raises the attacker's tile, which adds 6 to the 20 damage. It is enough that the defender's
    // statistics ignore height for the bonus to vanish.
    Ground(3, 3).Height = 1;
    EXPECT_THAT(Types(attacker.Attack(defender)), testing::Contains(Type::Downhill));
    EXPECT_EQ(attacker.LastDamageDealt(), 26);
    StatsOf(defender).SetIgnoreHeightBonus(true);
    EXPECT_THAT(Types(attacker.Attack(defender)), testing::Not(testing::Contains(Type::Downhill)));
    EXPECT_EQ(attacker.LastDamageDealt(), 20);
}

TEST_F(Attacks, PreviewsChangeNothing) {
    // Gives the damage a range and an uncertain critical hit, so that previews have something to
    // roll and could disturb the dice.
    StatsOf(attacker).SetDamageMax(6);
    StatsOf(attacker).SetCriticalHitChance(0.5);
    StatsOf(attacker).SetCriticalHitBonusDamage(5);
    auto& shield = objects.Make<Shield>();
    defender.DamagePartsModifiers.push_back(shield);
    // A real attack comes first, to give LastDamageDealt a value that a preview could overwrite.
    attacker.Attack(defender);
    defender.Heal(100);
    const int dealt = attacker.LastDamageDealt();
    const DetRNG before = state.RNG;
    Forget();

    const DamagePrediction prediction = attacker.DamagePrediction(defender);
    EXPECT_EQ(prediction.Min, 20);  // the prediction ignores the shield
    EXPECT_EQ(prediction.Max, 50);
    const int32_t next = attacker.ComputeAttackDamage(defender);
    // Two equal results in a row, because each call puts back the dice it has used.
    EXPECT_EQ(attacker.ComputeFakeAttackDamage(0.5), attacker.ComputeFakeAttackDamage(0.5));
    StatsOf(defender).SetDefense(0);
    // Even a preview that throws leaves the dice as they were, which the comparison below covers.
    // The defence is then restored, as the last attack needs the ratio of 1 again.
    EXPECT_THROW(attacker.DamagePrediction(defender), DizaGameModelException);
    StatsOf(defender).SetDefense(10);
    EXPECT_EQ(state.RNG, before);
    EXPECT_EQ(defender.HP(), 50);
    EXPECT_EQ(attacker.LastDamageDealt(), dealt);
    EXPECT_EQ(Story(), "");

    defender.DamagePartsModifiers.clear();
    attacker.Attack(defender);
    // The preview was made while the shield was attached and the attack comes after its removal.
    // That they agree shows that the preview leaves such modifiers out, too.
    EXPECT_EQ(attacker.LastDamageDealt(), next);  // the random number that the preview has drawn
}

TEST_F(Attacks, StatisticsCanChangeForOneAttack) {
    StatsOf(attacker).SetCriticalHitChance(1);
    StatsOf(attacker).SetCriticalHitBonusDamage(5);
    EXPECT_EQ(attacker.ComputeAttackDamage(defender), 25);
    // NoCriticalModifier wraps the statistics for this call only; the unit keeps its certain
    // critical hit, as the last line shows.
    const AttackOptions noCrits{.StatsModifier = NoCriticalModifier::ModifierFunc};
    EXPECT_EQ(attacker.ComputeAttackDamage(defender, noCrits), 20);
    EXPECT_EQ(attacker.ComputeFakeAttackDamage(1.5, noCrits.StatsModifier), 30);
    // (20 + 5) * 1.5 = 37.5, whose fraction is dropped.
    EXPECT_EQ(attacker.ComputeFakeAttackDamage(1.5), 37);
}

TEST_F(Attacks, DirectAndRawDamageGoTheSameWay) {
    // Only created here. It protects the defender once it is pushed into DamagePartsModifiers, so
    // the first damage of 7 arrives in full.
    auto& shield = objects.Make<Shield>();
    Forget();
    EXPECT_EQ(attacker.DealDirectDamage(7, defender, DamageType::Magical, DamageReceivedEventType::SoulTrade)->Final(),
              7);
    EXPECT_EQ(Last<DamageReceivedEvent>()->Type, DamageReceivedEventType::SoulTrade);
    EXPECT_EQ(defender.HP(), 43);
    defender.DamagePartsModifiers.push_back(shield);
    // Half of 7 is 3.5, and 3 is taken, which leaves 40 hit points.
    EXPECT_EQ(defender.GetDirectDamage(7, DamageReceivedEventType::Bleeding)->Final(), 3);
    EXPECT_EQ(Last<DamageReceivedEvent>()->Damage, 3);
    // Aims at all of the 40 hit points, but goes through the defender's modifiers like other
    // damage, so a shield can prevent the kill.
    attacker.RawKill(defender, 2);
    EXPECT_EQ(defender.HP(), 20);  // protected by the shield
    EXPECT_EQ(Last<UnitAttackedEvent>()->AnimationID, 2);
    defender.DamagePartsModifiers.clear();
    StatsOf(defender).SetResist(20);
    // Attack 10 against resistance 20 would be 0.5 and is raised to 0.7. Of the resulting 12.6 the
    // attack takes 12, while the prediction below rounds to 13, so the two can differ by one.
    attacker.RawAttack(defender, DamageType::Magical, 0.9f, 0);  // 20 * 0.7 * 0.9
    EXPECT_EQ(defender.HP(), 8);
    EXPECT_EQ(attacker.RawDamagePrediction(defender, 0.9f, DamageType::Magical).Min, 13);
    attacker.RawKill(defender, 0);
    Forget();
    // The defender is dead by now, so another kill does nothing and reports nothing.
    attacker.RawKill(defender, 0);
    EXPECT_EQ(Story(), "");
    EXPECT_FALSE(defender.ExistsOnBoard());
}

TEST_F(Attacks, OfTheDeadMissWhoHasLeftTheBoard) {
    // A dead attacker still strikes as long as its target is on the board. Once the target is
    // removed, the attack returns no parts and changes nothing, even though the target has hit
    // points left.
    attacker.Die();
    attacker.Attack(defender);
    const int32_t left = defender.HP();
    EXPECT_LT(left, 50);
    defender.RemoveUnit();
    Forget();
    EXPECT_THAT(attacker.Attack(defender), IsEmpty());
    EXPECT_EQ(defender.HP(), left);
    EXPECT_EQ(Story(), "");
}

TEST_F(Attacks, BonusesWithoutAnAttackAreAskedBySide) {
    using enum ModifierType;
    // The same list is passed for both sides. The attacker's side asks those marked Offensive,
    // then the defender's side those marked Defensive. The third has both marks and is asked
    // twice, as this method doesn't leave out repetitions, and the one marked None isn't asked at
    // all.
    const std::vector<Ptr<IDamagePartModifier>> modifiers{
        Make<AnyPart>(DamagePart(1), Offensive), Make<AnyPart>(DamagePart(2), Defensive),
        Make<AnyPart>(DamagePart(3), Offensive | Defensive), Make<AnyPart>(DamagePart(4), None)};
    const DamagePartList parts = BaseUnit::CalculateAdditiveBonuses(modifiers, modifiers, 10, attacker, At(3, 3),
                                                                    defender, At(3, 4), DamageType::Physical);
    EXPECT_THAT(parts, ElementsAre(DamagePart(1), DamagePart(3), DamagePart(2), DamagePart(3)));
}

}  // namespace
}  // namespace BattleLogic
