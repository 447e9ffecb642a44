/*
 * Casts strikes and spells of one caster on an enemy beside it and compares prediction, rating and
 * real effect. Make() builds an ability from a filled definition, CastOn() builds an action that
 * waits for Apply, and Fitness() and Predicted() look ahead from the caster's current tile. Some
 * tests ask, wound a unit and ask again, because lost soldiers lower the damage: 3 of 5 deal 12
 * instead of 20. Barrel() adds an environment unit to show whether an ability counts it as a
 * target.
 */
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/abilities/auras/TaintingPresenceAbility.h"
#include "rules/abilities/spells/PlantTreeAbility.h"
#include "rules/abilities/spells/ReturnToDustAbility.h"
#include "rules/abilities/spells/SoulTradeAbility.h"
#include "rules/abilities/spells/SunLanceAbility.h"
#include "rules/abilities/spells/UnholyRiftAbility.h"
#include "rules/abilities/strikes/Retribution.h"
#include "rules/abilities/strikes/SlamAbility.h"
#include "rules/abilities/strikes/SlaughterAbility.h"
#include "rules/abilities/strikes/WeaknessAbility.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/events/AttackSkillEvents.h"
#include "rules/events/ChoreographyEvents.h"
#include "rules/logic/board/TileHelpers.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

/// A caster and an enemy next to it. Both deal 20 damage.
class StrikeAbilities : public testing::Test, public SmallBattle {
protected:
    // This member hides the free function of the same name, hence the base:: below. The definition
    // is taken by value, so changing the local one later doesn't reach the ability.
    template <class A, class Definition>
    A& Make(Definition definition) {
        return objects.Make<A>(caster, base::Make<Definition>(std::move(definition)), state);
    }
    Ptr<AbilityAction> CastOn(SingleUseAbility& ability, BaseUnit& target) {
        return ability.BuildActionTo(*caster.CurrentTile(), {target.CurrentTile()}, board).As<AbilityAction>();
    }
    template <class A>
    std::optional<float> Fitness(A& ability, BaseUnit& target) {
        return ability.ComputeFitness(*CastOn(ability, target), *caster.CurrentTile(), state);
    }
    DamagePrediction Predicted(SingleUseAbility& ability, BaseUnit& target) {
        return ability.AllMinDamagePredictionsOn(*caster.CurrentTile(), board, {}).At(target);
    }
    EnvironmentUnit& Barrel(int x, int y) {
        return EnvironmentUnit::Create(objects, second, state.EnvironmentPlayer(), At(x, y), board, 0, 40, 0, 0,
                                       UnitClass::Environment, dispatcher);
    }

    SimpleRanged& caster = SteadyUnit(first, 3, 3);
    SimpleRanged& enemy = SteadyUnit(second, 3, 4);
};

TEST_F(StrikeAbilities, WeaknessMakesEverybodyHitHarder) {
    IWeaknessDefinition definition;
    definition.InitialAttackDamageFactor = 0.5;
    definition.OtherAttacksDamageFactor = 1.2;
    auto& weakness = Make<WeaknessAbility>(definition);
    Barrel(3, 2);
    EXPECT_THAT(weakness.ValidCastTiles(At(3, 3), board), testing::SizeIs(1));
    // 20 * 0.5 = 10. The prediction leaves out the mark, but the cast already profits from it: 10
    // * 1.2 = 12.
    EXPECT_EQ(Predicted(weakness, enemy).Min, 10);
    EXPECT_FALSE(Fitness(weakness, enemy)) << "20 of 50 is no scratch";
    caster.DamageSystem().DealDamage(20);
    EXPECT_EQ(Fitness(weakness, enemy), 60.0f);
    caster.Heal(20);

    Forget();
    CastOn(weakness, enemy)->Apply(state);
    EXPECT_EQ(Story(), "WeaknessEvent");
    EXPECT_EQ(enemy.HP(), 50 - 12);
    auto& other = SteadyUnit(first, 2, 4);
    other.Attack(enemy);
    EXPECT_EQ(enemy.HP(), 38 - 27) << "24, and the share of the mark once more";
    EndTurn();
    // The mark must leave both units when the turn ends, or later attacks would stay stronger.
    EXPECT_THAT(caster.MultiplicativeBonusModifiers(), testing::IsEmpty());
    EXPECT_THAT(enemy.MultiplicativeBonusModifiers(), testing::IsEmpty());
}

