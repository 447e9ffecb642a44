/*
 * Checks five spells from choosing targets through prediction and rating to the cast itself: a
 * chain that heals and hurts, a blast that grows, a cleansing of the whole board, its variant with
 * another title, and a pull. The common fixture supplies the caster in the middle of the board and
 * helpers that build, rate and apply casts from its current tile. A rating without a value means
 * that the computer player should not cast. Tests that compare events call Apply(), which forgets
 * earlier ones first.
 */
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/passives/TreeHealAbility.h"
#include "rules/abilities/spells/IlluminatingCascadeAbility.h"
#include "rules/abilities/spells/Nova.h"
#include "rules/abilities/spells/PullOfTheGraveAbility.h"
#include "rules/abilities/spells/PurifyingLightAbility.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/events/AreaEvents.h"
#include "rules/events/CaptureEvents.h"
#include "rules/events/EffectEvents.h"
#include "rules/events/IlluminatingCascadeEvent.h"
#include "rules/events/UnitEvents.h"
#include "rules/logic/actions/BuffActions.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

/// The caster deals 20 damage.
class Spells : public testing::Test, public SmallBattle {
protected:
    std::vector<Ptr<TileObjectAction>> Casts(IActiveAbility& ability) {
        return CastsFrom(ability, *caster.CurrentTile());
    }
    Ptr<AbilityAction> CastAt(IActiveAbility& ability, ITile& tile) {
        // Empty when the ability can't be cast on this tile, so check before using the result.
        return ability.BuildActionTo(*caster.CurrentTile(), {tile}, board).As<AbilityAction>();
    }
    template <class A>
    std::optional<float> Rate(A& ability, ITile& tile) {
        // Dereferences the cast, so the tile must allow one.
        return ability.ComputeFitness(*CastAt(ability, tile), *caster.CurrentTile(), state);
    }
    void Apply(const Ptr<AbilityAction>& cast) {
        Forget();
        cast->Apply(state);
    }
    // A barrel belongs to the environment, but may have a side as its ally. An empty link makes it
    // nobody's.
    EnvironmentUnit& Barrel(int x, int y, Link<BaseDizaPlayer> ally) {
        return EnvironmentUnit::Create(objects, ally, state.EnvironmentPlayer(), At(x, y), board, 0, 100, 0, 1,
                                       UnitClass::Environment, dispatcher);
    }

    SimpleRanged& caster = SteadyUnit(first, 3, 3);
};

/// The target is north of the caster. From there the spell jumps to an enemy, or to a friend next to that enemy.
class Cascade : public Spells {
protected:
    // Writes the jump count into the one definition of the fixture, so make one cascade and finish
    // with it before making the next.
    IlluminatingCascadeAbility& Make(int jumps) {
        definition->JumpCount = jumps;
        return objects.Make<IlluminatingCascadeAbility>(caster, definition, state);
    }
    Ptr<IIlluminatingCascadeDefinition> definition = [] {
        // The qualifier is needed: the member Make(int) above hides the free function of the same
        // name inside this class.
        auto definition = base::Make<IIlluminatingCascadeDefinition>();
        definition->Range = 1;
        definition->HealPercentage = 0.5f;
        definition->DamagePercentage = 0.25f;
        return definition;
    }();
    SimpleRanged& target = SteadyUnit(second, 3, 4);
    SimpleRanged& enemy = SteadyUnit(second, 3, 5);
    // Declared after the target because its place is computed from the target's tile.
    SimpleRanged& friendly =
        SteadyUnit(first, target.CurrentTile()->NorthEast()->X(), target.CurrentTile()->NorthEast()->Y());
};

TEST_F(Cascade, TakesTheLongestChainThenTheFriendliest) {
    const auto chain = [&](int jumps, ITile& from) {
        std::string names;
        for (const Link<BaseUnit> unit : Make(jumps).TargetsFrom(from, board))
            names += unit == &caster ? 'c' : unit == &target ? 't' : unit == &enemy ? 'e' : 'f';
        return names;
    };
    // The chain begins with the caster even when the target's tile is chosen, and the caster uses
    // up one of the jumps.
    EXPECT_EQ(chain(1, At(3, 4)), "c");
    EXPECT_EQ(chain(2, At(3, 4)), "ct");
    // With one place left after the target, the friend is preferred to the enemy. With two, the
    // way over the enemy takes in both.
    EXPECT_EQ(chain(3, At(3, 4)), "ctf");
    EXPECT_EQ(chain(4, At(3, 4)), "ctef");
    // There are four units to reach, so more jumps add nobody and nobody is visited twice.
    EXPECT_EQ(chain(9, At(3, 4)), "ctef");
    EXPECT_EQ(chain(3, At(3, 3)), "ctf") << "the caster counts once";
    EXPECT_EQ(chain(0, At(3, 3)), "");
}

