/*
 * Puts lasting effects on units and watches them wear off as the turns change. The helpers apply a
 * buff, a bleeding or a dispel, and Over then steps through changes of turn and notes a value
 * after each, so an expected list reads as a timeline. Since the two sides alternate, an even
 * number of changes brings the first side back and lets the next effect start from the same point.
 */
#include "rules/logic/actions/BuffActions.h"
#include "rules/events/AttackEvents.h"
#include "rules/events/EffectEvents.h"
#include "rules/events/TurnEvents.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

using testing::ElementsAre;

class Buffs : public testing::Test, public SmallBattle {
protected:
    // Lowers the movement range from 3 to 1; with -1 turns the buff has no end.
    void Slow(BaseUnit& target, int turns, bool countAll = false) {
        const auto buff = Make<MovementOverrideDebuff>("slow", 1);
        Make<AddStatsBuffAction>(caster, target, buff, state, turns, countAll)->Apply(state);
    }
    void Bleed(int damage, int turns) {
        Make<AddMovementDamageBuffAction>(caster, target, state, damage, turns, false)->Apply(state);
    }
    // The condition accepts whatever it is asked about, so buffs on both sides go.
    void Dispel() {
        Make<DispelBuffAction<ExpireBuffAction>>(caster, [](ExpireBuffAction&) { return true; })->Apply(state);
    }
    /// Returns a value now and after each of the next changes of turn. The first change is to the second side.
    template <class Show>
    std::vector<int> Over(int changes, Show show) {
        std::vector<int> shown{show()};
        for (int i = 0; i < changes; ++i) {
            state.NextPlayer();
            shown.push_back(show());
        }
        return shown;
    }

    SimpleRanged& caster = Unit(first, 3, 3);
    SimpleRanged& target = Unit(second, 3, 4);
};

TEST_F(Buffs, LastForTheTurnsOfTheirTarget) {
    const auto movement = [&] { return target.MovementRange(); };
    // A turn is used up when the target's own turn ends, at the second change; two turns therefore
    // last until the fourth.
    Slow(target, 1);
    EXPECT_THAT(Over(4, movement), ElementsAre(1, 1, 3, 3, 3));
    Slow(target, 2);
    EXPECT_THAT(Over(4, movement), ElementsAre(1, 1, 1, 1, 3));
    Slow(target, 1, true);
    EXPECT_THAT(Over(2, movement), ElementsAre(1, 1, 3));
    Slow(target, -1);
    EXPECT_THAT(Over(4, movement), ElementsAre(1, 1, 1, 1, 1));
    // The counted buffs have taken their handlers back, and the endless one has none.
    EXPECT_EQ(state.OnTurnWillChangeEventHandler.ActionsCount(), 0);
}

TEST_F(Buffs, AreDispelledOnceAndInOrder) {
    Slow(target, 5);
    Slow(caster, 5);
    Slow(target, -1);  // without an end
    using Dispelling = DispelBuffAction<ExpireBuffAction>;
    const auto any = [](ExpireBuffAction&) { return true; };
    // The endless buff can't be removed this way, which leaves two. Their tiles come in the order
    // of applying, so the target of the second side is first.
    EXPECT_THAT(Dispelling::GetRemovables(state, any), testing::SizeIs(2));
    EXPECT_THAT(Dispelling::GetTiles(state, any), ElementsAre(&At(3, 4), &At(3, 3)));
    EXPECT_TRUE(Dispelling::GetTiles(state, [](ExpireBuffAction& buff) { return buff.IsHelpful(); }).empty());

    Forget();
    Dispel();
    EXPECT_EQ(Story(), "BuffChangedEvent BuffChangedEvent");
    EXPECT_EQ(events[0].As<BuffChangedEvent>()->Unit, &target);
    EXPECT_THAT(target.StatModifiers(), testing::SizeIs(1));
    Forget();
    // Twelve changes are more than five turns take, so a counter that outlived the dispel would
    // report here.
    Over(12, [] { return 0; });
    EXPECT_FALSE(Last<BuffChangedEvent>());
}

