#include "battle/view/handlers/shownEvents.h"
#include "ShownBattle.h"
#include "assets/IResourcesManager.h"
#include "battle/runner/context/BattleInstaller.h"
#include "battle/runner/players.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/hud/BattleTooltip.h"
#include "battle/ui/hud/boardTooltips.h"
#include "battle/ui/portraits/BattleResultsPortrait.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/ui/results/resultSignals.h"
#include "battle/view/BattleAttacks.h"
#include "battle/view/steps/attackSteps.h"
#include "battle/view/steps/resultSteps.h"
#include "battle/view/units/UnitView.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/ui/UIButton.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/MortarAbility.h"
#include "rules/abilities/spells/IlluminatingCascadeAbility.h"
#include "rules/definitions/AbilitiesDefinition.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/definitions/UnitStats.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/actions/BuffActions.h"
#include "rules/logic/board/TerrainEffects.h"
#include "rules/logic/board/TileHelpers.h"
#include "support/game/PlacedBattle.h"
#include "support/game/SmallDefinition.h"
#include "support/rules/RaisedRegiments.h"

namespace Diza {
namespace {

using namespace BattleLogic;

/// Two human players with plain regiments who do nothing, so that a test can show any event.
class ShownEvent : public testing::Test {
protected:
    explicit ShownEvent(std::optional<AbilityTypes> ability = {})
        : battle(1, [&](IBattleDefinition& definition) { Calm(definition, ability); }) {
        Settle();
    }

    /// Besides their plain attack, the regiments may have one ability.
    static void Calm(IBattleDefinition& definition, std::optional<AbilityTypes> ability) {
        for (IPlayerDefinition& side : definition.Players) {
            side.Type = PlayerTypes::Human;
            for (Ptr<const IUnitDefinition>& unit : side.Units) {
                const auto stats = Make<UnitStats>(*unit->BattleDefinition());
                const auto abilities = Make<AbilitiesDefinition>(std::vector<std::string>{"PhysicalAttack"});
                if (ability) abilities->SetAbility(Make<AbilityDefinition>(*ability));
                stats->SetAbilities(abilities);
                unit = Make<UnitDefinition>(stats, unit->ViewDefinition(), unit->MetaGameUnitContext());
            }
        }
    }

    template <class Definition = IAbilityDefinition>
    Ptr<const Definition> Parameters(AbilityTypes type) const {
        return battle.View().BattleDefinition().BattleConfig->AbilitiesConfig->GetAbility(type).As<const Definition>();
    }
    static Ptr<UnitAttackedEvent> Blow(BaseUnit& attacker, BaseUnit& defender, bool kills = false) {
        return Make<UnitAttackedEvent>(attacker, defender, 5, DamageType::Physical, kills, 0);
    }
    static Ptr<SequenceEvent> Batch(std::vector<Ptr<IGameStateEvent>> events) {
        const auto batch = Make<SequenceEvent>();
        batch->Events = std::move(events);
        return batch;
    }

    void Show(const Ptr<IGameStateEvent>& event) { battle.Visualizer().Visit(event); }
    double Settle() {
        return battle.RunUntil([&] { return !battle.Visualizer().VisualSteps().IsRunning(); });
    }
    /// The copies of an effect that still emit particles.
    static std::set<const engine::SceneObject*> Copies(std::string_view effect) {
        std::set<const engine::SceneObject*> copies;
        for (const engine::ParticleSystem* system : engine::FindComponents<engine::ParticleSystem>())
            for (const engine::SceneObject* part = &system->Object(); part; part = part->Parent())
                if (system->IsEmitting() && part->Name().starts_with(effect)) copies.insert(part);
        return copies;
    }
    static int Playing(std::string_view effect) { return static_cast<int>(Copies(effect).size()); }
    /// Whether an effect plays once on each of these units, and nowhere else.
    bool PlaysOn(const std::vector<Link<BaseUnit>>& units, std::string_view effect) const {
        constexpr float HalfATile = 0.4f;
        const auto copies = Copies(effect);
        const auto bearsOne = [&](const Link<BaseUnit>& unit) {
            const Vec3 place = battle.View().Views().GetUnitView(*unit)->GetRootTransform()->Transform().Position();
            return std::ranges::any_of(copies, [&](const auto* copy) {
                const Vec3 way = copy->Transform().Position() - place;
                return std::hypot(way.x, way.z) < HalfATile;
            });
        };
        return copies.size() == units.size() && std::ranges::all_of(units, bearsOne);
    }