TEST_F(StrikeAbilities, SoulTradeExchangesSharesOfHealth) {
    ISoulTradeDefinition definition;
    definition.MinPercentage = 0.25f;
    definition.Range = 2;
    auto& trade = Make<SoulTradeAbility>(definition);
    auto& friendly = SteadyUnit(first, 3, 2);
    Barrel(2, 3);
    enemy.Move(At(6, 6), MoveFlags::Normal);
    // With no enemy near, the friend in range is a target and the barrel isn't. Once an enemy
    // stands beside the caster, that enemy is the only choice.
    EXPECT_EQ(trade.ValidCastTiles(At(3, 3), board), std::vector<Link<ITargetable>>{At(3, 2)});
    enemy.Move(At(3, 4), MoveFlags::Normal);
    EXPECT_EQ(trade.ValidCastTiles(At(3, 3), board), std::vector<Link<ITargetable>>{At(3, 4)}) << "engaged";
    EXPECT_FALSE(Fitness(trade, enemy)) << "unhurt";
    EXPECT_TRUE(trade.IsWastedOn(At(3, 3), At(3, 4), board));
    caster.Abilities.push_back(objects.Make<MagicalAttackAbility>(caster));
    caster.DamageSystem().DealDamage(5);
    EXPECT_FALSE(Fitness(trade, enemy)) << "a blow does more";
    caster.DamageSystem().DealDamage(20);
    // The caster has 25 of 50 health and the enemy all of it, so the exchange brings the caster to
    // 100% and the enemy to 50%, as the cast below shows.
    EXPECT_EQ(Fitness(trade, enemy), 50.0f);
    EXPECT_FALSE(trade.IsWastedOn(At(3, 3), At(3, 4), board));
    EXPECT_FALSE(Fitness(trade, friendly));
    const auto shares = trade.AllMinDamagePredictionsOn(At(3, 3), board, {});
    EXPECT_EQ(shares.Count(), 2);
    EXPECT_EQ(shares.At(caster).Min, 3);
    EXPECT_EQ(shares.At(caster).Max, 5);

    Forget();
    CastOn(trade, enemy)->Apply(state);
    EXPECT_EQ(Story(), "SoulTradeEvent");
    EXPECT_EQ(Last<SoulTradeEvent>()->Target, &enemy);
    EXPECT_EQ(caster.HP(), 50);
    EXPECT_EQ(enemy.HP(), 25);

    // 5 of 50 is 10%, below the 50% of the enemy, so the exchange still raises the caster.
    caster.DamageSystem().DealDamage(45);
    EXPECT_FALSE(trade.IsWastedOn(At(3, 3), At(3, 4), board)) << "the caster gains, although the enemy loses nothing";
}

TEST_F(StrikeAbilities, RetributionGrowsWithWhatWasSuffered) {
    IRetributionDefinition definition;
    definition.DamagePercentage = 0.5f;
    auto& retribution = Make<Retribution>(definition);
    Barrel(3, 2);
    EXPECT_THAT(retribution.ValidCastTiles(At(3, 3), board), testing::SizeIs(1));
    EXPECT_EQ(Predicted(retribution, enemy).Max, 0);
    EXPECT_FALSE(Fitness(retribution, enemy));
    caster.DamageSystem().DealDamage(30);
    // Half of the 30 lost health is 15. At full health the damage was 0, and there was no rating.
    EXPECT_EQ(Predicted(retribution, enemy).Max, 15);
    EXPECT_EQ(Fitness(retribution, enemy), 150.0f) << "an attack would deal 8";
    // The damage is fixed when the action is built. Healing the caster before Apply therefore
    // leaves it at 15, and 50 - 15 = 35.
    const auto cast = CastOn(retribution, enemy);
    caster.Heal(30);  // has no effect any more
    Forget();
    cast->Apply(state);
    EXPECT_EQ(Story(), "RetributionEvent");
    EXPECT_EQ(enemy.HP(), 35);
}

