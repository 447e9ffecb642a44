/*
 * Turns spell events into queued steps: usually a cast, then the spell's own effects, then
 * whatever the batch still holds. Handlers that need a view configuration fetch it first and fall
 * back to a plainer showing without it. The order comes from block guards: steps queued while a
 * guard is in scope belong to its block, so braces and the place of each guard decide what plays
 * in turn and what plays together. Events that a handler visits itself must be passed to ShowRest
 * as already shown, or they would play twice.
 */
#include "assets/IResourcesManager.h"
#include "battle/runner/BattleRunner.h"
#include "battle/view/BattleAttacks.h"
#include "battle/view/BattleEffects.h"
#include "battle/view/abilities/spellViewConfigs.h"
#include "battle/view/board/TileView.h"
#include "battle/view/handlers/shownEvents.h"
#include "battle/view/units/Unit3dView.h"
#include "battle/view/units/UnitView.h"
#include "rules/abilities/spells/IlluminatingCascadeAbility.h"
#include "rules/abilities/spells/PullOfTheGraveAbility.h"
#include "rules/abilities/spells/PurifyingLightAbility.h"
#include "rules/abilities/spells/SoulTradeAbility.h"
#include "rules/abilities/spells/UnholyRiftAbility.h"
#include "rules/definitions/AbilityTypes.h"
#include "visuals/effects/effectMovers.h"

