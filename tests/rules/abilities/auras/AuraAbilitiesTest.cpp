#include "rules/abilities/auras/DivinePresenceAbility.h"
#include "rules/abilities/auras/HealingPresence.h"
#include "rules/abilities/auras/SandStormAbility.h"
#include "rules/abilities/auras/TaintingPresenceAbility.h"
#include "rules/abilities/auras/TileAuraAbility.h"
#include "rules/definitions/IMetaGameUnitContext.h"
#include "rules/events/AttackEvents.h"
#include "rules/events/EffectEvents.h"
#include "rules/events/PassiveAuraEvent.h"
#include "rules/events/SequenceEvent.h"
#include "rules/events/TurnEvents.h"
#include "rules/logic/board/TerrainEffects.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

Ptr<const ISandStormDefinition> StormTo(float share) {
    auto definition = Make<ISandStormDefinition>();
    definition->DamageReductionPercentage = share;
    return definition;
}

class SandStorm : public testing::Test, public SmallBattle {
protected:
    SandStormAbility& Start() {
        auto& storm = objects.Make<SandStormAbility>(owner, StormTo(0.5f), state);
        state.StartBattle();
        return storm;
    }
    int CoveredTiles() const {
        int covered = 0;
        for (const Link<ITile> tile : board.Tiles()) covered += static_cast<int>(tile->TerrainEffects(board).size());
        return covered;
    }
    SimpleRanged& owner = SteadyUnit(first, 3, 3);
};

TEST_F(SandStorm, FollowsItsSideAndEndsWithItsUnit) {
    auto& near = SteadyUnit(first, 3, 4);
    auto& far = SteadyUnit(first, 0, 0);
    SteadyUnit(second, 3, 2);
    Forget();
    Start();
    EXPECT_EQ(Story(), "PassiveAuraEvent PassiveAuraEvent") << "the ally and the unit itself, not the enemy";
    EXPECT_EQ(CoveredTiles(), 7);
    std::string story;
    for (const auto& event : events) {
        const auto aura = event.As<PassiveAuraEvent>();
        aura->EndAction = [&, target = aura->Target] { story += target == &near ? "near " : "owner "; };
    }

    near.Move(At(3, 6), MoveFlags::Normal);
    EXPECT_EQ(story, "near ");
    Forget();
    far.Move(At(3, 4), MoveFlags::Normal);
    EXPECT_EQ(Story(), "UnitMovedEvent PassiveAuraEvent");
    auto& joined = SteadyUnit(first, 4, 4);
    Forget();
    owner.Move(At(4, 3), MoveFlags::Normal);
    EXPECT_EQ(Last<PassiveAuraEvent>()->Target, &joined) << "covered with the first move after it came";
    EXPECT_EQ(CoveredTiles(), 7);
    EXPECT_THAT(At(2, 3).TerrainEffects(board), testing::IsEmpty());

    owner.RemoveUnit();
    EXPECT_EQ(story, "near owner ");
    EXPECT_TRUE(Last<PassiveAuraEvent>()->HasEnded);
    EXPECT_EQ(CoveredTiles(), 0);
    joined.Move(At(5, 5), MoveFlags::Normal);
    EXPECT_EQ(CoveredTiles(), 0);
}

struct Trap {
    BaseUnit& victim;
    void Spring() { victim.RemoveUnit(); }
};

TEST_F(SandStorm, StaysAwayWhenAMoveHasEndedItsUnit) {
    auto& ally = SteadyUnit(first, 3, 4);
    Trap trap{owner};
    ally.OnAfterMoveEventHandler.AddAction(&trap, &Trap::Spring);
    Start();
    ally.Move(At(3, 5), MoveFlags::Normal);
    EXPECT_EQ(CoveredTiles(), 0);
}

TEST_F(SandStorm, NeverStartsForAUnitThatIsNotThere) {
    owner.RemoveUnit();
    Start();
    EXPECT_EQ(CoveredTiles(), 0);
}

