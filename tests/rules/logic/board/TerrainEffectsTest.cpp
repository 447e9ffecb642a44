/*
 * Checks the effects that lie on tiles: fire and healing at the start of turns, effects that
 * hinder units, auras that reduce damage, and items that are picked up. Tests place units and
 * effects, then end turns or ask an effect directly for its damage part. Results are read from hit
 * points and from the recorded events, so Forget is called where older events would get in the
 * way.
 */
#include "rules/logic/board/TerrainEffects.h"
#include "rules/abilities/auras/DivinePresenceAbility.h"
#include "rules/abilities/auras/SandStormAbility.h"
#include "rules/definitions/AbilityDefinitions.h"
#include "rules/events/AttackEvents.h"
#include "rules/events/EffectEvents.h"
#include "rules/events/TurnEvents.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/units/UnitStatsSimple.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

class Effects : public testing::Test, public SmallBattle {
protected:
    /// Adds a fire that burns for a share of 40 damage.
    FireEffect& Fire(int x, int y, double share) {
        // Lowest and highest damage are equal, so a fire's damage follows from its share alone:
        // 0.1 gives 4.
        auto stats = Make<Stats>();
        stats->SetDamageMin(40);
        stats->SetDamageMax(40);
        stats->SetAttack(10);
        stats->SetBonusesMultiplier(1);
        auto& fire = objects.Make<FireEffect>(At(x, y), state, Make<DamageSystem>(stats, 1, state.RNG), first, share);
        At(x, y).AddTerrainEffect(board, fire);
        return fire;
    }
};

TEST_F(Effects, FireBurnsWhoeverStandsInItWhenItsTurnBegins) {
    auto& a = Unit(first, 0, 0);
    auto& b = Unit(second, 0, 6);
    // With 1000 hit points the barrel outlives all its burns.
    auto& barrel = EnvironmentUnit::Create(objects, {}, state.EnvironmentPlayer(), At(3, 3), board, 0, 1000, 0, 1,
                                           UnitClass::Environment, dispatcher);
    Fire(0, 0, 0.1);
    Fire(0, 6, 0.1);
    Fire(3, 3, 0.1);
    std::string story;
    for (int turn = 0; turn < 9; ++turn) {
        const int hpA = a.HP(), hpB = b.HP(), hpBarrel = barrel.HP();
        // Older events are dropped first, so the event read below belongs to this turn.
        Forget();
        EndTurn();
        story += a.HP() < hpA ? "A" : "";
        story += b.HP() < hpB ? "B" : "";
        story += barrel.HP() < hpBarrel ? "e" : "";
        EXPECT_TRUE(a.HP() == hpA || a.HP() == hpA - 4);
        story += Last<TurnChangedEvent>()->Events->First<FireEffectDeactivatedEvent>() ? "out " : " ";
    }
    // The order of turns is: environment, B, environment, A, environment, B, environment, A, environment.
    EXPECT_EQ(story, "e B e A e B e A out ");
    EXPECT_THAT(At(0, 0).TerrainEffects(board), testing::IsEmpty());
}

TEST_F(Effects, TwoFiresGiveOneBlow) {
    auto& a = Unit(first, 0, 0);
    Unit(second, 0, 6);
    Fire(0, 0, 0.1);
    Fire(0, 0, 0.2);
    EndTurn();
    // The second call begins the turn of first, in which a burns.
    EndTurn();
    const auto hits = Last<TurnChangedEvent>()->Events->All<DamageReceivedEvent>();
    ASSERT_THAT(hits, testing::SizeIs(1));
    // The shares of 0.1 and 0.2 are 4 and 8 of 40 damage, and they arrive as one event.
    EXPECT_EQ(hits[0]->Damage, 4 + 8);
    EXPECT_EQ(hits[0]->Type, DamageReceivedEventType::RainOfFire);
    EXPECT_EQ(a.HP(), 50 - 12);
}

TEST_F(Effects, FireIsPredictedByItsShare) {
    auto& a = Unit(first, 0, 0);
    const DetRNG before = state.RNG;
    const DamagePrediction prediction = Fire(0, 0, 0.1625).DamagePrediction(a);
    EXPECT_EQ(prediction.Min, 6);  // half of 13, rounded to the even number
    EXPECT_EQ(prediction.Max, 6);
    // A prediction must not draw random numbers, or merely asking for it would change the course
    // of the battle.
    EXPECT_EQ(state.RNG, before);
}

TEST_F(Effects, VillagesHealTheSideWhoseTurnBegins) {
    auto& a = Unit(first, 0, 0);
    auto& b = Unit(second, 0, 6);
    // Making the effect is enough to have it work on its tile, so there is no call of
    // AddTerrainEffect. It can't be made without a tile.
    objects.Make<HealEffect>(At(0, 0), state, 0.2);
    objects.Make<HealEffect>(At(0, 6), state, 0.2);
    EXPECT_THROW(objects.Make<HealEffect>(nullptr, state, 0.2), DizaGameModelException);
    a.DamageSystem().DealDamage(25);
    b.DamageSystem().DealDamage(5);
    EndTurn();
    EXPECT_EQ(a.HP(), 25);
    // A fifth of the full 50 hit points is 10, but b lacks only 5 and healing stops at the
    // maximum.
    EXPECT_EQ(b.HP(), 50);
    EndTurn();
    // The share is taken of the full 50, not of the 25 that are left, so a gets 10.
    EXPECT_EQ(a.HP(), 35);
    const auto healed = Last<TurnChangedEvent>()->Events->First<HealEffectEvent>();
    EXPECT_EQ(healed->Unit, &a);
    EXPECT_EQ(healed->Hitpoints, 10);
    EXPECT_EQ(healed->Soldiers, 1);
}

