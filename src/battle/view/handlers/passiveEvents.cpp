#include "base/Random.h"
#include "battle/view/BattleEffects.h"
#include "battle/view/abilities/attackViewConfigs.h"
#include "battle/view/abilities/passiveViewConfigs.h"
#include "battle/view/handlers/shownEvents.h"
#include "battle/view/units/UnitView.h"
#include "engine/drawing/Renderer.h"
#include "rules/abilities/passives/DamagePassives.h"
#include "rules/abilities/passives/DesecratedPlagueAbility.h"
#include "rules/abilities/passives/ReignInBloodAbility.h"
#include "rules/abilities/passives/ScarabAbility.h"
#include "rules/abilities/passives/UnholyRegenerationAbility.h"
#include "rules/abilities/spells/SunLanceAbility.h"
#include "rules/definitions/AbilityTypes.h"
#include "visuals/behaviours/timedScripts.h"
#include "visuals/particles/ParticleFXUnitController.h"

// Passive abilities, which show as effects on and between units. They must never draw from the battle's random numbers.
namespace Diza::ShownEvents {

namespace {

/// The effects of an aura on one unit: one flashes when the aura answers a hit, another one loops until the aura ends.
class ShownAura final : public Object {
public:
    ShownAura(const PassiveAuraEvent& event, PrefabAssetReference hitEffect, Visualizer& visualizer)
        : _target(event.Target),
          _answers(event.AttackerChecker),
          _hitEffect(std::move(hitEffect)),
          _visualizer(&visualizer) {}

    void Created() override { _target->OnHitEventHandler.Add(this, &ShownAura::OnHit); }

    void End() {
        _target->OnHitEventHandler.Remove(this, &ShownAura::OnHit);
        CallIfSet(EndLoop);
    }

    Callback EndLoop;

private:
    void OnHit(Link<BaseUnit> attacker) {
        if (attacker && _visualizer && _hitEffect && _answers(*attacker, *_target))
            _visualizer->Effects().QueueEfxOnUnit(_hitEffect, _target);
    }

