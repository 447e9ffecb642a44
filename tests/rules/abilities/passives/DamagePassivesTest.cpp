#include "rules/abilities/passives/DamagePassives.h"
#include "rules/abilities/passives/MovementPassives.h"
#include "rules/abilities/passives/OrcGadgeteer.h"
#include "rules/abilities/passives/ReignInBloodAbility.h"
#include "rules/abilities/passives/ShieldOfLightAbility.h"
#include "rules/abilities/passives/UnholyRegenerationAbility.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/events/AttackEvents.h"
#include "rules/events/ChoreographyEvents.h"
#include "rules/events/EffectEvents.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

/// Two units next to each other, which deal 20 damage.
class DamagePassives : public testing::Test, public SmallBattle {
protected:
    int Dealt(const AttackOptions& options = {}) { return unit.ComputeAttackDamage(enemy, options); }
    int Taken(const AttackOptions& options = {}) { return enemy.ComputeAttackDamage(unit, options); }
    int Hit(const AttackOptions& options = {}) {
        const int before = unit.HP();
        enemy.Attack(unit, options);
        return before - unit.HP();
    }

    SimpleRanged& unit = SteadyUnit(first, 3, 3);
    SimpleRanged& enemy = SteadyUnit(second, 3, 4);
};

TEST_F(DamagePassives, EvadeMagicAndShots) {
    const EvasionAbility& evasion = objects.Make<EvasionAbility>(unit, 0.5f);
    EXPECT_EQ(Taken(), 20);
    EXPECT_EQ(Taken({.DamageType = DamageType::Magical}), 10);
    EXPECT_EQ(Dealt({.DamageType = DamageType::Magical}), 20);
    enemy.Move(At(3, 5), MoveFlags::Normal);
    EXPECT_EQ(Taken(), 10);
    EXPECT_EQ(evasion.GetLocalizedDescription(), "Evasion_description");
}

TEST_F(DamagePassives, DependOnWhoAttacks) {
    objects.Make<ThickSkinAbility>(unit, 0.5);
    objects.Make<EmbraceThePain>(unit, 0.25);
    EXPECT_EQ(Taken(), 20);
    enemy.DamageSystem().DealDamage(1);
    EXPECT_EQ(Taken(), 15);
    enemy.DamageSystem().SetClass(UnitClass::Archer);
    EXPECT_EQ(Taken(), 5);
    EXPECT_EQ(Dealt(), 20);
}

TEST_F(DamagePassives, MasterPlainsButNotPikes) {
    objects.Make<MasterOfPlains>(unit, 1.25);
    EXPECT_EQ(Dealt(), 25);
    EXPECT_EQ(Taken(), 20);
    enemy.DamageSystem().SetClass(UnitClass::Pike);
    EXPECT_EQ(Dealt(), 20);
    enemy.DamageSystem().SetClass(UnitClass::Guardian);
    Ground(3, 4).TileType = TileType::Swamp;
    EXPECT_EQ(Dealt(), 20);
}

TEST_F(DamagePassives, CountTheAlliesAround) {
    Ground(3, 2).Height = 2;  // too high to count as a neighbour
    Unit(first, 3, 2);
    Unit(first, 2, 3);
    objects.Make<ProtectedFlanksAbility>(unit, board, 0.25f);
    EXPECT_EQ(Dealt(), 25);
    EXPECT_EQ(Taken(), 15);
    Unit(first, 4, 3);
    EXPECT_EQ(Dealt(), 30);
    EXPECT_EQ(Taken(), 10);
}

TEST_F(DamagePassives, ShowTheLegionAtEachAttack) {
    const auto definition = Make<IWeAreLegionDefinition>();
    definition->DamageBonus = 0.25;
    objects.Make<WeAreLegionAbility>(unit, definition, state);
    auto& ally = Unit(first, 2, 3);
    EXPECT_EQ(Dealt(), 20);
    state.StartBattle();
    EXPECT_EQ(Dealt(), 25);
    EXPECT_EQ(Taken(), 20);
    unit.Attack(enemy);
    EXPECT_EQ(Last<WeAreLegionEvent>()->Allies, (std::vector<Link<BaseUnit>>{ally}));
    ally.Move(At(0, 0), MoveFlags::Normal);
    unit.Attack(enemy);
    EXPECT_THAT(Last<WeAreLegionEvent>()->Allies, testing::IsEmpty());
}