TEST_F(SandStorm, WeakensShotsButNoBlows) {
    auto& ally = SteadyUnit(first, 3, 4);
    auto& beside = SteadyUnit(second, 3, 5);
    auto& archer = SteadyUnit(second, 3, 6, 3);
    const int blow = beside.DamagePrediction(ally).Max;
    const int shot = archer.DamagePrediction(ally).Max;
    const int shotAtEnemy = archer.DamagePrediction(beside).Max;
    auto& storm = Start();
    EXPECT_EQ(beside.DamagePrediction(ally).Max, blow);
    EXPECT_EQ(archer.DamagePrediction(ally).Max, shot / 2);
    EXPECT_EQ(archer.DamagePrediction(beside).Max, shotAtEnemy);
    const auto aura = Last<PassiveAuraEvent>();
    EXPECT_FALSE(aura->AttackerChecker(beside, ally));
    EXPECT_TRUE(aura->AttackerChecker(archer, ally));
    EXPECT_EQ(storm.GetLocalizedDescription(), "SandStorm_description");
}

class Auras : public testing::Test, public SmallBattle {
protected:
    /// Places a unit on the board that was made before its ability.
    SimpleRanged& Placed(SimpleRanged& unit, int x, int y) {
        unit.AddToBoard(At(x, y), board);
        return unit;
    }
    SimpleRanged& NotYetPlaced(BaseDizaPlayer& side) {
        auto& unit = SteadyUnit(side, 0, 0);
        unit.RemoveFromBoard(board);
        return unit;
    }
    void NextSide() {
        EndTurn();
        if (&state.CurrentPlayer() == &state.EnvironmentPlayer()) EndTurn();
    }
    void Hurt(BaseUnit& unit, int damage) { unit.DamageSystem().DealDamage(damage); }
};

TEST_F(Auras, DivinePresenceShieldsTilesAndMarksThoseWithinReach) {
    auto& owner = SteadyUnit(first, 3, 3);
    auto& high = SteadyUnit(first, 3, 4);
    Ground(3, 4).Height = 2;
    auto& near = SteadyUnit(first, 3, 2);
    auto definition = Make<IDivinePresenceDefinition>();
    definition->DamageReductionPercentage = 0.75f;
    const auto& presence = objects.Make<DivinePresenceAbility>(owner, definition, state);
    Forget();
    state.StartBattle();
    ASSERT_THAT(events, testing::SizeIs(2));
    EXPECT_EQ(events[0].As<PassiveAuraEvent>()->Target, &near);
    EXPECT_EQ(events[1].As<PassiveAuraEvent>()->Target, &owner);
    EXPECT_THAT(high.CurrentTile()->TerrainEffects(board), testing::SizeIs(1)) << "shielded, though not marked";
    EXPECT_FALSE(events[0].As<PassiveAuraEvent>()->AttackerChecker(high, near)) << "it is no undead";
    EXPECT_EQ(presence.GetLocalizedDescription(), "DivinePresence_description");
}

TEST_F(Auras, MagicDoesLessNextToAMagicalAura) {
    auto& owner = SteadyUnit(first, 3, 3);
    auto& ally = SteadyUnit(first, 3, 4);
    auto& enemy = SteadyUnit(second, 3, 5);
    const auto damage = [&](BaseUnit& on, DamageType type) {
        return (&on == &enemy ? owner : enemy).DamagePrediction(on, {.DamageType = type}).Max;
    };
    objects.Make<MagicalAuraAbility>(owner, board, 0.25);
    EXPECT_EQ(damage(ally, DamageType::Magical), 15);
    EXPECT_EQ(damage(ally, DamageType::Physical), 20);
    EXPECT_EQ(damage(owner, DamageType::Magical), 20) << "its own tile is not covered";
    enemy.Move(At(2, 3), MoveFlags::Normal);
    EXPECT_EQ(damage(enemy, DamageType::Magical), 20);

    owner.Move(At(6, 6), MoveFlags::Normal);
    EXPECT_EQ(damage(ally, DamageType::Magical), 20) << "the aura has gone with its unit";
    owner.Move(At(4, 4), MoveFlags::Normal);
    EXPECT_EQ(damage(ally, DamageType::Magical), 15);
    owner.RemoveUnit();
    EXPECT_EQ(damage(ally, DamageType::Magical), 20);
}

TEST_F(Auras, NobodyWalksPastAZoneOfControl) {
    auto& guard = SteadyUnit(first, 3, 3);
    auto& runner = SteadyUnit(second, 3, 5, 1, 3);
    const size_t free = runner.ReachableTiles(board).size();
    Ground(2, 3).Movable = false;
    objects.Make<ZoneOfControl>(guard, board);
    EXPECT_THAT(At(2, 3).TerrainEffects(board), testing::IsEmpty());
    EXPECT_LT(runner.ReachableTiles(board).size(), free);
    EXPECT_TRUE(AffectedTile(At(3, 4), board)->Hinders(runner));
    EXPECT_FALSE(AffectedTile(At(3, 4), board)->Hinders(guard));
}

