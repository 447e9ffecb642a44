#include "battle/view/BattleAttacks.h"
#include "battle/view/BattleEffects.h"
#include "battle/view/abilities/attackViewConfigs.h"
#include "battle/view/handlers/shownEvents.h"
#include "battle/view/steps/MovementVisualStep.h"
#include "battle/view/steps/attackSteps.h"
#include "battle/view/units/UnitView.h"
#include "foundation/logging/DebugLog.h"
#include "frame/naming/Assets.h"
#include "rules/abilities/passives/CounterShockAbility.h"
#include "rules/abilities/spells/ReturnToDustAbility.h"
#include "rules/definitions/AbilityTypes.h"
#include "visuals/effects/GeoFxTrigger.h"
#include "visuals/particles/AParticle.h"
#include "visuals/particles/ParticleFXUnitController.h"

// Attacks on one unit, and the abilities that are built around them.
namespace Diza::ShownEvents {

namespace {

/// A shot that goes through several units is shown by an event of its own, which doesn't know the skill.
void NameSkillOfShot(const BaseAttackSkillEvent& event, Link<BaseUnit> caster, AbilityTypes ability,
                     Visualizer& visualizer) {
    if (!event.Attack && !event.LightingAttack) QueueAnnouncement(visualizer, caster, ability);
}

/// Shows the blow, a mark on a surviving defender, the lightning, and then the remaining events of the batch.
void ShowAttackSkill(const BaseAttackSkillEvent& event, Link<BaseUnit> caster, const SequenceEvent& batch,
                     AbilityTypes ability, Interaction interaction, Visualizer& visualizer,
                     std::function<void(UnitView&)> mark = nullptr) {
    NameSkillOfShot(event, caster, ability, visualizer);
    if (event.Attack) {
        visualizer.Attacks().ChainAttack(event.Attack, false, interaction, ability);
        if (mark && !event.Attack->DefenderDied) QueueOnView(visualizer, event.Attack->Defender, std::move(mark));
    }
    if (event.LightingAttack)
        visualizer.Attacks().EnqueueChainLightningEvent(*event.LightingAttack, ability, interaction);
    ShowRest(visualizer, batch, {event.Attack, event.LightingAttack});
}

void ShowCounterShock(const UnitAttackedEvent& attack, bool canCounterAgain, IVisualStep& hurt,
                      Visualizer& visualizer) {
    namespace Assets = NamingConventions::Assets;
    if (UnitView* victim = visualizer.ViewOf(attack.Defender)) {
        AnnounceAbility(*victim, AbilityTypes::CounterShock);
        Make<NormalParticle>(Assets::ParticleName(Assets::GenericParticleCounter, 1))
            ->Load(victim->GetRootTransform(), false);
    }
    hurt.Execute();  // runs beside the queue, which doesn't wait for it

    const UnitView* owner = visualizer.ViewOf(attack.Attacker);
    auto* particles = owner ? owner->GetController<ParticleFXUnitController>() : nullptr;
    if (!particles) return;
    if (canCounterAgain)
        particles->ShowParticleEffect(ParticleEffectType::CounterShockGlow);
    else
        particles->HideParticleEffect(ParticleEffectType::CounterShockGlow);
}

}  // namespace

void Show(const Ptr<UnitAttackedEvent>& event, Visualizer& visualizer) {
    visualizer.Attacks().ChainAttack(event, false, event->AnimationID, AbilityTypes::None);
}

/// The counter-attack starts at the moment when the blow that it answers lands.
void Show(const Ptr<CounteredEvent>& event, Visualizer& visualizer) {
    const Ptr<UnitAttackedEvent> attack = event->Events->First<UnitAttackedEvent>();
    if (!attack) return;
    const Link<CounterShockAbility> ability = attack->Attacker->FindAbility<CounterShockAbility>();
    const auto counter = [&visualizer, attack, canCounterAgain = ability && !ability->Used(),
                          hurt = visualizer.Attacks().GetHurtUnitStep(attack, false)] {
        ShowCounterShock(*attack, canCounterAgain, *hurt, visualizer);
    };
    const auto blow = visualizer.VisualSteps().GetLatestEnqueuedStep().As<AttackVisualStep>();
    if (blow && !blow->HasHit())
        blow->EnqueueOnDefenderGotHit([counter](const auto*) { counter(); });
    else
        QueueAction(visualizer, counter);

    std::erase(event->Events->Events, attack);
    ShowRest(visualizer, *event->Events);
}

void Show(const Ptr<VfxAttackEvent>& event, Visualizer& visualizer) {
    const auto* config = ViewConfig<ISelfEfxConfig>(visualizer, event->Definition);
    for (const GameEvent& member : event->SequenceEvent->Events) {
        if (!config || !member.As<UnitAttackedEvent>()) {
            visualizer.Visit(member);
            continue;
        }
        const auto together = visualizer.ParallelBlock();
        visualizer.Effects().QueueEfxOnUnit(config->SelfEfx(), event->Caster);
        visualizer.Visit(member);
    }
}

void Show(const Ptr<ChainLightingEvent>& event, Visualizer& visualizer) {
    visualizer.Attacks().EnqueueChainLightningEvent(*event, AbilityTypes::None, PlainBlow);
}

void Show(const Ptr<ImpaleEvent>& event, Visualizer& visualizer) {
    ShowAttackSkill(*event, event->Attacker, *event->Events, AbilityTypes::Impale, PlainBlow, visualizer,
                    [&visualizer](UnitView& defender) { visualizer.Attacks().ShowImpale(defender.Unit()); });
}

void Show(const Ptr<DeviousStrikeEvent>& event, Visualizer& visualizer) {
    ShowAttackSkill(*event, event->Caster, *event->Events, AbilityTypes::DeviousStrike, SkillBlow, visualizer);
}

void Show(const Ptr<WeaknessEvent>& event, Visualizer& visualizer) {
    ShowAttackSkill(*event, event->Caster, *event->Events, AbilityTypes::Weakness, SkillBlow, visualizer,
                    [](UnitView& defender) { GeoFxTrigger::SpawnCripplingShotHitFx(defender.GetRootTransform()); });
}

void Show(const Ptr<MonsterSlayerEvent>& event, Visualizer& visualizer) {
    NameSkillOfShot(*event, event->Attacker, AbilityTypes::MonsterSlayer, visualizer);
    if (event->LightingAttack)
        visualizer.Attacks().EnqueueChainLightningEvent(*event->LightingAttack, AbilityTypes::MonsterSlayer, PlainBlow);
    else if (event->Attack)
        visualizer.Attacks().ChainAttack(event->Attack, false, SpecialBlow, AbilityTypes::MonsterSlayer);
    ShowConsequences(visualizer, *event->Events, {event->Attack, event->LightingAttack});
}

void Show(const Ptr<ReturnToDustEvent>& event, Visualizer& visualizer) {
    const auto* config = ViewConfig<IReturnToDustViewConfig>(visualizer, event->Definition);
    if (!config || !event->Attack)
        return ShowAttackSkill(*event, event->Caster, *event->Events, AbilityTypes::ReturnToDust, Cast, visualizer);
    {
        const bool kills = event->Attack->DefenderDied;
        const Visualizer::Step hitEffect = visualizer.Effects().EfxOnUnitVisualStep(
            kills ? config->GetHitKillEfx() : config->GetHitEfx(), event->Attack->Defender);
        const auto together = visualizer.ParallelBlock();
        visualizer.Attacks()
            .ChainAttack(event->Attack, false, Cast, AbilityTypes::ReturnToDust)
            ->EnqueueOnDefenderGotHit([hitEffect](const auto*) { hitEffect->Execute(); });
        visualizer.Effects().QueueEfxOnUnit(kills ? config->GetAttackKillEfx() : config->GetAttackEfx(), event->Caster);
    }
    ShowRest(visualizer, *event->Events, {event->Attack, event->LightingAttack});
}

void Show(const Ptr<LockEvent>& event, Visualizer& visualizer) {
    if (const auto attack = event->Events->First<UnitAttackedEvent>())
        visualizer.Attacks().ChainAttack(attack, false, SkillBlow, AbilityTypes::Lock);
    QueueAction(visualizer, [&visualizer, event] {
        visualizer.UpdateBuffs(event->Attacker);
        visualizer.UpdateBuffs(event->Target);
    });
    GameEvents shown = AllOf<UnitAttackedEvent>(*event->Events);
    // A change of what its blows are worth ends the effects on a unit, and so would take the lock off at once.
    std::ranges::copy(AllOf<BonusPostMultiplierChangedEvent>(*event->Events), std::back_inserter(shown));
    ShowRest(visualizer, *event->Events, shown);
}

void Show(const Ptr<DevourEvent>& event, Visualizer& visualizer) {
    if (event->AttackEvent)
        visualizer.Attacks().ChainAttack(event->AttackEvent, false, SkillBlow, AbilityTypes::Devour);
    if (event->HealEvent && event->HealEvent->Hitpoints > 0) visualizer.Visit(event->HealEvent);
    ShowRest(visualizer, *event->Events, {event->AttackEvent, event->HealEvent});
}

void Show(const Ptr<CripplingShotEvent>& event, Visualizer& visualizer) {
    GeoFxTrigger::PreloadCripplingShotHitFx();
    if (event->Attack) visualizer.Attacks().ChainAttack(event->Attack, false, SpecialBlow, AbilityTypes::CripplingShot);
    if (event->Buff) visualizer.Visit(event->Buff);
    ShowRest(visualizer, *event->Events, {event->Attack, event->Buff});
}

void Show(const Ptr<DualShotEvent>& event, Visualizer& visualizer) {
    int interaction = SpecialBlow;
    AbilityTypes ability = AbilityTypes::DualShot;  // only the first shot shows the ability's name
    for (const Ptr<UnitAttackedEvent>& attack : event->Events->All<UnitAttackedEvent>())
        visualizer.Attacks().ChainAttack(attack, false, interaction++, std::exchange(ability, AbilityTypes::None));
    ShowConsequences(visualizer, *event->Events, AllOf<UnitAttackedEvent>(*event->Events));
}

void Show(const Ptr<RetributionEvent>& event, Visualizer& visualizer) {
    for (const Ptr<UnitAttackedEvent>& attack : event->Events->All<UnitAttackedEvent>())
        visualizer.Attacks().ChainAttack(attack, false, SpecialBlow, AbilityTypes::Retribution);
    ShowConsequences(visualizer, *event->Events, AllOf<UnitAttackedEvent>(*event->Events));
}

void Show(const Ptr<PushedBackEvent>& event, Visualizer& visualizer) {
    for (const GameEvent& member : event->Events->Events) {
        if (const auto attack = member.As<UnitAttackedEvent>()) {
            visualizer.Attacks().ChainAttack(attack, false, Cast, AbilityTypes::PushBack);
        } else if (const auto move = member.As<UnitMovedEvent>()) {
            const Link<BaseUnit> moved = move->Unit->AsUnit();
            if (moved && !moved->DamageSystem().IsDead())
                visualizer.QueueVisualStep(visualizer.MoveStepFromEvent(move, false));
        } else {
            visualizer.Visit(member);
        }
        const IGameStateEvent& kind = *member;
        DebugLog::Info("pushbackEvent:{0}", base::ReadableName(typeid(kind).name()));
    }
}

/// Both units change places at the same time; then the attack follows.
void Show(const Ptr<LanceDancedEvent>& event, Visualizer& visualizer) {
    if (event->AttackerMove) {
        const Ptr<MovementVisualStep> step = visualizer.MoveStepFromEvent(event->AttackerMove, false);
        step->WaitForAnimationFinish = false;
        visualizer.QueueVisualStep(step);
    }
    if (event->DefenderMove) visualizer.QueueVisualStep(visualizer.MoveStepFromEvent(event->DefenderMove, false));
    if (event->Attack) visualizer.Attacks().ChainAttack(event->Attack, false, PlainBlow, AbilityTypes::LanceDance);
    ShowConsequences(visualizer, *event->Events, {event->AttackerMove, event->DefenderMove, event->Attack});
}

}  // namespace Diza::ShownEvents
