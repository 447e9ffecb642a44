#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/LightningAttackAbility.h"
#include "rules/abilities/attacks/PiercingAttackAbility.h"
#include "rules/abilities/attacks/PiercingShotAbility.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/events/AreaEvents.h"
#include "rules/events/TurnEvents.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/actions/AttackActions.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class AttackAbilities : public testing::Test, public SmallBattle {
protected:
    static std::vector<Link<BaseUnit>> Targets(IActiveAbility& ability, ITile& from, Board& board) {
        std::vector<Link<BaseUnit>> units;
        for (const Link<ITargetable> target : ability.ValidCastTiles(from, board))
            units.push_back(target.As<BaseUnit>());
        return units;
    }
    SimpleRanged& EnvironmentAt(int x, int y) {
        return EnvironmentUnit::Create(objects, second, state.EnvironmentPlayer(), At(x, y), board, 0, 1, 0, 1,
                                       UnitClass::Environment);
    }
};

TEST_F(AttackAbilities, OfferTheEnemiesInReach) {
    auto& archer = SteadyUnit(first, 3, 3, 2);
    auto& ability = objects.Make<AttackAbility>(archer);
    auto& far = Unit(second, 3, 5);
    Unit(first, 3, 4);
    Unit(second, 3, 6);
    EXPECT_THAT(Targets(ability, At(3, 3), board), ElementsAre(&far));
    const auto casts = CastsFrom(ability, At(3, 3));
    ASSERT_THAT(casts, SizeIs(1));
    EXPECT_EQ(casts[0].As<AttackAction>()->Target, &far);
    EXPECT_THAT(ability.InvalidCastsFrom(At(3, 3), board), IsEmpty());

    auto& barrel = EnvironmentAt(2, 3);
    EXPECT_THAT(Targets(ability, At(3, 3), board), ElementsAre(&barrel, &far));
    EXPECT_THAT(ability.InvalidCastsFrom(At(3, 3), board), IsEmpty());  // barrels don't hold anybody in melee

    auto& near = Unit(second, 3, 2);
    EXPECT_THAT(Targets(ability, At(3, 3), board), ElementsAre(&barrel, &near));
    const auto refused = ability.InvalidCastsFrom(At(3, 3), board);
    ASSERT_THAT(refused, SizeIs(1));
    EXPECT_EQ(refused[0].Target, far.CurrentTile());
    EXPECT_EQ(refused[0].Reason, InvalidActionType::RangeInMelee);
}

TEST_F(AttackAbilities, InMeleeKeepOnlyShootersFromOthers) {
    auto& tower = objects.Make<TowerTile>(At(3, 3), At(3, 2));
    board.Positions().Set(3, 3, tower);
    auto& guard = Unit(first, 3, 3);
    Unit(second, 3, 2);
    Unit(second, 3, 4);  // on a closed side
    EXPECT_THAT(objects.Make<AttackAbility>(guard).InvalidCastsFrom(tower, board), IsEmpty());
}

TEST_F(AttackAbilities, PreviewByTheirKind) {
    auto& unit = SteadyUnit(first, 3, 3);
    auto& enemy = Unit(second, 3, 4);
    StatsOf(enemy).SetResist(8);
    const auto preview = [&](IActiveAbility& ability) {
        const auto predictions = ability.AllMinDamagePredictionsOn(At(3, 3), board, At(3, 4));
        return predictions.Count() == 1 ? predictions.Find(enemy)->Max : -1;
    };
    auto& plain = objects.Make<AttackAbility>(unit);
    plain.DamageType = DamageType::Magical;  // only used for the attack
    EXPECT_EQ(preview(plain), 20);
    EXPECT_EQ(preview(objects.Make<MagicalAttackAbility>(unit)), 25);
    EXPECT_EQ(preview(objects.Make<LightningAttackAbility>(unit, 0, false, DamageType::Magical)), 25);
    plain.BuildActionTo(At(3, 3), {At(3, 4)}, board)->Apply(state);
    EXPECT_EQ(Last<UnitAttackedEvent>()->Damage, 25);
}

TEST_F(AttackAbilities, TellWhoWantsToKnowAfterEachAttack) {
    auto& unit = SteadyUnit(first, 3, 3);
    auto& enemy = Unit(second, 3, 4);
    auto& ability = objects.Make<AttackAbility>(unit);
    int told = 0;
    const auto before = ability.BuildActionTo(At(3, 3), {At(3, 4)}, board);
    const Subscription listening = ability.OnAfterAttack.Listen(
        [&](DizaBattleState&, ITile& from, ITile& to) { told += &from == &At(3, 3) && &to == enemy.CurrentTile(); });
    const auto after = ability.BuildActionTo(At(3, 3), {At(3, 4)}, board);
    before->Apply(state);
    EXPECT_EQ(told, 0);
    after->Apply(state);
    EXPECT_EQ(told, 1);
}

