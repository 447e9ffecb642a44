#include "assets/IResourcesManager.h"
#include "assets/settings/ParticleConstantsSettings.h"
#include "battle/view/BattleAttacks.h"
#include "battle/view/BattleEffects.h"
#include "battle/view/abilities/attackViewConfigs.h"
#include "battle/view/handlers/shownEvents.h"
#include "battle/view/steps/attackSteps.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/logging/faults.h"
#include "rules/abilities/attacks/ThroughShotAbility.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/logic/board/HexMath.h"
#include "visuals/EffectServices.h"

// Attacks that hit several units.
namespace Diza::ShownEvents {

void Show(const Ptr<SlamEvent>& event, Visualizer& visualizer) {
    if (!event->Attacks.empty()) {
        visualizer.Attacks().ChainAttack(event->Attacks.front(), false, SpecialBlow, AbilityTypes::Slam);
        std::vector<Visualizer::Attack> hits(event->Attacks.begin() + 1, event->Attacks.end());
        std::ranges::stable_partition(hits, [&](const auto& hit) { return hit->Defender != event->Caster; });
        visualizer.Attacks().HurtEverybody(hits, false, true);
    }
    ShowRest(visualizer, *event->Events, AllOf<UnitAttackedEvent>(*event->Events));
}

void Show(const Ptr<ExplodeEvent>& event, Visualizer& visualizer) {
    const Link<ITile> tile = event->Attacker->CurrentTile();
    DebugLog::Info("ExplodeEvent fired: {0}", tile ? tile->ToString() : "");
    visualizer.Attacks().HurtEverybody(event->Events->All<UnitAttackedEvent>(), false, true);
    ShowRest(visualizer, *event->Events, AllOf<UnitAttackedEvent>(*event->Events));
}

void Show(const Ptr<FuriousWhirlwindEvent>& event, Visualizer& visualizer) {
    visualizer.Attacks().EnqueueAoEEvent(AbilityTypes::FuriousWhirlwind, event->Attacker, event->Events->Events, Cast);
}

void Show(const Ptr<NovaEvent>& event, Visualizer& visualizer) {
    if (const PrefabAssetReference& effect = EffectServices::Particles().NovaVfx())
        visualizer.ResourcesManager().PreloadAssetBundlesForAssets({effect});
    else
        RecordFault("[NovaVfx]", "Could not load fx for Lightnining nova ability, Check the Particles settings SO");
    visualizer.Attacks().EnqueueAoEEvent(AbilityTypes::LightningNova, event->Attacker, event->Events->Events, Cast);
}

/// All hits land together, after the time that the volley needs to fly.
void Show(const Ptr<MultiTargetsAttackEvent>& event, Visualizer& visualizer) {
    const SequenceEvent& batch = *event->SequenceEvent;
    const auto* timing = ViewConfig<IAttackDuration>(visualizer, event->Definition);
    if (!timing) return ShowRest(visualizer, batch);
    const auto* attackLook = dynamic_cast<const IAttackVFX*>(timing);
    const auto* hitLook = dynamic_cast<const IHitVFX*>(timing);

    const auto inOrder = visualizer.SequentialBlock();
    ShowRest(visualizer, batch, AllOf<UnitAttackedEvent>(batch));
    const auto volley = visualizer.ParallelBlock();
    if (attackLook) visualizer.Effects().QueueEfxOnUnit(attackLook->AttackVFX(), event->Caster);
    visualizer.QueueVisualStep(Make<CastToTileVisualStep>(event->Caster, event->To, visualizer));
    const auto flight = visualizer.SequentialBlock();
    QueueWait(visualizer, timing->AttackDuration());
    const auto hits = visualizer.ParallelBlock();
    for (const Ptr<UnitAttackedEvent>& attack : batch.All<UnitAttackedEvent>()) {
        visualizer.Attacks().HurtUnit(attack, false);
        if (hitLook) visualizer.Effects().QueueEfxOnUnit(hitLook->HitVFX(), attack->Defender);
    }
}

/// The units of the line are hit one after the other, without waiting for their reactions.
void Show(const Ptr<ThroughShotEvent>& event, Visualizer& visualizer) {
    const SequenceEvent& batch = *event->SequenceEvent;
    const auto* config = ViewConfig<IThroughShotViewConfig>(visualizer, event->Definition);
    if (!config) return ShowRest(visualizer, batch);

    const auto inOrder = visualizer.SequentialBlock();
    ShowRest(visualizer, batch, AllOf<UnitAttackedEvent>(batch));
    const auto shot = visualizer.ParallelBlock();
    visualizer.QueueVisualStep(Make<CastToTileVisualStep>(event->Caster, event->To, visualizer));
    const auto flight = visualizer.SequentialBlock();
    QueueWait(visualizer, config->AttackDuration());
    Link<ITile> previous = event->Caster->CurrentTile();
    for (const Ptr<UnitAttackedEvent>& attack : batch.All<UnitAttackedEvent>()) {
        const Link<ITile> tile = attack->Defender->CurrentTile();
        const int distance = HexMath::Distance(*tile, *std::exchange(previous, tile));
        const auto fork = visualizer.ForkBlock();
        if (distance > 0) QueueWait(visualizer, config->DurationPerHexTile() * static_cast<float>(distance));
        if (attack->DefenderDied)
            visualizer.Effects().QueueEfxOnTile(config->TargetEfx(), tile);
        else
            visualizer.Effects().QueueEfxOnUnit(config->TargetEfx(), attack->Defender);
        visualizer.Attacks().HurtUnit(attack, false);
    }
}

}  // namespace Diza::ShownEvents
