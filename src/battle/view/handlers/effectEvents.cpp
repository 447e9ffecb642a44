#include "base/Guard.h"
#include "battle/runner/BattleRunner.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/infotexts/Generators.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/view/BattleAttacks.h"
#include "battle/view/BattleEffects.h"
#include "battle/view/board/TileView.h"
#include "battle/view/handlers/shownEvents.h"
#include "battle/view/steps/attackSteps.h"
#include "battle/view/steps/boardSteps.h"
#include "battle/view/units/UnitView.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/logic/board/TerrainEffects.h"
#include "rules/logic/board/TileHelpers.h"
#include "visuals/camera/CameraSettings.h"
#include "visuals/camera/ICameraService.h"
#include "visuals/effects/GeoFxTrigger.h"

// Damage and healing without an attack, fire, buffs, and the effects that abilities show on their own unit.
namespace Diza::ShownEvents {

namespace {

constexpr const char* FireParticle = "Env_Fire_01";

/// The life that a raid's beast loses for its alliance is read from here, and bleeding and fire count, too.
void CountLoss(const DamageReceivedEvent& event, Visualizer& visualizer) {
    const DamagePart* loss = FirstOfType(event.DamageParts, DamagePartType::Capped);
    UnitResult* result = visualizer.UnitsDelegate().GetUnitResult(*event.Defender);
    if (loss && result) result->Statistics.TotalHitpointsLost += loss->Amount();
}

}  // namespace

void Show(const Ptr<DamageReceivedEvent>& event, Visualizer& visualizer) {
    CountLoss(*event, visualizer);
    const Link<BaseUnit> defender = event->Defender;
    const auto removal = Make<BITandDeathAnimationSynchonization>(
        Guard(&visualizer, [&visualizer, defender] { visualizer.Attacks().RemoveBodyFromBattleField(defender); }));
    const Ptr<UnitVisualInfo> snapshot = visualizer.Runner().GetSnapshotVisualInfo(*defender);

    const auto onHit = [&visualizer, event, removal, snapshot] {
        UnitView* view = visualizer.ViewOf(event->Defender);
        if (!view) return;
        visualizer.Attacks().ShowStrength(*view, *snapshot);
        Generators::AddDamageToQueue(*event, view->BITQueue());
        view->StartQueue();
        if (!event->DefenderDied) return;
        visualizer.Attacks().ShowUIXP(event->Defender);
        view->BITQueue().WhenFinished([removal] { removal->HandleOnBITQueueFinished(); });
    };
    visualizer.QueueVisualStep(Make<EffectDamageVisualStep>(
        visualizer.UnitsDelegate(), defender, event->Damage, event->DefenderDied,
        [removal] { removal->HandleOnVisualStepFinished(); }, onHit));
}

void Show(const Ptr<HealEffectEvent>& event, Visualizer& visualizer) {
    const Ptr<UnitVisualInfo> snapshot = visualizer.Runner().GetSnapshotVisualInfo(*event->Unit);
    const auto step = Make<EffectHealVisualStep>();
    step->SetOnExecuteFinish([&visualizer, event, snapshot] {
        if (UnitResult* result = visualizer.UnitsDelegate().GetUnitResult(*event->Unit))
            result->Statistics.StackSizeLeft = snapshot->StackSize();
        UnitView* view = visualizer.ViewOf(event->Unit);
        if (!view) return;
        visualizer.Attacks().ShowStrength(*view, *snapshot);
        if (event->Hitpoints <= 0) return;
        Generators::AddRecoveredUnits(event->Soldiers, view->BITQueue());
        view->StartQueue();
    });
    visualizer.QueueVisualStep(step);
}

void Show(const Ptr<FireEffectActivatedEvent>& event, Visualizer& visualizer) {
    ShowParticleOnTileVisualStep::Show(visualizer.ViewOf(event->Tile), FireParticle);
}

void Show(const Ptr<FireEffectDeactivatedEvent>& event, Visualizer& visualizer) {
    QueueAction(visualizer, [&visualizer, tile = event->Tile()] {
        const Board& board = visualizer.Runner().GetBoard();
        const bool stillBurns = std::ranges::any_of(
            tile->TerrainEffects(board), [](Link<TerrainEffect> effect) { return bool(effect.As<FireEffect>()); });
        if (TileView* view = visualizer.ViewOf(tile); view && !stillBurns) view->RemoveParticle(FireParticle);
        if (const Link<BaseUnit> unit = TileHelpers::UnitOn(*tile, board)) visualizer.UpdateBuffs(unit);
    });
}

void Show(const Ptr<RainOfFireEvent>& event, Visualizer& visualizer) {
    const auto fires = event->Events->All<FireEffectActivatedEvent>();
    if (fires.empty()) return;
    std::vector<TileView*> tiles;
    std::vector<UnitView*> units;
    for (const Ptr<FireEffectActivatedEvent>& fire : fires) {
        tiles.push_back(visualizer.ViewOf(fire->Tile));
        units.push_back(visualizer.ViewOf(TileHelpers::UnitOn(*fire->Tile, visualizer.Runner().GetBoard())));
    }

    UnitView* caster = visualizer.ViewOf(event->Attacker);
    const Link<ITile> lookAt = visualizer.Runner().lookAtTile(*event->Attacker->CurrentTile(), *fires.front()->Tile);
    const auto announce = [caster] {
        if (caster) AnnounceAbility(*caster, AbilityTypes::RainOfFire);
    };
    const auto shake = [&visualizer](const auto*) { visualizer.CameraService().Shake(CameraSettings::RAINOFFIRE); };
    visualizer.QueueVisualStep(Make<FakeAttackVisualStep>(caster, visualizer.ViewOf(lookAt), Cast, false, false,
                                                          AbilityTypes::None, announce, shake));
    visualizer.QueueVisualStep(Make<ShowParticleOnTileVisualStep>(tiles, FireParticle));
    visualizer.QueueVisualStep(Make<AddBuffToUnitsVisualStep>(visualizer.BattleHud(), units, BuffTypes::Fire));
    ShowConsequences(visualizer, *event->Events, {fires.begin(), fires.end()});
}

void Show(const Ptr<BuffChangedEvent>& event, Visualizer& visualizer) {
    if (event->Unit->HP() < 1 || !event->Buff.As<MovementOverrideDebuff>()) return;
    QueueOnView(visualizer, event->Unit, [&visualizer, event](UnitView& view) {
        if (event->WasAdded) {
            GeoFxTrigger::SpawnCripplingShotHitFx(view.GetRootTransform());
            Generators::AddRuleToQueue("Debuffed_Crippled", view.BITQueue());
        } else {
            GeoFxTrigger::RemoveGeoFxs(view.GetRootTransform());
        }
        view.StartQueue();
        visualizer.UpdateBuffs(event->Unit);
    });
}

void Show(const Ptr<BonusPostMultiplierChangedEvent>& event, Visualizer& visualizer) {
    if (event->Unit->HP() < 1) return;
    QueueOnView(visualizer, event->Unit, [](UnitView& view) { GeoFxTrigger::RemoveGeoFxs(view.GetRootTransform()); });
}

void Show(const Ptr<UnitVfxWithDurationEvent>& event, Visualizer& visualizer) {
    if (event->HasEnded || event->Unit->DamageSystem().IsDead()) return;
    const auto* config = ViewConfig<IVfxWithDuration>(visualizer, event->Ability);
    if (!config) return;
    Callback create;
    event->UndoAction = visualizer.Effects().CreateEfxOnUnit(config->SelfEfx().at(event->Index), event->Unit, create);
    const auto inOrder = visualizer.SequentialBlock();
    QueueAction(visualizer, create);
    if (const float duration = config->SelfDuration().at(event->Index); duration > 0) QueueWait(visualizer, duration);
}

void Show(const Ptr<UnitHitVfxQueuingEvent>& event, Visualizer& visualizer) {
    if (event->Unit->DamageSystem().IsDead()) return;
    if (const auto* config = ViewConfig<IVfxWithDuration>(visualizer, event->Ability))
        visualizer.Effects().QueueHitVfxOnUnit(config->SelfEfx().at(event->Index), event->Unit);
}

void Show(const Ptr<VfxTriggerEvent>& event, Visualizer& visualizer) {
    if (event->Unit->DamageSystem().IsDead()) return;
    const auto* config = ViewConfig<IVfxTriggeredViewConfig>(visualizer, event->Ability);
    if (!config) return;
    Callback createSelf, createTarget;
    const Callback clearSelf = visualizer.Effects().CreateEfxOnUnit(config->SelfEfx(), event->Unit, createSelf);
    const Callback clearTarget = visualizer.Effects().CreateEfxOnUnit(config->TargetEfx(), event->Unit, createTarget);

    const auto inOrder = visualizer.SequentialBlock();
    QueueAction(visualizer, createSelf);
    QueueWait(visualizer, config->SelfDuration());
    QueueAction(visualizer, clearSelf);
    QueueAction(visualizer, createTarget);
    QueueWait(visualizer, config->TargetDuration());
    QueueAction(visualizer, clearTarget);
}

}  // namespace Diza::ShownEvents
