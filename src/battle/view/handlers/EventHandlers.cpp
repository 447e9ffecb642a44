#include "battle/view/handlers/EventHandlers.h"
#include "battle/view/handlers/loggedEvents.h"
#include "battle/view/handlers/shownEvents.h"

namespace Diza {

namespace {

/// Event classes in the order in which they are tried. A subclass must stand before its base class.
template <class... Events>
struct EventTable {
    template <class Handler>
    static bool Handle(const EventHandlers::GameEvent& event, const Handler& handler) {
        return (Try<Events>(event, handler) || ...);
    }

    template <class E, class Handler>
    static bool Try(const EventHandlers::GameEvent& event, const Handler& handler) {
        const Ptr<E> match = event.As<E>();
        if (match) handler(match);
        return static_cast<bool>(match);
    }
};

namespace Tables {

using namespace BattleLogic;

// clang-format off
using Shown = EventTable<
    SequenceEvent, GenericEvent, ForkEvent, TurnChangedEvent, CheckGameEndEvent, GameEndedEvent,
    UnitMovedEvent, UnitAddedEvent, UnitRemovedEvent, UnitSpawnedEvent, CollectItemEvent,
    TreePlantedEvent, TreeHealedEvent, TreeCorruptedEvent, MortarEvent,
    DamageReceivedEvent, HealEffectEvent, FireEffectActivatedEvent, FireEffectDeactivatedEvent, RainOfFireEvent,
    BuffChangedEvent, BonusPostMultiplierChangedEvent,
    UnitVfxWithDurationEvent, UnitHitVfxQueuingEvent, VfxTriggerEvent,
    UnitAttackedEvent, CounteredEvent, VfxAttackEvent, ChainLightingEvent,
    ImpaleEvent, MonsterSlayerEvent, DeviousStrikeEvent, WeaknessEvent, ReturnToDustEvent,
    LockEvent, DevourEvent, CripplingShotEvent, DualShotEvent, RetributionEvent,
    LanceDancedEvent, PushedBackEvent,  // the base class last
    SlamEvent, ExplodeEvent, FuriousWhirlwindEvent, NovaEvent, MultiTargetsAttackEvent, ThroughShotEvent,
    PurifyingLightEvent, PullOfTheGraveEvent, UnholyRiftEvent, CastSpellEvent,  // the base class last
    SoulTradeEvent, IlluminatingCascadeEvent,
    PassiveAuraEvent, WeAreLegionEvent, ReignInBloodEvent, SunLanceEvent, ScarabEvent, DesecratedPlagueEvent,
    UnholyRegenerationEvent, EternalServitudeEvent, BloodFrenzyActivatedEvent>;

using Logged = EventTable<
    TurnChangedEvent, GameEndedEvent, UnitMovedEvent, UnitAttackedEvent, DamageReceivedEvent, HealEffectEvent,
    ExplodeEvent, PushedBackEvent>;

using Tracked = EventTable<
    TurnChangedEvent, UnitAttackedEvent, PushedBackEvent, NovaEvent, RetributionEvent, RainOfFireEvent>;
// clang-format on

}  // namespace Tables

}  // namespace

bool EventHandlers::Show(const GameEvent& event, BattleEventVisualizer& visualizer) {
    return Tables::Shown::Handle(event, [&](const auto& match) { ShownEvents::Show(match, visualizer); });
}

bool EventHandlers::Log(const GameEvent& event, BattleTessanConsoleLogger& logger) {
    return Tables::Logged::Handle(event, [&](const auto& match) { LoggedEvents::Log(*match, logger); });
}

bool EventHandlers::Track(const GameEvent& event, TrackingLogger& logger) {
    return Tables::Tracked::Handle(event, [&](const auto& match) { LoggedEvents::Track(*match, logger); });
}

}  // namespace Diza
