#include "battle/runner/BattleRunner.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/hud/BattleTooltip.h"
#include "battle/ui/infotexts/Generators.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/view/BattleAttacks.h"
#include "battle/view/BattleEffects.h"
#include "battle/view/board/TileView.h"
#include "battle/view/handlers/shownEvents.h"
#include "battle/view/steps/MovementVisualStep.h"
#include "battle/view/steps/attackSteps.h"
#include "battle/view/steps/boardSteps.h"
#include "battle/view/units/UnitView.h"
#include "foundation/logging/DebugLog.h"
#include "rules/abilities/passives/ScarabAbility.h"
#include "rules/abilities/passives/TreeHealAbility.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/logic/board/MovementBFS.h"
#include "visuals/props/TreeAnimationCtrl.h"

// Units that move, appear and leave, and the actions of trees and mortars.
namespace Diza::ShownEvents {

namespace {

/// Returns callbacks for a move by an ability: one effect on the way, another one while the unit turns at its end.
UnitMovementCallbacks AbilityMovementLook(BaseUnit& unit, Visualizer& visualizer) {
    const auto movement = unit.MovementStrategy().As<IAbilityMovement>();
    if (!movement || !FindViewConfig(visualizer, movement->AbilityDefinition())) return {};
    const auto* self = ViewConfig<ISelfEfxConfig>(visualizer, movement->AbilityDefinition());
    const auto* target = ViewConfig<ITargetEfxConfig>(visualizer, movement->AbilityDefinition());
    const auto* hiding = ViewConfig<IUnitHidingConfig>(visualizer, movement->AbilityDefinition());
    if (!self || !target || !hiding) return {};

    Callback createSelf, createTarget, hide;
    const Callback clearSelf = visualizer.Effects().CreateEfxOnUnit(self->SelfEfx(), unit, createSelf);
    const Callback clearTarget = visualizer.Effects().CreateEfxOnUnit(target->TargetEfx(), unit, createTarget);
    const Callback restore = hiding->EnableUnitHiding() ? visualizer.Effects().HideUnit(unit, hide) : nullptr;
    const auto onStart = [=] {
        CallIfSet(createSelf);
        CallIfSet(hide);
    };
    const auto onTurnStart = [=] {
        CallIfSet(clearSelf);
        CallIfSet(restore);
        CallIfSet(createTarget);
    };
    // A unit that has no enemy to turn to skips the turn. It must still become visible again.
    const auto onFinish = [=] {
        CallIfSet(clearSelf);
        CallIfSet(restore);
        CallIfSet(clearTarget);
    };
    return {onStart, onTurnStart, onFinish};
}

void QueueTreeAnimation(Link<BaseUnit> tree, Visualizer& visualizer) {
    QueueOnView(visualizer, tree, [](UnitView& view) {
        if (auto* controller = view.GetController<TreeAnimationCtrl>()) controller->Heal([] {});
    });
}

void ShowMortarReload(const MortarEvent& event, Visualizer& visualizer) {
    if (visualizer.Runner().CurrentState().CurrentTurn() % 2 != 0) return;
    const auto step = Make<RoutineWaitVisualStep>(0.05f);
    step->SetOnExecuteStart([&visualizer, mortar = event.Attacker] {
        UnitView* view = visualizer.ViewOf(mortar);
        if (!view) return;
        Generators::AddMortarCharging(view->BITQueue());
        view->StartQueue();
    });
    visualizer.QueueVisualStep(step);
}

/// The shell lands and deals its damage. Then all fragments fly from there, and deal theirs together.
void ShowMortarShot(const MortarEvent& event, Visualizer& visualizer) {
    UnitView* mortar = visualizer.ViewOf(event.Attacker);
    const MortarHit& main = event.Hits.front();
    TileView* impact = visualizer.ViewOf(main.Target);
    visualizer.QueueVisualStep(Make<MortarAttackVisualStep>(visualizer.CameraService(), mortar, impact, nullptr));
    if (main.HitUnit) visualizer.Attacks().HurtUnit(main.HitUnit, false);

    std::vector<Visualizer::Attack> attacks;
    {
        const auto together = visualizer.ParallelBlock();
        for (const MortarHit& hit : std::span(event.Hits).subspan(1)) {
            visualizer.QueueVisualStep(Make<MortarAttackVisualStep>(visualizer.CameraService(), mortar,
                                                                    visualizer.ViewOf(hit.Target), impact));
            if (hit.HitUnit) attacks.push_back(hit.HitUnit);
        }
    }
    visualizer.Attacks().HurtEverybody(attacks, false, true);
}

}  // namespace

void Show(const Ptr<UnitMovedEvent>& event, Visualizer& visualizer) {
    const Link<BaseUnit> unit = event->Unit->AsUnit();
    if (!unit) return;
    if (Match(event->MoveFlags, MoveFlags::Teleport))
        return QueueOnView(visualizer, unit, [&visualizer, destination = event->Destination](UnitView& view) {
            if (const TileView* tile = visualizer.ViewOf(destination)) view.SetPosition(tile->Position());
        });

    const auto callbacks = event->FeatureActivated ? AbilityMovementLook(*unit, visualizer) : UnitMovementCallbacks();
    visualizer.QueueVisualStep(visualizer.MoveStepFromEvent(event, true, callbacks));
    visualizer.ShowIfMovedWhileCrippled(unit);
}

void Show(const Ptr<UnitAddedEvent>& event, Visualizer& visualizer) {
    visualizer.QueueVisualStep(Make<SpawnVisualStep>(event, visualizer.UnitsDelegate()));
}

/// Shows only units that leave alive. A death is shown by the event of the damage that caused it.
void Show(const Ptr<UnitRemovedEvent>& event, Visualizer& visualizer) {
    const Link<BaseUnit> unit = event->Unit;
    const bool expires = unit->FindAbility<RemoveAfterTurns>() || unit->FindAbility<ScarabAbility>();
    if (!unit->AsEnvironmentUnit() || !expires || unit->HP() < 1) return;
    DebugLog::Warning("UnitRemovedEvent was called on Tree");
    const auto step = Make<DieVisualStep>(visualizer.ViewOf(unit), unit);
    step->SetOnExecuteFinish([&visualizer, unit] { visualizer.Attacks().RemoveBodyFromBattleField(unit); });
    visualizer.QueueVisualStep(step);
}

void Show(const Ptr<UnitSpawnedEvent>& event, Visualizer& visualizer) {
    const Ptr<UnitAddedEvent>& added = event->UnitAddedEvent;
    {
        const auto inOrder = visualizer.SequentialBlock();
        if (event->UnitAttackedEvent)
            visualizer.Attacks().ChainAttack(event->UnitAttackedEvent, false, SpecialBlow, AbilityTypes::Goblinschreck);
        else if (added)
            visualizer.QueueVisualStep(Make<CastToTileVisualStep>(event->Caster, added->Tile, visualizer));
        if (added) {
            const auto together = visualizer.ParallelBlock();
            visualizer.Visit(added);
            visualizer.QueueVisualStep(Make<ShowEFXOnTileVisualStep>(std::vector{visualizer.ViewOf(added->Tile)},
                                                                     "Ability_BazookaSkillHit01"));
        }
        if (event->CollectItemEvent) visualizer.Visit(event->CollectItemEvent);
    }
    if (added) visualizer.UpdateNeighbouringBuffs(added->Tile);
    ShowRest(visualizer, *event->Events, {added, event->UnitAttackedEvent, event->CollectItemEvent});
}

/// A summoned regiment has no result of its own, so another of its side carries home what it collects.
static UnitResult* ResultOfCollector(IViewDataSourceDelegate& units, const BattleLogic::BaseUnit& unit) {
    if (UnitResult* own = units.GetUnitResult(unit)) return own;
    for (const Link<BattleLogic::TileObject> object : unit.Owner()->GetUnits())
        if (const Link<BattleLogic::BaseUnit> mate = object->AsUnit())
            if (UnitResult* result = units.GetUnitResult(*mate)) return result;
    return nullptr;
}

void Show(const Ptr<CollectItemEvent>& event, Visualizer& visualizer) {
    IViewDataSourceDelegate& units = visualizer.UnitsDelegate();
    const auto collects =
        Make<CollectItemVisualStep>(units.GetTileItemView(*event->Item), visualizer.ViewOf(event->Unit));
    // The tooltip still asks to move a regiment there.
    collects->SetOnExecuteFinish([&hud = visualizer.BattleHud()] { hud.TerrainTooltip->Hide(); });
    visualizer.QueueVisualStep(collects);
    if (UnitResult* result = ResultOfCollector(units, *event->Unit)) {
        result->ItemIds.push_back(event->Item->ItemId());
        visualizer.ResultsInfo().MarkWagonTurn();
    }
    units.RemoveTileItem(*event->Item);
}

void Show(const Ptr<TreePlantedEvent>& event, Visualizer& visualizer) {
    const Ptr<UnitAddedEvent>& tree = event->UnitAddedEvent;
    if (tree) {
        const auto together = visualizer.ParallelBlock();
        visualizer.QueueVisualStep(Make<CastToTileVisualStep>(event->Caster, tree->Tile, visualizer));
        visualizer.Visit(tree);
        if (event->CollectItemEvent) visualizer.Visit(event->CollectItemEvent);
    }
    if (tree) visualizer.UpdateNeighbouringBuffs(tree->Tile);
    ShowConsequences(visualizer, *event->Events, {tree, event->CollectItemEvent});
}

void Show(const Ptr<TreeHealedEvent>& event, Visualizer& visualizer) {
    const auto together = visualizer.ParallelBlock();
    QueueTreeAnimation(event->Healer, visualizer);
    for (const Ptr<HealEffectEvent>& heal : event->Heals) visualizer.Visit(heal);
}

void Show(const Ptr<TreeCorruptedEvent>& event, Visualizer& visualizer) {
    {
        const auto together = visualizer.ParallelBlock();
        QueueTreeAnimation(event->Corrupter, visualizer);
        for (const Ptr<DamageReceivedEvent>& corruption : event->Corruptions) {
            visualizer.Visit(corruption);
            std::erase(event->Events->Events, corruption);
        }
    }
    ShowRest(visualizer, *event->Events);
}

void Show(const Ptr<MortarEvent>& event, Visualizer& visualizer) {
    if (event->WaitsForReload) return ShowMortarReload(*event, visualizer);
    if (!event->Hits.empty()) ShowMortarShot(*event, visualizer);
    ShowConsequences(visualizer, *event->Events, AllOf<UnitAttackedEvent>(*event->Events));
}

}  // namespace Diza::ShownEvents