TEST_F(Cascade, HealsFriendsAndHurtsOthers) {
    auto& cascade = Make(3);
    friendly.DamageSystem().DealDamage(30);
    const auto predictions = cascade.AllMinDamagePredictionsOn(At(3, 3), board, At(3, 4));
    // Heals 0.5 * 20 = 10 and hurts 0.25 * 20 = 5. A heal is limited to the missing hit points,
    // hence 0 for the caster.
    EXPECT_EQ(predictions.At(friendly).Max, 10);
    EXPECT_TRUE(predictions.At(friendly).IsHeal);
    EXPECT_EQ(predictions.At(caster).Max, 0) << "it misses nothing";
    EXPECT_EQ(predictions.At(target).Max, 5);

    Apply(CastAt(cascade, At(3, 4)));
    EXPECT_EQ(Story(), "IlluminatingCascadeEvent");
    EXPECT_THAT(Last<IlluminatingCascadeEvent>()->Events->All<SequenceEvent>(), SizeIs(3));
    EXPECT_EQ(friendly.HP(), 30);
    EXPECT_EQ(target.HP(), 45);
    // Three jumps pass the enemy by, so it keeps all its hit points.
    EXPECT_EQ(enemy.HP(), 50);
    EXPECT_THAT(Casts(cascade), IsEmpty());
}

struct Doom {
    BaseUnit& victim;
    void Strike() {
        victim.DamageSystem().DealDamage(victim.HP());
        victim.Die();
    }
};

TEST_F(Cascade, DoesNotBringBackWhomItsOwnDamageHasKilled) {
    Doom doom{friendly};
    // The friend comes after the target in the chain, so it dies while the cast is under way. The
    // heal must look again at who is alive instead of trusting the chain chosen before.
    target.OnHitEventHandler.Add(&doom, &Doom::Strike);
    Apply(CastAt(Make(3), At(3, 4)));
    EXPECT_EQ(friendly.HP(), 0);
}

TEST_F(Cascade, IsCastWhenItBeatsTheBestAttack) {
    definition->DamagePercentage = 1;
    definition->AiStandardDamageWeight = 1.5f;
    definition->AiMinimumChainLength = 4;
    // The bar is the best attack times the weight: 20 * 1.5 = 30, which 40 beats. With a weight of
    // 2 the bar is 40, and being equal is not enough.
    EXPECT_EQ(Rate(Make(4), At(3, 4)), 21.0f) << "40 against 20";
    definition->AiStandardDamageWeight = 2;
    EXPECT_EQ(Rate(Make(4), At(3, 4)), std::nullopt);
    // A weight of 0 takes the damage bar away, leaving the chain length of 3 instead of 4 as the
    // reason to refuse.
    definition->AiStandardDamageWeight = 0;
    EXPECT_EQ(Rate(Make(3), At(3, 4)), std::nullopt) << "too short";
}

TEST_F(Spells, ANovaGrowsWithTheTurns) {
    const auto definition = Make<INovaDefinition>();
    definition->Range = 2;
    definition->TurnsForAccum = 3;
    definition->TurnDamageDelta = 0.25;
    auto& nova = objects.Make<Nova>(caster, definition, state);
    // A friend, a friendly barrel and an enemy 3 tiles away: none of them is a target for a range
    // of 2.
    SteadyUnit(first, 3, 4);
    Barrel(2, 3, first);
    auto& far = SteadyUnit(second, 3, 6);
    EXPECT_THAT(Casts(nova), IsEmpty()) << "nobody to hit";

    auto& near = SteadyUnit(second, 3, 5);
    SteadyUnit(second, 3, 1);
    Barrel(4, 3, {});
    ASSERT_THAT(Casts(nova), SizeIs(1));
    // Two enemies and a neutral barrel are in range. The barrel may be hit but doesn't make up for
    // the third enemy that the rating asks for.
    EXPECT_EQ(Rate(nova, At(3, 3)), std::nullopt) << "barrels don't count";
    SteadyUnit(second, 3, 2);
    EXPECT_TRUE(Rate(nova, At(3, 3)));

    std::vector<int> damages;
    for (int turn = 0; turn < 4; ++turn) {
        // Each turn adds 0.25 * 20 = 5 until the third: 5, 10, 15, and then it stays at 15. Turns
        // of both sides count, those of the environment are skipped.
        damages.push_back(nova.AllMinDamagePredictionsOn(At(3, 3), board, {}).At(near).Max);
        do EndTurn();
        while (&state.CurrentPlayer() == &state.EnvironmentPlayer());
    }
    EXPECT_THAT(damages, ElementsAre(5, 10, 15, 15));
    Apply(CastAt(nova, At(3, 3)));
    EXPECT_EQ(Story(), "NovaEvent");
    EXPECT_EQ(near.HP(), 35);
    EXPECT_EQ(far.HP(), 50);
}