TEST_F(DamagePassives, FrenzyOnceTheUnitIsWeakEnough) {
    const BloodFrenzyAbility& frenzy = objects.Make<BloodFrenzyAbility>(unit, 0.5, 0.5);
    unit.TakeDamage(24, enemy, {});
    EXPECT_FALSE(frenzy.IsActive());
    Forget();
    unit.TakeDamage(1, enemy, {});  // now it has half of its hit points
    unit.TakeDamage(1, enemy, {});
    EXPECT_EQ(Story(), "BloodFrenzyActivatedEvent");
    EXPECT_EQ(Dealt(), 18);
    EXPECT_EQ(Taken(), 30);

    const BloodFrenzyAbility& late = objects.Make<BloodFrenzyAbility>(enemy, 0.5, 0.5);
    enemy.TakeDamage(50, unit, {});
    EXPECT_FALSE(late.IsActive());
}

TEST_F(DamagePassives, StepAsideFromTheFirstHitsOfATurn) {
    unit.RemoveFromBoard(board);
    unit.SetOwner({});  // a unit gets its abilities before its side
    objects.Make<DeviousStepAbility>(unit, state, 0.5, 2);
    unit.SetOwner(first);
    unit.AddToBoard(At(3, 3), board);
    EXPECT_EQ(Hit({.PreMultiplier = 0.2}), 4);  // no effect in its own turn
    EndTurn();
    std::vector<int> hits;
    for (int i = 0; i < 3; ++i) hits.push_back(Hit({.PreMultiplier = 0.2}));
    EXPECT_EQ(hits, (std::vector<int>{2, 2, 4}));
    EndTurn();
    EndTurn();
    for (int i = 0; i < 2; ++i) EXPECT_EQ(Hit({.PreMultiplier = 0.2}), 2);
    unit.RemoveFromBoard(board);
    EXPECT_EQ(state.OnTurnChangedEventHandler.ActionsCount(), 0);
    unit.AddToBoard(At(3, 3), board);  // in an enemy turn, like the side that waits when a battle begins
    EXPECT_EQ(Hit({.PreMultiplier = 0.2}), 2);
}

TEST_F(DamagePassives, CapWhatAServantSuffers) {
    objects.Make<EternalServitudeAbility>(unit, Make<IEternalServitudeDefinition>(), state);
    state.StartBattle();
    EXPECT_EQ(Hit({.DamageBonus = 0.5}), 20);
    EXPECT_EQ(Hit({.PreMultiplier = 0.5}), 10);  // below the cap
    Forget();
    state.ExecuteSideEffects();
    EXPECT_EQ(Story(), "EternalServitudeEvent");
}

TEST_F(DamagePassives, ArmTheUnitsThatAGadgeteerKnows) {
    const auto definitionOf = [](std::string id, SpecieTypes specie) {
        const auto view = Make<IUnitViewDefinition>();
        view->UnitId = std::move(id);
        view->Specie = specie;
        return Make<UnitDefinition>(Ptr<const IUnitStats>(), view);
    };
    const auto bonuses = [](BaseUnit& armed) { return armed.AdditiveBonusModifiers().size(); };
    const SpecieTypes orc = static_cast<SpecieTypes>(2);
    const SpecieTypes other = static_cast<SpecieTypes>(1);
    auto& known = Unit(first, 0, 0);
    known.SetUnitDefinition(definitionOf("known", other));
    auto& stranger = Unit(first, 1, 0);
    stranger.SetUnitDefinition(definitionOf("stranger", other));
    auto& late = SimpleRanged::Create(objects, {}, {}, {}, 2, 10, 1, 1);
    late.SetUnitDefinition(definitionOf("stranger", orc));
    const std::vector<std::string> regiments{"known"};
    const std::vector<int> species{static_cast<int>(orc)};
    objects.Make<OrcGadgeteer>(state, unit, 0.5, regiments, species);
    state.StartBattle();
    EXPECT_EQ(Dealt(), 30);
    EXPECT_EQ(Taken(), 20);
    EXPECT_EQ(bonuses(known), 1u);
    EXPECT_EQ(bonuses(stranger), 0u);
    first.AddUnit(late);
    EXPECT_EQ(bonuses(late), 1u);
    first.RemoveUnit(late);
    EXPECT_EQ(bonuses(late), 0u);

    unit.RemoveUnit();
    first.AddUnit(late);
    EXPECT_EQ(bonuses(late) + bonuses(known) + bonuses(unit), 0u);
}