TEST_F(AttackAbilities, CoverMoreFromATower) {
    auto& tower = objects.Make<TowerTile>(At(3, 3), At(3, 2));
    board.Positions().Set(3, 3, tower);
    auto& guard = Unit(first, 3, 3);
    EXPECT_THAT(objects.Make<AttackAbility>(guard).ZoneOfTerror(tower, board), ElementsAre(&At(3, 2)));
    guard.RemoveUnit();
    auto& archer = Unit(first, 3, 3, 2);
    EXPECT_THAT(objects.Make<AttackAbility>(archer).ZoneOfTerror(tower, board), SizeIs(36));  // within three steps
    EXPECT_THAT(objects.Make<AttackAbility>(archer).ZoneOfTerror(At(3, 4), board), SizeIs(18));
}

/// The attacker deals 20 damage, and 10 with its lightning.
class Lightnings : public AttackAbilities {
protected:
    Lightnings() {
        StatsOf(attacker).SetLightningHitBonusDamageMin(10);
        StatsOf(attacker).SetLightningHitBonusDamageMax(10);
        StatsOf(attacker).SetLightningJumpChance(1);
    }
    void Attack(double ignitionChance) {
        auto& ability = objects.Make<LightningAttackAbility>(attacker, ignitionChance, false, DamageType::Physical);
        Forget();
        ability.BuildActionTo(At(3, 0), {At(3, 1)}, board)->Apply(state);
    }

    SimpleRanged& attacker = SteadyUnit(first, 3, 0);
    SimpleRanged& target = Unit(second, 3, 1);
};

TEST_F(Lightnings, JumpInWaves) {
    auto& left = Unit(second, 2, 2);
    auto& next = Unit(second, 3, 2);
    auto& last = Unit(second, 3, 3);
    auto& apart = Unit(second, 3, 5);
    auto& own = Unit(first, 4, 2);
    Attack(1);
    EXPECT_EQ(Story(), "ChainLightingEvent");
    const auto chain = Last<ChainLightingEvent>();
    EXPECT_EQ(chain->Attacker, &attacker);
    ASSERT_THAT(chain->Events, SizeIs(3));
    EXPECT_THAT(chain->Events[0], SizeIs(1));
    EXPECT_THAT(chain->Events[1], SizeIs(2));
    EXPECT_THAT(chain->Events[2], SizeIs(1));
    const auto hit = chain->Events[0][0].As<UnitAttackedEvent>();
    EXPECT_EQ(hit->Type, DamageType::Magical);
    EXPECT_TRUE(hit->IsLightning());
    EXPECT_EQ(target.HP(), 20);
    EXPECT_EQ(left.HP(), 40);  // only the lightning has hit it
    EXPECT_EQ(next.HP(), 40);
    EXPECT_EQ(last.HP(), 40);
    EXPECT_EQ(apart.HP(), 50);
    EXPECT_EQ(own.HP(), 50);
}

TEST_F(Lightnings, MayStayAway) {
    Unit(second, 3, 2);
    Attack(0);
    EXPECT_EQ(Story(), "UnitAttackedEvent");
    EXPECT_EQ(Last<UnitAttackedEvent>()->Type, DamageType::Physical);
    EXPECT_FALSE(Last<UnitAttackedEvent>()->IsLightning());
    EXPECT_EQ(target.HP(), 30);
}

TEST(Lightning, LooksAtEachEnemyOnceByChance) {
    /// Returns how many random numbers an attack draws with units next to its target. The lightning never jumps.
    const auto draws = [](int enemies, int friends) {
        SmallBattle battle;
        auto& attacker = battle.SteadyUnit(battle.first, 3, 0);
        auto& target = battle.Unit(battle.second, 3, 1);
        const std::pair<int, int> places[] = {{3, 2}, {2, 2}, {4, 2}};
        for (int i = 0; i < enemies + friends; ++i)
            battle.Unit(i < enemies ? battle.second : battle.first, places[i].first, places[i].second);
        auto& ability = battle.objects.Make<LightningAttackAbility>(attacker, 1, false, DamageType::Physical);
        DetRNG expected = battle.state.RNG;
        ability.BuildActionTo(battle.At(3, 0), {target.CurrentTile()}, battle.board)->Apply(battle.state);
        int count = 0;
        for (; expected != battle.state.RNG && count < 100; ++count) expected.Next();
        return count;
    };
    const int alone = draws(0, 0);
    EXPECT_LT(alone, 100);
    EXPECT_EQ(draws(0, 2), alone);
    EXPECT_EQ(draws(2, 1), alone + 2);
}