    Link<BaseUnit> _target;
    PassiveAuraEvent::Checker _answers;
    PrefabAssetReference _hitEffect;
    Ref<Visualizer> _visualizer;
};

const PrefabAssetReference& AnyOf(const std::vector<PrefabAssetReference>& effects) {
    return effects.at(static_cast<size_t>(Random::Range(0, static_cast<int>(effects.size()))));
}

/// Returns the angle around the owner, in degrees, at which the effect of its newest stack stands.
float StackAngle(int stackSize, int maxStack) {
    return 360 / static_cast<float>(std::max(maxStack, 1)) * static_cast<float>(stackSize);
}

void QueueSelfEffect(const Ptr<const IAbilityDefinition>& definition, Link<BaseUnit> unit, Visualizer& visualizer) {
    if (const auto* config = ViewConfig<ISelfEfxConfig>(visualizer, definition))
        visualizer.Effects().QueueEfxOnUnit(config->SelfEfx(), unit);
}

}  // namespace

void Show(const Ptr<PassiveAuraEvent>& event, Visualizer& visualizer) {
    if (event->HasEnded) return;
    const auto* config = ViewConfig<IPassiveAuraViewConfig>(visualizer, event->Definition);
    if (!config) return;
    CallIfSet(event->EndAction);  // Ends the effect if the event has been shown before.
    const auto aura = Make<ShownAura>(*event, config->AllyHitVfx(), visualizer);
    event->EndAction = [aura] { aura->End(); };

    if (event->Caster == event->Target)
        return visualizer.Effects().QueueEfxOnUnitWithEndLoopAction(config->SelfEfx(), event->Caster, aura->EndLoop);
    const auto inOrder = visualizer.SequentialBlock();
    QueueWait(visualizer, config->AllyActivationDuration());
    visualizer.QueueVisualStep(visualizer.Effects().CreateObjectInTheMiddle(
        config->AllyActivationVfx(), event->Caster->CurrentTile(), event->Target->CurrentTile()));
    QueueWait(visualizer, config->AllyActivationDuration());
    visualizer.Effects().QueueEfxOnUnitWithEndLoopAction(config->AllyEffectVfx(), event->Target, aura->EndLoop);
}

void Show(const Ptr<WeAreLegionEvent>& event, Visualizer& visualizer) {
    if (event->Allies.empty()) return;
    const auto* config = ViewConfig<IWeAreLegionViewConfig>(visualizer, event->Ability);
    if (!config) return;

    const auto inOrder = visualizer.SequentialBlock();
    visualizer.Effects().QueueEfxOnUnit(config->StarterVFX(), event->Caster);
    QueueWait(visualizer, config->AllyTime());
    {
        const auto together = visualizer.ParallelBlock();
        for (const Link<BaseUnit> ally : event->Allies) {
            const auto gift = visualizer.SequentialBlock();
            if (const float delay = Random::Range(0.0f, config->AllyRandomDelay()); delay > 0)
                QueueWait(visualizer, delay);
            visualizer.Effects().QueueEfxOnUnit(config->AllyVFX(), ally);
            QueueWait(visualizer, config->InfluenceDelayAfterAlly());
            visualizer.QueueVisualStep(visualizer.Effects().CreateObjectInTheMiddle(
                config->InfluenceVFX(), event->Caster->CurrentTile(), ally->CurrentTile()));
            QueueWait(visualizer, config->HitDelayAfterInfluence());
            visualizer.Effects().QueueEfxOnUnit(config->HitVFX(), event->Caster);
        }
    }
    QueueWait(visualizer, config->PowerDelayAfterHit());
    visualizer.Effects().QueueEfxOnUnit(config->PowerVFX(), event->Caster);
}

void Show(const Ptr<ReignInBloodEvent>& event, Visualizer& visualizer) {
    if (event->Owner->DamageSystem().IsDead()) return;
    const auto* config = ViewConfig<IReignInBloodViewConfig>(visualizer, event->Definition);
    if (!config) return;
    const auto animate = [duration = config->DeadDuration(),
                          parameter = config->DeadMaterialParam()](engine::SceneObject& stream) {
        const auto* renderer = stream.GetInChildren<engine::Renderer>();
        if (!renderer || !renderer->SharedMaterial()) return;
        auto& animator = stream.AddComponent<AnimateMaterialParam>();
        animator.Duration = duration;
        animator.Material = renderer->SharedMaterial();
        animator.Parameter = parameter;
    };

    const auto inOrder = visualizer.SequentialBlock();
    visualizer.QueueVisualStep(visualizer.Effects().CreateObjectInTheMiddle(
        AnyOf(config->DeadVFXs()), event->DeadUnit->CurrentTile(), event->Owner->CurrentTile(), animate));
    QueueWait(visualizer, config->DeadDuration());
    visualizer.Effects().QueueEfxOnUnit(config->HitVFX(), event->Owner);
    QueueWait(visualizer, config->HitDuration());
    visualizer.QueueVisualStep(visualizer.Effects().CreateObjectWithAnAngle(
        AnyOf(config->BuffVFX()), event->Owner, StackAngle(event->StackSize, event->MaxStack)));
}

void Show(const Ptr<SunLanceEvent>& event, Visualizer& visualizer) {
    if (event->HasEnded || event->Owner->DamageSystem().IsDead()) return;
    const auto* config = ViewConfig<ISunLanceViewConfig>(visualizer, event->Definition);
    if (!config) return;
    const Ptr<IUndoableVisualStep> step = visualizer.Effects().CreateObjectWithAnSyncAngle(
        config->BuffVFX(), event->Owner, StackAngle(event->StackSize, event->MaxStack));
    event->UndoAction = step->UndoAction;
    visualizer.QueueVisualStep(step);
}

void Show(const Ptr<ScarabEvent>& event, Visualizer& visualizer) {
    const auto* config = ViewConfig<IScarabViewConfig>(visualizer, event->Definition);
    if (!config) return;
    const PrefabAssetReference& effect = config->GetVfx(event->Type);
    if (event->Type != ScarabEvent::EventType::HealConnection)
        return visualizer.Effects().QueueEfxOnUnitDead(effect, event->Unit);

    const float flight = Random::Range(config->HealConnectionDurationMin(), config->HealConnectionDurationMax());
    visualizer.QueueVisualStep(visualizer.Effects().CreateMovingObject(effect, event->Unit, event->TargetUnit, flight));
    visualizer.Effects().QueueEfxOnUnit(config->HealVfx(), event->TargetUnit);
}

void Show(const Ptr<DesecratedPlagueEvent>& event, Visualizer& visualizer) {
    const auto* config = ViewConfig<IDesecratedPlagueViewConfig>(visualizer, event->Definition);
    if (!config) return ShowRest(visualizer, *event->SequenceEvent);
    visualizer.PlaySound(config->StartSound());

    const auto together = visualizer.ParallelBlock();
    float index = 0;
    for (const GameEvent& spawn : event->SequenceEvent->Events) {
        const auto inOrder = visualizer.SequentialBlock();
        QueueWait(visualizer, config->DelayEachSpawn() * index++);
        visualizer.Visit(spawn);
    }
}

void Show(const Ptr<UnholyRegenerationEvent>& event, Visualizer& visualizer) {
    QueueSelfEffect(event->Definition, event->Caster, visualizer);
}

void Show(const Ptr<EternalServitudeEvent>& event, Visualizer& visualizer) {
    QueueSelfEffect(event->Definition, event->Caster, visualizer);
}

void Show(const Ptr<BloodFrenzyActivatedEvent>& event, Visualizer& visualizer) {
    QueueOnView(visualizer, event->Unit, [&visualizer](UnitView& view) {
        visualizer.UpdateBuffs(view.Unit());
        AnnounceAbility(view, AbilityTypes::BloodFrenzy);
        if (auto* particles = view.GetController<ParticleFXUnitController>())
            particles->ShowParticleEffect(ParticleEffectType::BloodFrenzy);
    });
}

}  // namespace Diza::ShownEvents