// Spells: a cast, followed by effects that the ability's view configuration times.
namespace Diza::ShownEvents {

namespace {

Visualizer::Step CastStepOf(const CastSpellEvent& spell, Visualizer& visualizer, Link<ITile> towards = nullptr) {
    // Without a given tile the visualizer picks one for the caster to face.
    TileView* lookAt = towards ? visualizer.ViewOf(towards) : visualizer.FindBestLookAtTileForUnit(spell.Caster);
    return CastStep(visualizer, spell.Caster, lookAt, spell.AbilityTypes);
}

// Serves spells that are not a blow by the caster, and is also the fallback of several handlers
// below when their configuration is missing. Nothing is left out of the batch, so a handler must
// call it before it has visited any event itself.
void ShowPlainSpell(const CastSpellEvent& spell, Visualizer& visualizer) {
    const auto inOrder = visualizer.SequentialBlock();
    visualizer.QueueVisualStep(CastStepOf(spell, visualizer));
    ShowRest(visualizer, *spell.SequenceEvent);
}

template <class Place>
void QueueTimedEffect(const EffectAndDuration& effect, Link<Place> place, Visualizer& visualizer) {
    // The block of its own keeps effect and wait in order even when the caller is inside a
    // parallel block. The wait makes the block last for the effect's duration, so in a sequence
    // the next step starts only after it.
    const auto inOrder = visualizer.SequentialBlock();
    if constexpr (std::is_same_v<Place, ITile>)
        visualizer.Effects().QueueEfxOnTile(effect.Prefab, place);
    else
        visualizer.Effects().QueueEfxOnUnit(effect.Prefab, place);
    QueueWait(visualizer, effect.Duration);
}

void QueueCarrying(const RegimentAnimationContainer& carrier, Link<BaseUnit> unit, Visualizer& visualizer) {
    // The animator must stay on the unit for the whole duration, so the removal is queued behind
    // the wait. In a parallel block without this guard, the removal would not wait for it.
    const auto inOrder = visualizer.SequentialBlock();
    visualizer.QueueVisualStep(visualizer.Effects().CopyAnimatorToUnit(carrier.Container, unit));
    QueueWait(visualizer, carrier.Duration);
    visualizer.QueueVisualStep(visualizer.Effects().RemoveAnimatorFromUnit(unit));
}

/// The flight of a soul between a unit and the caster's weapon.
struct SoulTrail {
    PrefabAssetReference effect;
    // True if the soul flies from the unit to the caster, false for the way back.
    bool isTowardsCaster;
    float duration;
    float startVelocity;
    float endVelocity;
};

void QueueSoulTrail(const SoulTradeEvent& event, const SoulTrail& trail, Visualizer& visualizer) {
    // The prefab is loaded while queuing, but the views and the weapon's pivot are looked up when
    // the trail starts, so it follows the units as they are then. If the prefab, the pivot or the
    // other view is missing, no trail appears. The wait is queued in either case.
    const auto source = trail.effect ? visualizer.ResourcesManager().Get<engine::SceneObject>(trail.effect) : nullptr;
    const auto fork = visualizer.ForkBlock();
    QueueWait(visualizer, trail.duration);
    QueueOnView(visualizer, event.Caster, [&visualizer, source, trail, target = event.Target](UnitView& caster) {
        const UnitView* other = visualizer.ViewOf(target);
        Ref<engine::SceneObject> from = caster.View3d().GetPivotPoint(CharacterPivots::Weapon);
        Ref<engine::SceneObject> to = other ? other->GetTransform() : nullptr;
        if (!source || !from || !to) return;
        // The ends are set up as caster to unit. They must be swapped before the object is
        // created, because it is placed at the starting end.
        if (trail.isTowardsCaster) std::swap(from, to);
        const auto flying =
            visualizer.ResourcesManager().InstantiateObject(source, from->Transform().Position(), Quat());
        flying->SetName("SoulTradeTrail");
        flying->AddComponent<TrailBezierMover>().Init(from, to, trail.duration, trail.startVelocity, trail.endVelocity);
    });
}

void QueueStackUpdate(Link<BaseUnit> unit, Visualizer& visualizer) {
    // The visual info is fetched now, while the rules act, and the callback keeps it. Only the
    // view is looked up when the step runs.
    const Ptr<UnitVisualInfo> snapshot = visualizer.Runner().GetSnapshotVisualInfo(*unit);
    QueueOnView(visualizer, unit,
                [snapshot](UnitView& view) { view.UpdateStackSize(snapshot->StackSize(), snapshot->ResidualHP()); });
}

/// Shows the links one after the other. All of them end when the effects on the targets begin.
void QueueCascadeChain(const std::vector<CascadeTarget>& targets, const IIlluminatingCascadeViewConfig& config,
                       Visualizer& visualizer) {
    // Link i joins target i to target i + 1, so n targets give n - 1 links, and none leads from
    // the caster to the first target. With a first duration of 0.5 and a standard one of 0.3,
    // links 0, 1 and 2 start at 0.5, 0.8 and 1.1 seconds.
    const auto startOf = [&](size_t link) {
        return config.FirstLinkDuration() + config.StandardLinkDuration() * static_cast<float>(link);
    };
    // The last link has the index size - 2. Four targets and a delay of 0.4 give 0.5 + 2 * 0.3 +
    // 0.4 = 1.5 seconds. The maximum with 2 keeps the unsigned subtraction from wrapping around
    // for zero or one target; a single target then has no link, only its effect after the first
    // duration plus the delay.
    const float end = startOf(std::max<size_t>(targets.size(), 2) - 2) + config.LinkEndLoopDelay();

    const auto together = visualizer.ParallelBlock();
    for (size_t i = 0; i < targets.size(); ++i) {
        const Link<BaseUnit> current = targets[i].Unit;
        if (i + 1 < targets.size()) {
            const Link<BaseUnit> next = targets[i + 1].Unit;
            // The effect calls below receive these callbacks empty and fill them. QueueAction
            // takes a copy, so it must come after those calls, or it would queue an empty
            // callback.
            Callback endLink, endLinkHit;
            const auto link = visualizer.SequentialBlock();
            QueueWait(visualizer, startOf(i));
            visualizer.QueueVisualStep(visualizer.Effects().CreateObjectInTheMiddleWithEndLoopAction(
                i == 0 ? config.FirstLinkEfx() : config.StandardLinkEfx(), current->CurrentTile(), next->CurrentTile(),
                endLink));
            visualizer.Effects().QueueEfxOnUnitWithDestroyAction(config.LinkHitEfx(), next, endLinkHit);
            // Waits for what is left until the common end. In the example above, link 0 stays for
            // 1.0 second and link 2 for 0.4.
            QueueWait(visualizer, end - startOf(i));
            QueueAction(visualizer, endLink);
            QueueAction(visualizer, endLinkHit);
        }
        // The guard of the link has gone out of scope here, so this sequence runs beside it and
        // its wait counts from the start of the chain. The last target has no link of its own but
        // still gets its effect.
        const auto flash = visualizer.SequentialBlock();
        QueueWait(visualizer, end);
        visualizer.Effects().QueueEfxOnUnit(targets[i].IsFriendly ? config.HealEfx() : config.DamageEfx(), current);
    }
}

/// Shows all hits of a cascade together, and then their consequences. Each hit is a batch of its own.
void QueueCascadeHits(const SequenceEvent& batch, Visualizer& visualizer) {
    // The blows are gathered from all groups first, so that one call can show them at once instead
    // of group by group.
    std::vector<Visualizer::Attack> hits;
    for (const Ptr<SequenceEvent>& group : batch.All<SequenceEvent>())
        std::ranges::copy(group->All<UnitAttackedEvent>(), std::back_inserter(hits));
    visualizer.Attacks().HurtEverybody(hits, false, true);

    // Goes through the batch again in its own order. Each group is shown without its blows, which
    // have been shown above, and members that are not groups are visited as they are.
    for (const GameEvent& member : batch.Events)
        if (const auto group = member.As<SequenceEvent>())
            ShowRest(visualizer, *group, AllOf<UnitAttackedEvent>(*group));
        else
            visualizer.Visit(member);
}

}  // namespace

void Show(const Ptr<CastSpellEvent>& event, Visualizer& visualizer) {
    // Only the first attack in the batch is examined. If the caster made it, the spell is shown as
    // that blow; with no attack, or one by another unit, the caster makes the casting gesture.
    const auto blow = event->SequenceEvent->First<UnitAttackedEvent>();
    if (!blow || blow->Attacker != event->Caster) return ShowPlainSpell(*event, visualizer);
    const auto inOrder = visualizer.SequentialBlock();  // a blow needs no gesture before it
    // The name is queued separately here, because the cast step that would otherwise announce it
    // is missing.
    QueueAnnouncement(visualizer, event->Caster, event->AbilityTypes);
    ShowRest(visualizer, *event->SequenceEvent);
}

/// The light reaches farther tiles later. The changes on a tile are shown when the light reaches it.
void Show(const Ptr<PurifyingLightEvent>& event, Visualizer& visualizer) {
    const auto* config = ViewConfig<IPurifyingLightViewConfig>(visualizer, event->Definition);
    if (!config) return ShowPlainSpell(*event, visualizer);
    // Removable events are set aside, to be visited tile by tile in the loop below and then left
    // out of the rest.
    GameEvents onTiles;
    for (const GameEvent& member : event->SequenceEvent->Events)
        if (member.As<IRemovableEvent>()) onTiles.push_back(member);
    {
        const Vec3 origin = Link(visualizer.ViewOf(event->Caster->CurrentTile()))->Position();
        const auto together = visualizer.ParallelBlock();
        visualizer.QueueVisualStep(CastStepOf(*event, visualizer));
        visualizer.Effects().QueueEfxOnUnit(config->SelfEfx(), event->Caster);
        for (const Link<ITile> tile : event->AffectedTiles) {
            const TileView* view = visualizer.ViewOf(tile);
            if (!view) continue;
            const auto inOrder = visualizer.SequentialBlock();
            // The wait grows with the distance between the positions of the two tile views. With
            // an offset of 0.2, a duration per tile of 0.1 and a distance of 3, it is 0.2 + 3 *
            // 0.1 = 0.5 seconds.
            QueueWait(visualizer,
                      config->OffsetDuration() + Distance(origin, view->Position()) * config->DurationPerTile());
            const auto light = visualizer.ParallelBlock();
            visualizer.Effects().QueueEfxOnTile(config->TargetEfx(), tile);
            // Tiles are matched by place, not by pointer. Events without a tile match nowhere.
            for (const GameEvent& member : onTiles)
                if (const Link<ITile> place = member.As<IRemovableEvent>()->Tile(); place && place->IsSamePlace(*tile))
                    visualizer.Visit(member);
        }
    }
    // The braces above have closed the parallel block, so the remaining events come after the
    // light instead of beside it.
    const auto inOrder = visualizer.SequentialBlock();
    ShowRest(visualizer, *event->SequenceEvent, onTiles);
}

/// Shows strike, capture, carrying and release, while the cast plays beside them.
void Show(const Ptr<PullOfTheGraveEvent>& event, Visualizer& visualizer) {
    const auto* config = ViewConfig<IPullOfTheGraveViewConfig>(visualizer, event->Definition);
    if (!config) return ShowPlainSpell(*event, visualizer);
    // The move may be null. Strike and capture are then shown as usual, but there is no release
    // effect and no second carrying.
    const Ptr<UnitMovedEvent>& move = event->UnitMoveEvent;

    const auto inOrder = visualizer.SequentialBlock();
    {
        const auto fork = visualizer.ForkBlock();
        visualizer.Effects().QueueEfxOnUnit(config->SelfEfx(), event->Caster);
        // Inside the fork, the caster's closing effect needs a sequence of its own to come after
        // the cast.
        const auto cast = visualizer.SequentialBlock();
        visualizer.QueueVisualStep(CastStepOf(*event, visualizer));
        QueueTimedEffect(config->CasterEnd(), event->Caster, visualizer);
    }
    if (event->DamageReceivedEvent) {
        const auto together = visualizer.ParallelBlock();
        QueueTimedEffect(config->TargetStrike(), event->TargetUnit, visualizer);
        visualizer.Visit(event->DamageReceivedEvent);
    }
    QueueTimedEffect(config->TargetCapture(), event->TargetTile, visualizer);
    {
        // The release effect plays at the destination while the unit is still being carried. The
        // move itself is visited only after this block, so the unit does not leave its tile too
        // early.
        const auto together = visualizer.ParallelBlock();
        QueueCarrying(config->CaptureContainer(), event->TargetUnit, visualizer);
        if (move) QueueTimedEffect(config->TargetRelease(), move->Destination, visualizer);
    }
    if (move) {
        visualizer.Visit(move);
        QueueCarrying(config->ReleaseContainer(), move->Unit->AsUnit(), visualizer);
    }
    // Either of these may be null, which ShowRest tolerates.
    ShowRest(visualizer, *event->SequenceEvent, {move, event->DamageReceivedEvent});
}

/// The cast, the push and the rise of the new unit start together, each with its own delay.
void Show(const Ptr<UnholyRiftEvent>& event, Visualizer& visualizer) {
    const auto* config = ViewConfig<IUnholyRiftViewConfig>(visualizer, event->Definition);
    if (!config) return ShowPlainSpell(*event, visualizer);
    const Ptr<UnitAddedEvent>& risen = event->UnitAddedEvent;
    // If no unit rises there is no rift tile: the caster then faces a tile that the visualizer
    // picks, and the effect on the rift is left out. Damage and push are still shown.
    const Link<ITile> rift = risen ? risen->Tile : nullptr;
    {
        const auto together = visualizer.ParallelBlock();
        {
            const auto fork = visualizer.ForkBlock();
            QueueWait(visualizer, config->SelfTime());
            visualizer.QueueVisualStep(CastStepOf(*event, visualizer, rift));
            visualizer.Effects().QueueEfxOnUnit(config->SelfEfx(), event->Caster);
        }
        {
            const auto push = visualizer.SequentialBlock();
            QueueWait(visualizer, config->PushTime());
            if (rift) visualizer.Effects().QueueEfxOnTile(config->TargetEfx(), rift);
            if (event->DamageReceivedEvent) visualizer.Visit(event->DamageReceivedEvent);
            if (event->UnitMovedEvent) visualizer.Visit(event->UnitMovedEvent);
        }
        if (risen) {
            // SwapMaterialOnUnit fills this callback and returns the one that undoes the swap.
            // Both are only made here; they run when their turn in the sequence comes.
            Callback apply;
            const Callback restore = visualizer.Effects().SwapMaterialOnUnit(
                config->SpawnMaterial(), risen->Unit, apply, config->SpawnDuration(), config->MaterialParam());
            const auto rise = visualizer.SequentialBlock();
            QueueWait(visualizer, config->SpawnTime());
            // The unit must be added to the board before its material is swapped. The material is
            // restored once the spawn duration has passed.
            visualizer.Visit(risen);
            QueueAction(visualizer, apply);
            QueueWait(visualizer, config->SpawnDuration());
            QueueAction(visualizer, restore);
        }
    }
    ShowRest(visualizer, *event->SequenceEvent, {event->UnitMovedEvent, risen, event->DamageReceivedEvent});
}

void Show(const Ptr<SoulTradeEvent>& event, Visualizer& visualizer) {
    const auto* config = ViewConfig<ISoulTradeViewConfig>(visualizer, event->Definition);
    // Without a configuration even the cast is left out, and only the batch is shown.
    if (!config) return ShowRest(visualizer, *event->SequenceEvent);

    const auto inOrder = visualizer.SequentialBlock();
    {
        const auto fork = visualizer.ForkBlock();
        QueueWait(visualizer, config->StarterDuration());
        visualizer.Effects().QueueEfxOnUnit(config->StarterEfx(), event->Target);
        visualizer.Effects().QueueEfxOnUnit(config->HealEfx(), event->Caster);
    }
    {
        const auto fork = visualizer.ForkBlock();
        QueueWait(visualizer, config->WeaponDuration());
        visualizer.QueueVisualStep(CastStep(visualizer, event->Caster, visualizer.ViewOf(event->Target->CurrentTile()),
                                            AbilityTypes::SoulTrade));
        visualizer.QueueVisualStep(
            visualizer.Effects().EfxOnUnitPivotVisualStep(config->WeaponEfx(), event->Caster, CharacterPivots::Weapon));
    }
    {
        // The second trail's delay counts from the start of the first, not from its end. With a
        // first duration of 1.0 and a delay of 0.4, the soul leaves the caster while the other one
        // is still under way for 0.6 seconds.
        const auto together = visualizer.ParallelBlock();
        QueueSoulTrail(*event,
                       {config->TrailEfx(), true, config->TrailDuration(), config->TrailStartVelocity(),
                        config->TrailEndVelocity()},
                       visualizer);
        const auto later = visualizer.SequentialBlock();
        QueueWait(visualizer, config->Trail2Delay());
        QueueSoulTrail(*event,
                       {config->Trail2Efx(), false, config->Trail2Duration(), config->Trail2StartVelocity(),
                        config->Trail2EndVelocity()},
                       visualizer);
    }
    // The numbers change only after both trails, but their values are fetched now.
    QueueStackUpdate(event->Caster, visualizer);
    QueueStackUpdate(event->Target, visualizer);
    ShowRest(visualizer, *event->SequenceEvent);
}

void Show(const Ptr<IlluminatingCascadeEvent>& event, Visualizer& visualizer) {
    const auto* config = ViewConfig<IIlluminatingCascadeViewConfig>(visualizer, event->Definition);
    // Without a configuration the hits are shown with neither cast nor chain.
    if (!config) return QueueCascadeHits(*event->Events, visualizer);
    // The caster turns to the first target. If the cascade is empty or starts at the caster, its
    // own tile gives no direction, so the visualizer picks one.
    const Link<BaseUnit> first = event->Data.empty() ? event->Caster : event->Data.front().Unit;
    TileView* lookAt =
        first == event->Caster ? visualizer.FindBestLookAtTileForUnit(first) : visualizer.ViewOf(first->CurrentTile());

    const auto inOrder = visualizer.SequentialBlock();
    {
        const auto fork = visualizer.ForkBlock();
        QueueWait(visualizer, config->SelfEfxDuration());
        visualizer.Effects().QueueEfxOnUnit(config->SelfEfx(), event->Caster);
        visualizer.QueueVisualStep(CastStep(visualizer, event->Caster, lookAt, AbilityTypes::IlluminatingCascade));
    }
    // The chain and the hits need targets, so an empty cascade ends with the cast.
    if (event->Data.empty()) return;
    // The chain comes first in the sequence, so the units are hurt only after the links have
    // ended.
    QueueCascadeChain(event->Data, *config, visualizer);
    QueueCascadeHits(*event->Events, visualizer);
}

}  // namespace Diza::ShownEvents
