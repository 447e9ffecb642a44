/*
 * Applies attacks and other damaging or healing actions between two neighbouring units and
 * compares what they predict with what they do. The prediction comes from MyDamagePrediction, the
 * result from the last UnitAttackedEvent or from the hit points. The critical hit is certain,
 * which takes chance out of the expected numbers, and an unhurt unit has 50 hit points.
 */
#include "rules/logic/actions/AttackActions.h"
#include "rules/abilities/spells/ReturnToDustAbility.h"
#include "rules/abilities/spells/SoulTradeAbility.h"
#include "rules/events/AttackEvents.h"
#include "rules/events/EffectEvents.h"
#include "rules/logic/DizaGameModelException.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

/// The attacker deals 20 damage, and always 6 more by a critical hit. The defender's resistance is weaker than its
/// defence, so magic deals more damage.
class AttackActions : public testing::Test, public SmallBattle {
protected:
    // The two units are initialised where they are declared, so they exist before this body runs.
    AttackActions() {
        StatsOf(attacker).SetCriticalHitChance(1);
        StatsOf(attacker).SetCriticalHitBonusDamage(6);
        StatsOf(defender).SetResist(8);
    }
    /// The highest possible damage, with fractions rounded up.
    int Preview(AttackAction& action) { return action.MyDamagePrediction(At(3, 3), {}).Max; }
    // Every call starts from a fresh stack of five, so the cases of a table don't wear down their
    // common target: the blow of 49 would leave 1 hit point of 50 for the next.
    int Damage(AttackAction& action) {
        defender.SetDamageSystem(Make<DamageSystem>(defender.BaseStats(), 5, state.RNG));  // restores its hit points
        action.Apply(state);
        return Last<UnitAttackedEvent>()->Damage;
    }

    SimpleRanged& attacker = SteadyUnit(first, 3, 3);
    SimpleRanged& defender = SteadyUnit(second, 3, 4);
};

TEST_F(AttackActions, StrikeAndPreviewByTheirOwnRules) {
    StatsOf(attacker).SetAttack(12);  // 24 damage and 7 by the critical hit, or 30 and 9 with magic
    // Attack 12 turns 20 into 24 and the critical 6 into 7.2. The sum of 31.2 is dealt as 31 but
    // previewed as 32.
    AttackAction plain(attacker, defender);
    AttackAction strong(attacker, defender, 0.25, 1, 0, DamageType::Magical);
    // The two magical variants preview like the plain attack, 32 physical, and leave the 1.25 to
    // the blow: 30 * 1.25 is 37.5, dealt as 37 when there is no critical hit.
    MagicalAttackAction magical(attacker, defender, 0, 1.25);
    NoCritsMagicalAttackAction calmMagical(attacker, defender, 0, 1.25);
    NoCritsAttackAction calm(attacker, defender, 0, 0.5, DamageType::Magical);
    NoCritsPhysicalAttackAction calmPhysical(attacker, defender, 0, 0.5);
    SpecificAttackAction specific(attacker, defender, 12, DamageType::Magical, 0, false, false);
    // Takes the given 12 as it is and adds only the critical 6, which makes 18.
    SpecificAttackAction exact(attacker, defender, 12, DamageType::Physical, 0, false, true);
    struct Case {
        const char* what;
        AttackAction& action;
        int damage, preview;
        DamageType type, previewType;
    };
    constexpr auto Physical = DamageType::Physical, Magical = DamageType::Magical;
    for (const Case& c : {
             Case{"plain", plain, 31, 32, Physical, Physical},
             Case{"strong", strong, 49, 49, Magical, Magical},
             Case{"magical", magical, 48, 32, Magical, Physical},
             Case{"magical without critical hits", calmMagical, 37, 32, Magical, Physical},
             Case{"without critical hits", calm, 12, 15, Physical, Magical},
             Case{"physical without critical hits", calmPhysical, 12, 12, Physical, Physical},
             Case{"known damage", specific, 27, 27, Magical, Magical},
             Case{"known damage, no rating", exact, 18, 18, Physical, Physical},
         }) {
        SCOPED_TRACE(c.what);
        EXPECT_EQ(Preview(c.action), c.preview);
        EXPECT_EQ(c.action.MyDamagePrediction(At(3, 3), {}).DamageType, c.previewType);
        EXPECT_EQ(Damage(c.action), c.damage);
        EXPECT_EQ(Last<UnitAttackedEvent>()->Type, c.type);
    }
    EXPECT_THROW(AttackAction(nullptr, defender), DizaGameModelException);
    EXPECT_THROW(RawKillAction(nullptr, defender, 0, DamageType::Physical), DizaGameModelException);
}