TEST_F(Lightnings, AnErrorInAWaveLeavesNoBatchOpen) {
    auto& broken = Unit(second, 3, 2);
    StatsOf(broken).SetResist(0);
    EXPECT_THROW(Attack(1), DizaGameModelException);
    EXPECT_EQ(dispatcher.OpenBatches(), 0);
    Forget();
    dispatcher.Emit<CheckGameEndEvent>();
    EXPECT_EQ(Story(), "CheckGameEndEvent");
}

TEST_F(Lightnings, AreNamedLikeOrdinaryAttacks) {
    const auto title = [&](DamageType type) {
        return objects.Make<LightningAttackAbility>(attacker, 0, false, type).GetLocalizedTitle();
    };
    EXPECT_EQ(title(DamageType::Magical), "MagicalAttack_title");
    EXPECT_EQ(title(DamageType::Physical), "PhysicalAttack_title");
}

/// A unit with a range of 4 tiles. Its shots lose half of their damage with each unit that they pierce.
class PiercingShots : public AttackAbilities {
protected:
    PiercingShots() {
        definition->DamageMultiplier = 0.5f;
        ability = &objects.Make<PiercingAttackAbility>(shooter, definition, state);
    }
    void Shoot(int x, int y) {
        Forget();
        ability->BuildActionTo(At(3, 0), {At(x, y)}, board)->Apply(state);
    }

    Ptr<IPiercingPassiveAbilityDefinition> definition = Make<IPiercingPassiveAbilityDefinition>();
    SimpleRanged& shooter = SteadyUnit(first, 3, 0, 4);
    Link<PiercingAttackAbility> ability;
};

TEST_F(PiercingShots, GoThroughTheWholeLine) {
    auto& a = Unit(second, 3, 1);
    auto& own = Unit(first, 3, 2);
    auto& b = Unit(second, 3, 3);
    auto& c = Unit(second, 3, 4);
    auto& beyond = Unit(second, 3, 5);
    Shoot(3, 3);
    EXPECT_EQ(a.HP(), 30);
    EXPECT_EQ(own.HP(), 50);
    EXPECT_EQ(b.HP(), 40);
    EXPECT_EQ(c.HP(), 45);
    EXPECT_EQ(beyond.HP(), 50);
    EXPECT_EQ(Story(), "ThroughShotEvent");
    EXPECT_EQ(Last<ThroughShotEvent>()->To, c.CurrentTile());
    EXPECT_THAT(Last<ThroughShotEvent>()->SequenceEvent->All<UnitAttackedEvent>(), SizeIs(3));
    Shoot(3, 1);  // it can be used any number of times
    EXPECT_EQ(a.HP(), 10);
    EXPECT_THAT(CastsFrom(*ability, At(3, 0)), SizeIs(4));  // one for each tile of the only line with enemies
}

TEST_F(PiercingShots, ReachOthersAlone) {
    auto& beside = Unit(second, 4, 3);
    auto& behind = Unit(second, 4, 4);
    EXPECT_THAT(Targets(*ability, At(3, 0), board), ElementsAre(&beside, &behind));
    EXPECT_THAT(CastsFrom(*ability, At(3, 0)), IsEmpty());
    Shoot(4, 3);
    EXPECT_EQ(beside.HP(), 30);
    EXPECT_EQ(behind.HP(), 50);
    EXPECT_FALSE(ability->BuildActionTo(At(3, 0), {At(3, 2)}, board));  // there is no unit
    EXPECT_FALSE(ability->BuildActionTo(At(3, 0), {At(3, 0)}, board));
}

TEST_F(PiercingShots, EndAtClosedGround) {
    auto& ground = static_cast<Tile&>(At(3, 2));
    ground.Terrain().Movable = false;
    auto& a = Unit(second, 3, 1);
    auto& behind = Unit(second, 3, 3);
    Shoot(3, 1);
    EXPECT_EQ(a.HP(), 30);
    EXPECT_EQ(behind.HP(), 50);
}

TEST_F(PiercingShots, AreWorthMoreThanAnAttackOnTheirUnits) {
    auto& shot = objects.Make<PiercingShotAbility>(shooter, definition, state);
    const auto fitness = [&] {
        const auto cast = shot.BuildActionTo(At(3, 0), {At(3, 2)}, board);
        return shot.ComputeFitness(*cast.As<AbilityAction>(), At(3, 0), state);
    };
    Unit(second, 3, 2);
    EXPECT_EQ(fitness(), std::nullopt);  // it would deal 10 damage and receive 20
    Unit(second, 3, 3);
    EXPECT_EQ(fitness(), 20.0f);
}

}  // namespace
}  // namespace BattleLogic