TEST_F(Spells, PurifyingLightCleansTheWholeBoard) {
    auto& light = objects.Make<PurifyingLightAbility>(caster, Make<IPurifyingLightDefinition>(), state);
    EXPECT_THAT(Casts(light), SizeIs(1)) << "offered even where there is nothing to clean";
    EXPECT_EQ(Rate(light, At(3, 3)), std::nullopt);

    auto& enemy = SteadyUnit(second, 6, 6);
    auto& ally = SteadyUnit(first, 0, 0);
    auto& guest = SteadyUnit(second, 6, 0);
    guest.PassiveAbilities.push_back(objects.Make<RemoveAfterTurns>(state, guest, 3));
    // The same kind of visitor on the caster's own side, which the light must leave alone.
    auto& ownGuest = SteadyUnit(first, 0, 6);
    ownGuest.PassiveAbilities.push_back(objects.Make<RemoveAfterTurns>(state, ownGuest, 3));
    AddFireEffectAction(enemy, At(1, 1), state).Apply(state);
    ASSERT_THAT(At(1, 1).TerrainEffects(board), SizeIs(1)) << At(1, 1).ToString() << " doesn't tell its FireEffect";
    const auto allowRelocation = [&](BaseUnit& unit, bool can) {
        Make<AddRelocationBuffAction>(enemy, unit, can, state, 3, true)->Apply(state);
    };
    // Sets the units' own values to the opposite of what the spells below say, so it shows
    // afterwards whether a spell was taken away.
    ally.SetCanBeRelocated(true);
    enemy.SetCanBeRelocated(false);
    allowRelocation(ally, false);  // a harmful spell
    allowRelocation(enemy, true);  // a helpful spell
    // The burning tile comes first, then the units. The light takes harmful spells from friends
    // and helpful ones from enemies, and removes the enemy's temporary unit.
    EXPECT_EQ(light.TargetsFrom(At(3, 3), board), (Tiles{At(1, 1), At(0, 0), At(6, 6), At(6, 0)}));
    EXPECT_EQ(Rate(light, At(3, 3)), 100.0f);

    Apply(CastAt(light, At(3, 3)));
    EXPECT_EQ(Story(), "PurifyingLightEvent");
    EXPECT_THAT(Last<PurifyingLightEvent>()->AffectedTiles, SizeIs(4));
    EXPECT_THAT(At(1, 1).TerrainEffects(board), IsEmpty());
    EXPECT_TRUE(ally.CanBeRelocated());
    EXPECT_FALSE(enemy.CanBeRelocated());
    EXPECT_FALSE(guest.ExistsOnBoard());
    EXPECT_TRUE(ownGuest.ExistsOnBoard());
    // A second look finds nothing left to clean, so the effects are really gone and not just told.
    EXPECT_THAT(light.TargetsFrom(At(3, 3), board), IsEmpty());

    const auto& silence = objects.Make<GraveSilenceAbility>(caster, Make<IPurifyingLightDefinition>(), state);
    EXPECT_EQ(silence.GetLocalizedTitle(), "GraveSilence_title");
}

class Pull : public Spells {
protected:
    // The ability keeps using this object: a test that changes it later changes how the next cast
    // behaves.
    Ptr<IPullOfTheGraveDefinition> definition = [] {
        auto definition = Make<IPullOfTheGraveDefinition>();
        definition->Type = AbilityTypes::PullOfTheGrave;
        definition->CastRange = 5;
        definition->DamagePercentage = 0.5f;
        definition->PerTilePercentage = 0.1f;
        return definition;
    }();
    PullOfTheGraveAbility& pull = objects.Make<PullOfTheGraveAbility>(caster, definition, state);
};