TEST_F(Buffs, AFixedUnitCanBeRelocatedAfterwards) {
    Make<AddRelocationBuffAction>(caster, target, false, state, 1, false)->Apply(state);
    EXPECT_THAT(Over(2, [&] { return target.CanBeRelocated(); }), ElementsAre(0, 0, 1));
}

TEST_F(Buffs, BleedingEndsWithItsTime) {
    const auto hp = [&] { return target.HP(); };
    // Bleeding strikes as the target's turn ends, so 5 is lost at the second change, and with two
    // turns again at the fourth.
    Bleed(5, 1);
    EXPECT_THAT(Over(4, hp), ElementsAre(50, 50, 45, 45, 45));
    Bleed(5, 2);
    EXPECT_THAT(Over(6, hp), ElementsAre(45, 45, 40, 40, 35, 35, 35));
    EXPECT_EQ(state.OnTurnChangedEventHandler.ActionsCount(), 0);
    EXPECT_TRUE(Last<CheckGameEndEvent>());
}

TEST_F(Buffs, BleedingEndsWhenDispelled) {
    Bleed(5, 3);
    EXPECT_THAT(Over(2, [&] { return target.HP(); }), ElementsAre(50, 50, 45));
    Dispel();
    EXPECT_THAT(Over(4, [&] { return target.HP(); }), ElementsAre(45, 45, 45, 45, 45));
}

TEST_F(Buffs, TheDeadDoNotBleed) {
    int deaths = 0;
    target.OnDeathEventHandler.AddAction([&](BaseUnit&) { ++deaths; });
    Bleed(50, 5);
    // Without an end of its own, this bleeding can stop only because the target has died, which
    // the handler counts below check.
    Bleed(50, -1);
    Over(6, [] { return 0; });
    EXPECT_EQ(deaths, 1);
    EXPECT_EQ(state.OnTurnWillChangeEventHandler.ActionsCount(), 0);
    EXPECT_EQ(state.OnTurnChangedEventHandler.ActionsCount(), 0);

    Bleed(50, 5);  // caused by a blow that has killed the unit
    Over(6, [] { return 0; });
    EXPECT_EQ(deaths, 1);
}

TEST_F(Buffs, AFireBurnsWithTheStackThatPreparedIt) {
    StatsOf(caster).SetDamageMax(4);
    StatsOf(caster).SetCriticalHitChance(1);
    StatsOf(caster).SetCriticalHitBonusDamage(100);
    // The damage is fixed here: five units * 4 * 0.5 = 10, without a critical hit. The 40 damage
    // that the caster takes next leaves one unit, which would burn for only 2.
    const auto fire = Make<AddFireEffectAction>(caster, At(3, 4), state, 0.5);
    caster.DamageSystem().DealDamage(40);
    Forget();
    fire->Apply(state);
    EXPECT_EQ(Story(), "FireEffectActivatedEvent");
    EXPECT_EQ(Last<FireEffectActivatedEvent>()->Turns, 2);
    EXPECT_THAT(Over(1, [&] { return target.HP(); }), ElementsAre(50, 40));

    using Dispelling = DispelEffectAction<FireEffect>;
    EXPECT_THAT(Dispelling::GetTiles(state), ElementsAre(&At(3, 4)));
    Make<Dispelling>(caster)->Apply(state);
    EXPECT_THAT(Dispelling::GetEffects(state), testing::IsEmpty());
    EXPECT_THAT(Over(4, [&] { return target.HP(); }), ElementsAre(40, 40, 40, 40, 40));
}

TEST_F(Buffs, UnitsAreRemovedByCondition) {
    const auto remove = [&](int hp) {
        Make<RemoveAllUnitsWithCondition>(caster, [hp](BaseUnit& unit) { return unit.HP() < hp; })->Apply(state);
    };
    // With 40 hit points left, the limit of 10 spares both units; the limit of 50 takes the
    // target, but not the caster, who has exactly 50.
    target.DamageSystem().DealDamage(10);
    remove(10);
    EXPECT_TRUE(target.ExistsOnBoard());
    remove(50);
    EXPECT_FALSE(target.ExistsOnBoard());
    EXPECT_THAT(second.GetUnits(), testing::IsEmpty());
    EXPECT_TRUE(caster.ExistsOnBoard());
}

}  // namespace
}  // namespace BattleLogic