TEST_F(StrikeAbilities, ReturnToDustDestroysTheWeak) {
    IReturnToDustDefinition definition;
    definition.DamagePercentage = 0.5f;
    definition.HPPercentage = 0.5f;
    // This name hides the player of the fixture. Two abilities are needed because each is good for
    // a single use.
    auto& first = Make<ReturnToDustAbility>(definition);
    auto& again = Make<ReturnToDustAbility>(definition);
    Barrel(3, 2);
    EXPECT_THAT(first.ValidCastTiles(At(3, 3), board), testing::SizeIs(2));
    // 25 of 50 is exactly the share in HPPercentage and not below it, so the first cast deals 20 *
    // 0.5 = 10. At 15 health the second one destroys the unit, although the prediction still says
    // 10.
    enemy.DamageSystem().DealDamage(25);
    EXPECT_FALSE(Fitness(first, enemy));
    Forget();
    CastOn(first, enemy)->Apply(state);
    EXPECT_EQ(Story(), "ReturnToDustEvent");
    EXPECT_EQ(enemy.HP(), 15) << "exactly half is strong enough";
    EXPECT_EQ(Predicted(again, enemy).Max, 10);
    CastOn(again, enemy)->Apply(state);
    EXPECT_TRUE(enemy.DamageSystem().IsDead());
}

TEST_F(StrikeAbilities, SlamHitsEverybodyAround) {
    ISlamDefinition definition;
    definition.DamageFactor = 0.5;
    definition.RangeAroundTarget = 1;
    auto& slam = Make<SlamAbility>(definition);
    EXPECT_FALSE(Fitness(slam, enemy)) << "one for one";
    const auto around = enemy.CurrentTile()->Neighbors();
    // The comparison below depends on the order: the target first, then two of its neighbours as
    // Neighbors() lists them, and the caster last. The setup needs the first two neighbours to be
    // free tiles.
    std::vector<Link<BaseUnit>> expected{enemy};
    for (const Link<ITile> tile : {around[0], around[1]})
        expected.push_back(SteadyUnit(tile == around[0] ? second : first, tile->X(), tile->Y()));
    expected.push_back(caster);
    EXPECT_EQ(slam.AllMinDamagePredictionsOn(At(3, 3), board, {}).Count(), 4);
    EXPECT_FALSE(Fitness(slam, enemy)) << "two for two";

    Forget();
    CastOn(slam, enemy)->Apply(state);
    EXPECT_EQ(Story(), "SlamEvent");
    std::vector<Link<BaseUnit>> hit;
    for (const auto& attack : Last<SlamEvent>()->Attacks) hit.push_back(attack->Defender);
    EXPECT_EQ(hit, expected);
    // The caster stands next to its target and takes 20 * 0.5 = 10 from its own slam.
    EXPECT_EQ(caster.HP(), 40);

    expected[2]->RemoveUnit();
    SteadyUnit(second, around[1]->X(), around[1]->Y());
    EXPECT_EQ(Fitness(slam, enemy), 10.0f);
    // 2 health is left, which is one soldier. With its damage set to 20 the slam still deals 10,
    // enough to kill the caster itself.
    caster.DamageSystem().DealDamage(38);
    StatsOf(caster).SetDamageMin(20);
    StatsOf(caster).SetDamageMax(20);
    EXPECT_FALSE(Fitness(slam, enemy)) << "it would die for nothing";
}