    /// Marches with the first regiment while the others are done. Returns whether its player's turn goes on.
    bool GoesOnAfterLastMarch() {
        BattleRunner& runner = battle.Runner();
        for (const Link<TileObject>& unit : own.Owner()->GetUnits())
            if (unit->AsUnit() != Link(own)) unit->FinishTurn();
        runner.InvalidateAllVisualInfos();
        battle.View().MoveUnit(*battle.View().Views().GetUnit(own), *own.ReachableTiles(runner.GetBoard()).at(0));
        Settle();
        return &runner.CurrentPlayer() == own.Owner();
    }

    ShownBattle battle;
    BaseUnit& own = battle.UnitOf(0, 0);
    BaseUnit& friendly = battle.UnitOf(0, 1);
    BaseUnit& foe = battle.UnitOf(1, 0);
    BaseUnit& otherFoe = battle.UnitOf(1, 1);
};

TEST_F(ShownEvent, TheFirstEndOfABattleStands) {
    struct Ends {
        void Count(const BattleResultReasonIdentifiedSignal&) { ++count; }
        int count = 0;
    } ends;
    const auto listening = BattleInstaller::Resolve<engine::SignalBus>().Subscribe<BattleResultReasonIdentifiedSignal>(
        &ends, &Ends::Count);
    const BattleResultsInfo& results = battle.Visualizer().ResultsInfo();
    const int turns = results.TurnsPlayed();

    Show(Make<CheckGameEndEvent>());
    EXPECT_EQ(ends.count, 0) << "nobody has won yet";
    const engine::SceneObject& endTurn = battle.Visualizer().BattleHud().EndTurnActionsLeftButton->Object();
    EXPECT_TRUE(endTurn.IsActive());
    Show(Make<GameEndedEvent>(*own.Owner(), GameEndReason::Won));
    EXPECT_FALSE(endTurn.IsActive()) << "there is no turn to be ended any more";
    Show(Make<TurnChangedEvent>(*foe.Owner(), Batch({})));
    Show(Make<GameEndedEvent>(*foe.Owner(), GameEndReason::Lost));

    EXPECT_EQ(ends.count, 1);
    EXPECT_EQ(results.EndReason(), GameEndReason::Won);
    EXPECT_EQ(results.TurnsPlayed(), turns);
}

TEST_F(ShownEvent, ATurnThatBeginsWithTheEndOfTheBattleBringsNoButtons) {
    const engine::SceneObject& endTurn = battle.Visualizer().BattleHud().EndTurnActionsLeftButton->Object();
    Show(Blow(foe, own));  // the turn is shown after it
    Show(Make<TurnChangedEvent>(*own.Owner(), Batch({Make<GameEndedEvent>(*own.Owner(), GameEndReason::Won)})));
    battle.Run(5);
    EXPECT_FALSE(endTurn.IsActive());
}

class ShownPlanter : public ShownEvent {
protected:
    ShownPlanter() : ShownEvent(AbilityTypes::TreeOfHealing) {}
};

TEST_F(ShownEvent, TheTurnEndsOnceNobodyCanAct) { EXPECT_FALSE(GoesOnAfterLastMarch()); }
TEST_F(ShownPlanter, TheTurnGoesOnWhileATreeCanBePlanted) { EXPECT_TRUE(GoesOnAfterLastMarch()); }

TEST_F(ShownEvent, AnAuraLoopsAndAnswersHitsUntilItEndsHoweverEarlyThatIs) {
    const auto aura = [&] {
        return Make<PassiveAuraEvent>(Parameters(AbilityTypes::SandStorm), own, friendly,
                                      [&](BaseUnit& attacker, BaseUnit&) { return &attacker == &foe; });
    };
    const auto lasting = aura();
    Show(lasting);
    Settle();
    battle.Run(3);
    EXPECT_TRUE(PlaysOn({friendly}, "SandStormAlly"));
    friendly.OnHitEventHandler.Raise(otherFoe);
    EXPECT_EQ(Playing("SandStormGuard"), 0);
    friendly.OnHitEventHandler.Raise(foe);
    EXPECT_TRUE(PlaysOn({friendly}, "SandStormGuard")) << "it guards whoever is hit";
    lasting->End();

    const auto endedUnseen = aura(), endedInTheQueue = aura();
    endedUnseen->End();
    Show(endedUnseen);
    Show(endedInTheQueue);
    endedInTheQueue->End();
    battle.Run(3);
    friendly.OnHitEventHandler.Raise(foe);
    EXPECT_EQ(Playing("SandStorm"), 0);
}

TEST_F(ShownEvent, TheLinksOfACascadeComeOneByOneAndEndTogether) {
    Show(Make<IlluminatingCascadeEvent>(Parameters<IIlluminatingCascadeDefinition>(AbilityTypes::IlluminatingCascade),
                                        own, Batch({Batch({Blow(own, foe)}), Batch({Blow(own, otherFoe, true)})}),
                                        std::vector<CascadeTarget>{{friendly, true}, {foe, false}, {otherFoe, false}}));
    battle.RunUntil([] { return Playing("CascadeFirstLink") == 1; });
    EXPECT_EQ(Playing("CascadeLink("), 0);
    EXPECT_NEAR(battle.RunUntil([] { return Playing("CascadeLink(") == 1; }), 0.2, 0.1);
    EXPECT_EQ(Playing("CascadeLinkHit"), 2);
    EXPECT_NEAR(battle.RunUntil([] { return Playing("CascadeMend") == 1; }), 0.4, 0.15);
    EXPECT_TRUE(PlaysOn({friendly}, "CascadeMend"));
    EXPECT_TRUE(PlaysOn({foe, otherFoe}, "CascadeBurn"));

    battle.RunUntil([&] { return !battle.View().Views().GetUnitView(otherFoe); });
    EXPECT_TRUE(battle.View().Views().GetUnitView(foe));
    EXPECT_EQ(Playing("CascadeFirstLink") + Playing("CascadeLink"), 0);
}

TEST_F(ShownEvent, ThingsOnTheBoardTellWhatTheyAre) {
    const auto& things = battle.Runner().CurrentState().EnvironmentPlayer().GetUnits();
    const auto place = [](EnvironmentUnitTypes type, int x, int y) { return Format("{0} at {1}, {2}", {type, x, y}); };
    std::vector<std::string> listed, onTheBoard;
    for (const IEnvironmentUnitDefinition& thing : battle.View().BattleDefinition().Environment->Units)
        listed.push_back(place(thing.ViewDefinition.Type, thing.X, thing.Y));
    for (const Link<TileObject>& thing : things)
        onTheBoard.push_back(place(battle.Runner().GetEnvUnitDefinition(*thing->AsUnit(), {})->ViewDefinition.Type,
                                   thing->CurrentTile()->X(), thing->CurrentTile()->Y()));
    EXPECT_EQ(onTheBoard, listed) << "all that the battle lists must be on the board";
    EXPECT_THAT(listed, testing::SizeIs(4));
    for (const Link<TileObject>& thing : things) {
        battle.View().SelectObject(thing->CurrentTile()->X(), thing->CurrentTile()->Y());
        EXPECT_EQ(battle.View().Hud().TerrainTooltip->TitleLabel->Text(),
                  thing->AsUnit()->FindAbility<MortarAbility>() ? "Mortar" : "Powder barrel");
    }
}

TEST_F(ShownEvent, GroundTellsWhatItDoes) {
    constexpr std::tuple<TileTypes, const char*, const char*> Cases[] = {
        {TileTypes::Default, "", ""},
        {TileTypes::Swamp, "Swamp", "Stops whoever wades in, and leaves them open to attack."},
        {TileTypes::Forest, "Forest", "A regiment among the trees takes 29% less damage."},
        {TileTypes::Village, "Village", "A regiment here recovers 7% of its strength each turn."},
        {TileTypes::Tower, "Tower",
         "Gives high ground. Archers and mages reach one tile farther, others only its one entrance."},
    };
    SmallDefinition definition;
    definition.config->ForestDamageReduction = 0.29;
    definition.config->VillageHealBonus = 0.07;
    for (int x = 0; const auto& one : Cases) definition.Tile(x++, 2).Type = std::get<0>(one);
    RaisedRegiments regiments;
    const PlacedBattle ground(definition.battle, regiments);
    for (int x = 0; const auto& [type, title, text] : Cases) {
        const auto told = BoardTooltip::OfTile(*ground.runner.GetTile(x++, 2), *definition.config);
        EXPECT_EQ(told ? told->Title : "", title);
        EXPECT_EQ(told ? told->Text : "", text);
    }
}

TEST_F(ShownEvent, ATileBurnsUntilItsLastFireHasEnded) {
    DizaBattleState& state = battle.Runner().CurrentState();
    ITile& tile = *foe.CurrentTile();
    for (int fire = 0; fire < 2; ++fire) AddFireEffectAction(own, tile, state).Apply(state);
    battle.Run(1);
    for (const int fires : {1, 0}) {
        tile.TerrainEffects(state.Board()).front().As<FireEffect>()->RemoveSelf();
        battle.Run(1);
        EXPECT_EQ(Playing("Particle_Env_Fire_01"), fires);
    }
}

TEST_F(ShownEvent, ACounterComesWhenTheBlowLands) {
    Show(Blow(own, foe));
    const auto blow = battle.Visualizer().VisualSteps().GetLatestEnqueuedStep().As<AttackVisualStep>();
    Show(Make<CounteredEvent>(foe, Batch({Blow(foe, own, true)})));
    EXPECT_EQ(Playing("Particle_Generic_Counter"), 0);
    battle.RunUntil([&] { return blow->HasHit(); });
    EXPECT_TRUE(PlaysOn({own}, "Particle_Generic_Counter"));
    battle.RunUntil([&] { return !battle.View().Views().GetUnitView(own); });
    Settle();
}

TEST_F(ShownEvent, EveryBlowCountsOnceHoweverItIsShown) {
    const auto loss = DamagePart::Exact(DamagePartType::Capped, 5, DamagePartApplyType::NotApply);
    const auto blow = [&] {
        const auto attack = Blow(own, foe);
        attack->DamageParts.push_back(loss);
        return attack;
    };
    const Ptr<UnitResult> result = BattleInstaller::Resolve<BattleResultsInfo>().GetUnitResult(foe);
    const auto lost = [&](const Ptr<IGameStateEvent>& event) {
        const int before = result->Statistics.TotalHitpointsLost;
        Show(event);
        Settle();
        return result->Statistics.TotalHitpointsLost - before;
    };
    EXPECT_EQ(lost(blow()), 5);
    EXPECT_EQ(lost(Make<NovaEvent>(own, Batch({blow()}))), 5);
    EXPECT_EQ(lost(Make<ExplodeEvent>(own, Batch({blow()}))), 5);
    EXPECT_EQ(lost(Make<CounteredEvent>(own, Batch({blow()}))), 5);
    EXPECT_EQ(lost(Make<ChainLightingEvent>(own, std::vector<ChainLightingEvent::Wave>{{blow()}, {blow()}})), 10);
    EXPECT_EQ(lost(Make<DamageReceivedEvent>(DamageReceivedEventType::Bleeding, foe, 9, false, DamagePartList{loss})),
              5);
}

TEST_F(ShownEvent, AHealingTellsHowManySoldiersHaveRecovered) {
    const Ptr<UnitResult> result = BattleInstaller::Resolve<BattleResultsInfo>().GetUnitResult(own);
    result->Statistics.StackSizeLeft = 1;
    Show(Make<HealEffectEvent>(own, 10, 3));
    Settle();
    EXPECT_EQ(result->Statistics.StackSizeLeft, own.DamageSystem().UnitsLeft()) << "what the server will be told";
    battle.game.Play("wait \"3 recovered\"");
}

TEST_F(ShownEvent, ALockLiesOnItsVictim) {
    const auto isLocked = [&](const BaseUnit& unit) {
        const UnitView& view = *battle.View().Views().GetUnitView(unit);
        return std::ranges::count(view.GetRootTransform()->Children(), "HitLock(Clone)", &engine::SceneObject::Name) >
               0;
    };
    Show(Make<LockEvent>(own, foe, Batch({Blow(own, foe)})));
    battle.RunUntil([&] { return isLocked(own) || isLocked(foe); });
    EXPECT_TRUE(isLocked(foe)) << "it lies on the attacker";
}

TEST_F(ShownEvent, AnAbilityWithoutALookOfItsOwnIsNamed) {
    struct PlainSlam final : SingleUseAbility {
        explicit PlainSlam(BaseUnit& unit) : SingleUseAbility(unit) {}
        AbilityTypes Type() const override { return AbilityTypes::Slam; }
        std::vector<Link<ITargetable>> ValidCastTiles(ITile&, Board&) override { return {}; }
        Tiles ZoneOfTerror(ITile&, Board&) override { return {}; }
        Predictions AllMinDamagePredictionsOn(ITile&, Board&, Link<ITile>) override { return {}; }
        Ptr<TileObjectAction> BuildActionTo(ITile&, const Tiles& to, Board& board) override {
            return Cast(*to.front(), {Make<AttackAction>(Owner(), TileHelpers::UnitOn(*to.front(), board), 0, 1)});
        }
    };
    DizaBattleState& state = battle.Runner().CurrentState();
    const int before = foe.HP();
    own.Objects()
        .Make<PlainSlam>(own)
        .BuildActionTo(*own.CurrentTile(), {foe.CurrentTile()}, state.Board())
        ->Apply(state);
    EXPECT_LT(foe.HP(), before);
    battle.game.Play("wait \"Slam!\"");
}

TEST_F(ShownEvent, WhatAnAbilityHasSetOffIsShownToo) {
    int next = 0;
    const auto explodes = [&]<class E>() {
        BaseUnit& victim = battle.UnitOf(1, ++next);
        Show(Make<E>(own, Batch({Blow(own, foe), Make<ExplodeEvent>(foe, Batch({Blow(foe, victim, true)}))})));
        Settle();
        battle.Run(5);
        return !battle.View().Views().GetUnitView(victim);
    };
    EXPECT_TRUE(explodes.operator()<DualShotEvent>());
    EXPECT_TRUE(explodes.operator()<RetributionEvent>());
    EXPECT_TRUE(explodes.operator()<MonsterSlayerEvent>());
    EXPECT_TRUE(explodes.operator()<LanceDancedEvent>());
    EXPECT_TRUE(explodes.operator()<NovaEvent>());
}

TEST_F(ShownEvent, ABlowAtAUnitWithoutAViewRaisesEachCallbackOnceAndAtOnce) {
    battle.Visualizer().Attacks().RemoveBodyFromBattleField(foe);
    std::string story;
    const auto step = Make<AttackVisualStep>(
        own, foe, battle.View().Views(), true, false, false, false, AbilityTypes::None, true,
        [&] { story += "finished "; },
        [&](const ParticlePivotInformationBundle* particle) { story += particle ? "sparks " : "hit "; }, 0);
    step->EnqueueOnDefenderGotHit([&](const auto*) { story += "extra "; });
    step->Execute();
    EXPECT_TRUE(step->Finished());
    step->FinishTimeout();
    EXPECT_EQ(story, "hit extra finished ");
}

TEST_F(ShownEvent, ALevelUpWithoutAnAnimatorShowsItsRankAndFinishesAtOnce) {
    BattleResultsPortrait& portrait =
        *PlayedGame::Get<IResourcesManager>().CreateInstanceFromPath<BattleResultsPortrait>(
            AssetReference("views/BattleResultsPortrait"));
    struct LevelUp final : LevelUpVisualStep {
        using LevelUpVisualStep::LevelUpVisualStep;
        void OnUnitLevelUpSwapFrame() override { ++frames; }  // not called, since the portrait has no regiment
        int frames = 0;
    };
    const auto step = Make<LevelUp>(nullptr, portrait.AnimationEvent(), portrait.LevelUpWidget(),
                                    portrait.LevelUpRank(), "7", "", "");
    step->Execute();
    EXPECT_TRUE(step->Finished());
    EXPECT_EQ(step->frames, 1);
    EXPECT_EQ(portrait.LevelUpRank()->Text(), "7");
}

}  // namespace
}  // namespace Diza