TEST_F(Effects, EachOfSeveralEffectsChangesTheTile) {
    auto& a = Unit(first, 0, 0);
    auto& b = Unit(second, 0, 6);
    for (MovableUnit* caster : {&a, &b})
        At(3, 3).AddTerrainEffect(board, objects.Make<BattleFieldControlEffect>(*caster));
    // The effects have to be applied on top of each other. Each one hinders only the enemies of
    // its caster, so if the last replaced the first, b would walk freely.
    const AffectedTile tile(At(3, 3), board);
    EXPECT_TRUE(tile->Hinders(a)) << "by the last effect";
    EXPECT_TRUE(tile->Hinders(b)) << "by the first effect";
}

TEST_F(Effects, AurasProtectTheirSide) {
    auto& guarded = Unit(first, 0, 0);
    auto& far = Unit(second, 0, 3);
    auto& near = Unit(second, 0, 1);
    // Asks an effect what it does to 10 damage aimed at the guarded unit's tile.
    const auto part = [&](const TerrainEffect& effect, Link<BaseUnit> attacker,
                          DamageType type = DamageType::Physical) {
        return effect.GetDamagePart(board, *guarded.CurrentTile(), 10, type, attacker);
    };

    const MagicalAuraEffect magic(guarded, 0.3);
    EXPECT_EQ(part(magic, far, DamageType::Magical),
              DamagePart::Share(DamagePartType::MagicalAura, -0.3f, DamagePartApplyType::AdditivePercentage));
    EXPECT_EQ(part(magic, far), DamagePart::None);
    // This aura belongs to the other side, so it doesn't protect the guarded unit.
    EXPECT_EQ(part(MagicalAuraEffect(far, 0.3), near, DamageType::Magical), DamagePart::None);
    // Nobody stands on (5, 5), so there is nothing to protect.
    EXPECT_EQ(magic.GetDamagePart(board, At(5, 5), 10, DamageType::Magical, far), DamagePart::None);

    const auto sand = Make<ISandStormDefinition>();
    sand->DamageReductionPercentage = 0.5f;
    const SandStormEffect storm(sand, guarded);
    EXPECT_EQ(part(storm, far),
              DamagePart::Share(DamagePartType::SandStorm, 0.5f, DamagePartApplyType::PostMultiplicative));
    // The storm helps only against attackers from a distance: far is 3 tiles away, near is
    // adjacent. Damage without an attacker isn't reduced either.
    EXPECT_EQ(part(storm, near), DamagePart::None);
    EXPECT_EQ(part(storm, {}), DamagePart::None);

    const auto presence = Make<IDivinePresenceDefinition>();
    presence->DamageReductionPercentage = 0.7f;
    const DivinePresenceEffect divine(presence, guarded);
    EXPECT_EQ(part(divine, far), DamagePart::None);
    auto& ghoul = EnvironmentUnit::Create(objects, second, state.EnvironmentPlayer(), At(0, 2), board, 1, 1, 1, 1,
                                          UnitClass::Environment, {},
                                          Make<UnitStatsSimple>(UnitStatsSimple::Values{.Tags = {"Orc", "Undead"}}));
    // The value from the definition is used as the factor itself, so 0.7 leaves 70 of 100 damage.
    // Whether it applies depends on the attacker: far got no part, the ghoul with its tags does.
    EXPECT_EQ(part(divine, ghoul),
              DamagePart::Share(DamagePartType::DivinePresence, 0.7f, DamagePartApplyType::PostMultiplicative));
}

TEST_F(Effects, ItemsAreCollectedByUnitsThatComeToThem) {
    auto& unit = Unit(first, 0, 0);
    auto& summoner = Unit(first, 6, 6);
    const auto put = [&](int y) { At(0, y).SetItem(objects.Make<TileItem>("gold", dispatcher)); };

    put(1);
    Forget();
    unit.Move(At(0, 1), MoveFlags::Normal);
    EXPECT_EQ(Story(), "UnitMovedEvent CollectItemEvent");
    EXPECT_FALSE(At(0, 1).Item());

    // Items that a summoned unit finds go to its summoner while this one is on the board.
    put(2);
    // The summoner leaves before Forget, so its removal is not part of the story. With it gone,
    // the item stays on the tile.
    summoner.RemoveUnit();
    unit.SetSpawner(summoner);
    Forget();
    unit.Move(At(0, 2), MoveFlags::Normal);
    EXPECT_EQ(Story(), "UnitMovedEvent");
    EXPECT_TRUE(At(0, 2).Item());
}

}  // namespace
}  // namespace BattleLogic