TEST_F(StrikeAbilities, SunLanceGrowsUntilItIsCast) {
    ISunLanceDefinition definition;
    definition.PercentageIncreasePerTurn = 0.1f;
    definition.TurnCap = 5;
    definition.PiercingDamageReduction = 0.5f;
    definition.AIMinDamagePercentage = 2.5f;
    auto& lance = Make<SunLanceAbility>(definition);
    const Link<ITile> place =
        TileHelpers::NeighbourInDirection(At(3, 4), TileHelpers::GetNeighbourDirection(At(3, 3), At(3, 4)));
    auto& behind = SteadyUnit(first, place->X(), place->Y());
    Forget();
    EndTurn();
    EXPECT_EQ(lance.DamageBonusPercentage(), 1) << "the battle has not begun";
    state.StartBattle();
    int marks = 0;
    // Seven turns end but the cap is 5, so the bonus stops at 1 + 5 * 0.1 = 1.5. Each event
    // carries the next count, and the undo given to it here takes one mark back.
    for (int turn = 0; turn < 7; ++turn) EndTurn();
    for (const auto& event : events)
        if (const auto grown = event.As<SunLanceEvent>()) {
            EXPECT_EQ(grown->StackSize, ++marks);
            grown->UndoAction = [&] { --marks; };
        }
    EXPECT_EQ(marks, 5);
    EXPECT_EQ(lance.DamageBonusPercentage(), 1.5f);

    const auto cast = CastOn(lance, enemy);
    // 30 on the enemy and 15 on the unit behind it make 45, below the 50 asked for.
    EXPECT_FALSE(lance.ComputeFitness(*cast, At(3, 3), state)) << "45 are less than 2.5 attacks of 20";
    // Without a chosen tile the prediction stays empty. With one, the unit behind gets 20 * 1.5 *
    // 0.5 = 15.
    EXPECT_TRUE(lance.AllMinDamagePredictionsOn(At(3, 3), board, {}).IsEmpty());
    EXPECT_EQ(lance.AllMinDamagePredictionsOn(At(3, 3), board, At(3, 4)).At(behind).Max, 15);
    Forget();
    cast->Apply(state);
    EXPECT_EQ(Story(), "MultiTargetsAttackEvent");
    EXPECT_EQ(enemy.HP(), 20);
    EXPECT_EQ(behind.HP(), 35) << "friend or foe";
    // The sequence of the cast holds an action that runs the undo of all five marks. It is called
    // by hand here, while the local counter it changes still exists.
    Last<MultiTargetsAttackEvent>()->SequenceEvent->Last<GenericEvent>()->Action();
    EXPECT_EQ(marks, 0);
    Forget();
    EndTurn();
    EXPECT_FALSE(Last<SunLanceEvent>());
    EXPECT_ANY_THROW(lance.TargetsFrom(At(0, 0), board));
}

TEST_F(StrikeAbilities, SunLanceRestsWithItsUnit) {
    ISunLanceDefinition definition;
    definition.TurnCap = 5;
    Make<SunLanceAbility>(definition);
    state.StartBattle();
    EndTurn();
    // This shows first that the end of a turn does bring the event, so that its absence after the
    // removal means something.
    ASSERT_TRUE(Last<SunLanceEvent>());
    caster.RemoveUnit();
    Forget();
    EndTurn();
    EXPECT_FALSE(Last<SunLanceEvent>()) << "nobody is left to show it on";
}

TEST_F(StrikeAbilities, SunLanceStopsChargingOnceItIsCast) {
    ISunLanceDefinition definition;
    definition.TurnCap = 5;
    auto& lance = Make<SunLanceAbility>(definition);
    state.StartBattle();
    EndTurn();
    ASSERT_TRUE(Last<SunLanceEvent>());
    CastOn(lance, enemy)->Apply(state);
    Forget();
    // One mark before the cast and three more turns stay below the cap of 5, so the cap can't be
    // the reason why no event comes.
    for (int turn = 0; turn < 3; ++turn) EndTurn();
    EXPECT_FALSE(Last<SunLanceEvent>());
}

}  // namespace
}  // namespace BattleLogic