TEST_F(Pull, BringsEnemiesCloserAndHurtsThem) {
    auto& enemy = SteadyUnit(second, 3, 6);
    // Half the damage plus a tenth for each of the 3 tiles between them: 20 * (0.5 + 0.3) = 16.
    EXPECT_EQ(pull.AllMinDamagePredictionsOn(At(3, 3), board, {}).At(enemy).Max, 16);
    EXPECT_EQ(Rate(pull, At(3, 6)), 16.0f);
    Apply(CastAt(pull, At(3, 6)));
    EXPECT_EQ(Story(), "PullOfTheGraveEvent");
    EXPECT_EQ(Last<PullOfTheGraveEvent>()->TargetUnit, &enemy);
    EXPECT_TRUE(Last<PullOfTheGraveEvent>()->UnitMoveEvent);
    EXPECT_EQ(enemy.HP(), 34);
    EXPECT_EQ(enemy.CurrentTile(), &At(3, 4));
    // Being pulled is not a move of its own, so the enemy can still move in its turn.
    EXPECT_FALSE(enemy.HasMoved());

    enemy.Move(At(3, 6), MoveFlags::Normal);
    // Now the tile beside the caster that is farthest from the enemy is taken. Two are equally
    // far, and the first in neighbour order wins.
    definition->TargetTile = TileSelection::Furthest;
    Apply(CastAt(pull, At(3, 6)));
    EXPECT_EQ(enemy.CurrentTile(), At(3, 3).SouthWest()) << "as far as the tile south, but before it in order";
}

TEST_F(Pull, HelpsFriendsAndItsCaster) {
    auto& ally = SteadyUnit(first, 3, 6);
    // Stands in the way, but the ally is pulled past it.
    Barrel(3, 5, {});
    EXPECT_EQ(Rate(pull, At(3, 6)), std::nullopt);
    Apply(CastAt(pull, At(3, 6)));
    EXPECT_EQ(ally.CurrentTile(), &At(3, 4));
    EXPECT_EQ(ally.HP(), 50);
    // The ally has left (3, 6), so the tile is empty now. Aimed at an empty tile, the spell moves
    // the caster there instead.
    Apply(CastAt(pull, At(3, 6)));
    EXPECT_EQ(caster.CurrentTile(), &At(3, 6));
}

TEST_F(Pull, ReachesOnlyEmptyTilesWhenThereIsNoRoomBesideIt) {
    auto& ally = SteadyUnit(first, 3, 6);
    const auto canReach = [&](ITile& tile) {
        const auto targets = pull.ValidCastTiles(At(3, 3), board);
        return std::find(targets.begin(), targets.end(), &tile) != targets.end();
    };
    EXPECT_TRUE(canReach(At(3, 6)));
    // Fills every tile that a pulled unit could land on. Moving the caster to an empty tile needs
    // none of them, so (3, 5) remains a target until an item lies there.
    for (const Link<ITile> next : At(3, 3).Neighbors()) SteadyUnit(first, next->X(), next->Y());
    EXPECT_FALSE(canReach(*ally.CurrentTile()));
    EXPECT_TRUE(canReach(At(3, 5)));
    EXPECT_FALSE(CastAt(pull, *ally.CurrentTile()));
    At(3, 5).SetItem(objects.Make<TileItem>("chest", dispatcher));
    EXPECT_FALSE(canReach(At(3, 5)));
}

struct Fragile final : IDamagePartsModifier {
    // Turns 16 damage into 160, far more than the enemy's 50 hit points.
    void Modify(DamageResult& damage, bool) override { damage.Multiply(10.0f); }
};

TEST_F(Pull, LeavesWhomItKills) {
    auto& enemy = SteadyUnit(second, 3, 6);
    Fragile fragile;
    enemy.DamagePartsModifiers.push_back(fragile);  // the random roll doesn't include this modifier
    EXPECT_NO_THROW(Apply(CastAt(pull, At(3, 6))));
    EXPECT_FALSE(enemy.ExistsOnBoard());
    // The target is gone after the damage, so the pull must check for that before it moves
    // anybody.
    EXPECT_FALSE(Last<PullOfTheGraveEvent>()->UnitMoveEvent);
}

TEST_F(Pull, RollsWheneverACastIsBuiltOrRated) {
    SteadyUnit(second, 3, 6);
    const DetRNG before = state.RNG;
    CastAt(pull, At(3, 5));
    // Building a cast draws from the shared random state as soon as somebody would be hurt, and
    // rating draws again. An additional or omitted call therefore shifts all later rolls.
    EXPECT_EQ(state.RNG, before) << "nobody to hurt";
    const Ptr<AbilityAction> cast = CastAt(pull, At(3, 6));
    const DetRNG built = state.RNG;
    EXPECT_NE(built, before);
    pull.ComputeFitness(*cast, At(3, 3), state);
    EXPECT_NE(state.RNG, built);
}

}  // namespace
}  // namespace BattleLogic