TEST_F(Auras, HealingPresenceHelpsTheWeakestNeighbour) {
    auto& owner = NotYetPlaced(first);
    objects.Make<HealingPresence>(owner, state, 0.2);
    auto& half = SteadyUnit(first, 3, 4);
    auto& weak = SteadyUnit(first, 3, 2);
    auto& equallyWeak = SteadyUnit(first, 2, 3);
    auto& enemy = SteadyUnit(second, 4, 3);
    Hurt(half, 25);
    Hurt(weak, 30);
    Hurt(equallyWeak, 30);
    Hurt(enemy, 40);
    NextSide();
    EXPECT_EQ(weak.HP() + equallyWeak.HP(), 40) << "not on the board yet";
    Placed(owner, 3, 3);
    NextSide();
    EXPECT_EQ(weak.HP() + equallyWeak.HP(), 40) << "nothing when its own side begins";
    NextSide();
    EXPECT_EQ(half.HP(), 25);
    EXPECT_EQ(enemy.HP(), 10);
    EXPECT_EQ(equallyWeak.HP(), 30) << "the first one in the order of neighbours";
    EXPECT_EQ(weak.HP(), 20);
    const auto heal = Last<TurnChangedEvent>()->Events->First<HealEffectEvent>();
    EXPECT_EQ(heal->Hitpoints, 10);
    EXPECT_EQ(heal->Soldiers, 1);
    owner.RemoveFromBoard(board);
    NextSide();
    NextSide();
    EXPECT_EQ(weak.HP() + equallyWeak.HP(), 50);
}

struct RaidBoss final : IUnitDefinition {
    Ptr<const IUnitStats> BattleDefinition() const override { return {}; }
    Ptr<const IUnitViewDefinition> ViewDefinition() const override { return {}; }
    Ptr<const IMetaGameUnitContext> MetaGameUnitContext() const override {
        auto context = Make<IMetaGameUnitContext>();
        context->IsRaidBoss = true;
        return context;
    }
    int X() const override { return 0; }
    int Y() const override { return 0; }
};

TEST_F(Auras, TaintingPresenceHurtsTheWeakestEnemyBesideIt) {
    auto& owner = NotYetPlaced(first);
    objects.Make<TaintingPresenceAbility>(owner, state, 0.13);
    Placed(owner, 3, 3);
    auto& boss = SteadyUnit(second, 3, 4);
    boss.SetUnitDefinition(Make<RaidBoss>());
    Hurt(boss, 49);
    auto& ally = EnvironmentUnit::Create(objects, first, state.EnvironmentPlayer(), At(2, 3), board, 0, 1, 0, 1,
                                         UnitClass::Environment, dispatcher);
    auto& strong = SteadyUnit(second, 3, 2);
    auto& weak = SteadyUnit(second, 4, 3);
    Hurt(weak, 10);
    EndTurn();
    EXPECT_EQ(weak.HP(), 40) << "not in the environment's turn";
    EndTurn();
    EXPECT_EQ(weak.HP(), 34);
    EXPECT_EQ(strong.HP(), 50);
    EXPECT_EQ(boss.HP(), 1);
    EXPECT_EQ(ally.HP(), 1);
    NextSide();
    EXPECT_EQ(weak.HP(), 34) << "nor in that of its own side";
    Hurt(weak, 31);
    NextSide();
    EXPECT_FALSE(weak.ExistsOnBoard());
    const auto hit = Last<TurnChangedEvent>()->Events->First<DamageReceivedEvent>();
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->Damage, 3) << "no more than it had left";
}

TEST_F(Auras, APresenceThatFellInTheSameTurnChangeDoesNothing) {
    auto& owner = NotYetPlaced(first);
    Trap trap{owner};
    state.OnTurnWillChangeEventHandler.AddAction(&trap, &Trap::Spring);
    objects.Make<TaintingPresenceAbility>(owner, state, 0.5);
    objects.Make<HealingPresence>(owner, state, 0.5);
    Placed(owner, 3, 3);
    auto& enemy = SteadyUnit(second, 3, 4);
    auto& ally = SteadyUnit(first, 3, 2);
    Hurt(ally, 10);
    NextSide();
    EXPECT_EQ(enemy.HP(), 50);
    EXPECT_EQ(ally.HP(), 40);
}

}  // namespace
}  // namespace BattleLogic