TEST_F(DamagePassives, GrowWithTheDeathsThatCount) {
    const auto definition = Make<IReignInBloodDefinition>();
    definition->DamageBonusPerDeath = 0.1f;
    definition->DamageBonusCap = 0.25f;
    definition->GainStackFromEnemyDeath = true;
    auto& reign = objects.Make<ReignInBloodAbility>(unit, definition, state);
    state.StartBattle();
    EXPECT_EQ(reign.MaxStack(), 2);
    const auto kill = [&](BaseDizaPlayer& side, int count) {
        for (int i = 0; i < count; ++i) Unit(side, i, 0).Die();
        state.ExecuteSideEffects();
    };
    kill(first, 1);
    EXPECT_EQ(reign.StackSize(), 0);
    kill(second, 1);
    EXPECT_EQ(Dealt(), 22);
    EXPECT_EQ(Last<ReignInBloodEvent>()->MaxStack, 2);
    kill(second, 2);  // both die by the same action
    EXPECT_EQ(reign.StackSize(), 3);
    EXPECT_THAT(unit.AdditiveBonusModifiers(), testing::SizeIs(1));
    EXPECT_EQ(Dealt(), 25);
    unit.Die();
    kill(second, 1);
    EXPECT_EQ(reign.StackSize(), 3);
}

TEST_F(DamagePassives, ShieldATurnThatWouldBeTheLast) {
    objects.Make<ShieldOfLightAbility>(unit, Make<IShieldOfLightDefinition>(), state);
    state.StartBattle();
    EXPECT_EQ(Hit({.PreMultiplier = 2}), 40);
    Forget();
    EXPECT_EQ(Hit({.PreMultiplier = 0.5}), 0);  // the damage is exactly its remaining hit points
    EXPECT_EQ(Hit(), 0);
    EXPECT_EQ(Story(), "UnitVfxWithDurationEvent UnitHitVfxQueuingEvent UnitAttackedEvent UnitHitVfxQueuingEvent "
                       "UnitAttackedEvent");
    int undone = 0;
    Last<UnitVfxWithDurationEvent>()->UndoAction = [&] { ++undone; };
    state.OnTurnWillChangeEventHandler.Trigger(state);
    Last<GenericEvent>()->Action();
    EXPECT_EQ(undone, 1);
    Hit();
    EXPECT_TRUE(unit.DamageSystem().IsDead());
}

TEST_F(DamagePassives, RegenerateWhenAlliesAreHurt) {
    const auto definition = Make<IUnholyRegenerationDefinition>();
    definition->RegenPercentage = 0.5;
    objects.Make<UnholyRegenerationAbility>(unit, definition, state);
    auto& ally = Unit(first, 0, 0);
    state.StartBattle();
    unit.TakeDamage(20, enemy, {});
    EXPECT_EQ(unit.HP(), 30);
    ally.TakeDamage(9, enemy, {});
    EXPECT_EQ(unit.HP(), 34);
    Forget();
    ally.TakeDamage(1, enemy, {});
    EXPECT_EQ(Story(), "HealEffectEvent UnholyRegenerationEvent");

    unit.TakeDamage(50, enemy, {});
    auto& late = Unit(first, 1, 0);
    ally.TakeDamage(10, enemy, {});
    late.TakeDamage(10, enemy, {});
    EXPECT_TRUE(unit.DamageSystem().IsDead());
}

TEST_F(DamagePassives, AShieldThatIsShownLateStillEnds) {
    objects.Make<ShieldOfLightAbility>(unit, Make<IShieldOfLightDefinition>(), state);
    state.StartBattle();
    Hit({.PreMultiplier = 5});
    const auto raised = Last<UnitVfxWithDurationEvent>();
    state.OnTurnWillChangeEventHandler.Trigger(state);
    int undone = 0;
    raised->UndoAction = [&] { ++undone; };
    Last<GenericEvent>()->Action();
    EXPECT_EQ(undone, 1);
}

}  // namespace
}  // namespace BattleLogic
