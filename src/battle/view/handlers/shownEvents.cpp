/*
 * Wraps callbacks, waits and casts into steps for the visualizer's queue, and hands the events of
 * a batch on to it. Unit views are looked up either when a step is made, as in CastStep, or when
 * it runs, as in QueueOnView, so the choice of helper decides which moment counts.
 */
#include "battle/view/handlers/shownEvents.h"
#include "battle/ui/infotexts/Generators.h"
#include "battle/view/abilities/AbilityViewManager.h"
#include "battle/view/steps/attackSteps.h"
#include "battle/view/units/UnitView.h"
#include "foundation/logging/DebugLog.h"

namespace Diza::ShownEvents {

void QueueAction(Visualizer& visualizer, Callback action) {
    visualizer.QueueVisualStep(Make<GenericVisualStep>(std::move(action)));
}

void QueueOnView(Visualizer& visualizer, Link<BaseUnit> unit, std::function<void(UnitView&)> action) {
    QueueAction(visualizer, [&visualizer, unit, action = std::move(action)] {
        if (UnitView* view = visualizer.ViewOf(unit)) action(*view);
    });
}

void QueueWait(Visualizer& visualizer, float seconds) { visualizer.QueueVisualStep(Make<WaitVisualStep>(seconds)); }

void ShowRest(Visualizer& visualizer, const SequenceEvent& batch, const GameEvents& shown) {
    // Events are compared as pointers, so only the very same object counts as shown. Null members
    // are skipped, which lets callers list optional events that are unset.
    for (const GameEvent& event : batch.Events)
        if (event && std::ranges::find(shown, event) == shown.end()) visualizer.Visit(event);
}

void ShowConsequences(Visualizer& visualizer, const SequenceEvent& batch, const GameEvents& shown) {
    // Changes of buffs join a copy of the list, so ShowRest leaves them out like events already
    // shown.
    GameEvents leftOut = shown;
    for (const GameEvent& event : batch.Events)
        if (event.As<BuffChangedEvent>() || event.As<BonusPostMultiplierChangedEvent>()) leftOut.push_back(event);
    ShowRest(visualizer, batch, leftOut);
}

void AnnounceAbility(UnitView& view, AbilityTypes ability) {
    Generators::AddUsedAbilityToQueue(ability, view.BITQueue());
    view.StartQueue();
}

void QueueAnnouncement(Visualizer& visualizer, Link<BaseUnit> unit, AbilityTypes ability) {
    QueueOnView(visualizer, unit, [ability](UnitView& view) { AnnounceAbility(view, ability); });
}

Visualizer::Step CastStep(Visualizer& visualizer, Link<BaseUnit> caster, TileView* lookAt, AbilityTypes ability) {
    // The view is fetched now, not when the step runs. It may be null, and then nothing is
    // announced.
    UnitView* view = visualizer.ViewOf(caster);
    const auto announce = [view, ability] {
        if (view) AnnounceAbility(*view, ability);
    };
    return Make<FakeAttackVisualStep>(view, lookAt, Cast, false, false, ability, announce, nullptr);
}

// ViewConfig casts this result. A cast of null gives null, so a missing configuration is reported
// just like one of the wrong class.
IAbilityViewConfig* FindViewConfig(Visualizer& visualizer, const Ptr<const IAbilityDefinition>& definition) {
    return visualizer.AbilityViewManager().GetViewConfig(definition.Get());
}

void ReportViewConfig(const IAbilityDefinition& definition, const std::type_info& kind) {
    DebugLog::Error("The ability {0} has no view configuration of the kind {1}", definition.Type,
                    base::ReadableName(kind.name()));
}

}  // namespace Diza::ShownEvents