TEST_F(AttackActions, MoreCanHangOnAnAttack) {
    AttackAction attack(attacker, defender);
    std::string seen;
    // The action keeps the subscription among its own steps. The listener sees 24, which is 50 -
    // 26, so it runs after the damage is done.
    attack.AfterAttackSteps.push_back(
        attack.OnAfterAttack.Listen([&](DizaBattleState&) { seen += std::to_string(defender.HP()); }));
    attack.Apply(state);
    EXPECT_EQ(seen, "24");
}

TEST_F(AttackActions, KillOutright) {
    // The prediction is the defender's full 50 hit points, whatever the attacker's strength; the 2
    // reaches the event as its animation.
    RawKillAction kill(attacker, defender, 2, DamageType::Magical);
    EXPECT_EQ(kill.MyDamagePrediction(At(3, 3), {}).Min, 50);
    EXPECT_EQ(kill.MyDamagePrediction(At(3, 3), {}).DamageType, DamageType::Magical);
    kill.Apply(state);
    EXPECT_FALSE(defender.ExistsOnBoard());
    EXPECT_EQ(Last<UnitAttackedEvent>()->AnimationID, 2);
}

TEST_F(AttackActions, TheWeakReturnToDust) {
    const auto definition = Make<IReturnToDustDefinition>();
    definition->HPPercentage = 0.5f;
    definition->DamagePercentage = 0.25f;
    ReturnToDustAction dust(attacker, defender, definition);
    // Leaves 25 of 50. The first dust deals a quarter of 20, thus 5; the remaining 20 are below
    // half, so the second takes them all.
    defender.DamageSystem().DealDamage(25);
    EXPECT_EQ(dust.MyDamagePrediction(At(3, 3), {}).Max, 5);
    dust.Apply(state);  // exactly half of the hit points isn't below half
    EXPECT_EQ(defender.HP(), 20);
    EXPECT_EQ(dust.MyDamagePrediction(At(3, 3), {}).Max, 20);
    dust.Apply(state);
    EXPECT_FALSE(defender.ExistsOnBoard());
}

TEST_F(AttackActions, SoulsAreTraded) {
    const auto definition = Make<ISoulTradeDefinition>();
    definition->MinPercentage = 0.25f;
    // The attacker has 15 hit points left and the defender 40, and the trade swaps them. The gain
    // is reported as healing and the loss of 25 as damage, without an attack event.
    attacker.DamageSystem().DealDamage(35);
    defender.DamageSystem().DealDamage(10);
    Forget();
    SoulTradeAction(attacker, defender, definition).Apply(state);
    EXPECT_EQ(attacker.HP(), 40);
    EXPECT_EQ(defender.HP(), 15);
    EXPECT_EQ(Story(), "HealEffectEvent DamageReceivedEvent");
    EXPECT_EQ(Last<DamageReceivedEvent>()->Defender, &defender);
    EXPECT_EQ(Last<DamageReceivedEvent>()->Damage, 25);

    // Leaves 5 of 50. The attacker gets 0.25 * 50 = 12.5 instead, rounded up to 13, while the
    // defender still gets the attacker's full 40.
    defender.DamageSystem().DealDamage(10);
    SoulTradeAction(attacker, defender, definition).Apply(state);
    EXPECT_EQ(attacker.HP(), 13);  // the minimum of a quarter, although the other unit had a tenth
    EXPECT_EQ(defender.HP(), 40);
}

TEST_F(AttackActions, HealByTheNextAttack) {
    attacker.DamageSystem().DealDamage(40);
    StatsOf(attacker).SetDamageMinFlat(10);
    StatsOf(attacker).SetDamageMaxFlat(10);
    const auto heal = Make<HealAfterAttackAction>(attacker);
    // Applying only arms the healing: the hit points stay at 10 until the next attack.
    heal->Apply(state);
    EXPECT_EQ(attacker.HP(), 10);
    attacker.Attack(defender);  // 10 + 4 + 6
    // The first attack has used up the healing, its 20 damage raising 10 to 30. This weak blow
    // adds nothing, and arming again doesn't count blows already struck.
    attacker.Attack(defender, {.PreMultiplier = 0.1});
    heal->Apply(state);
    EXPECT_EQ(attacker.HP(), 30);

    // Computer players build many of these actions and apply few, so an action must not subscribe when it is built.
    const auto waiting = attacker.OnUnitAttacked.Count();
    for (int i = 0; i < 3; ++i) Make<HealAfterAttackAction>(attacker);
    EXPECT_EQ(attacker.OnUnitAttacked.Count(), waiting);
}

TEST_F(AttackActions, AnAttackOnAnEmptyTileIsOnlyReported) {
    Forget();
    AttackedEmptyTileAction(attacker, At(0, 0), state).Apply(state);
    EXPECT_EQ(Story(), "AttackedEmptyTileEvent");
    EXPECT_EQ(Last<AttackedEmptyTileEvent>()->Unit, &attacker);
}

}  // namespace
}  // namespace BattleLogic
