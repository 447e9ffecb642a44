#include "features/events/calendar/eventCommands.h"

#include "engine/container/SignalBus.h"
#include "features/events/lottery/ILotteryService.h"
#include "features/events/strongholds/IStrongholdService.h"
#include "features/worldmap/elements/PointOfInterestElement.h"
#include "features/worldmap/view/MapMarkers.h"
#include "frame/GameModule.h"
#include "frame/IGameModuleService.h"
#include "frame/composition/MetaGameInstaller.h"
#include "model/map/DavorudadEventTypeExtensions.h"
#include "model/map/IEventService.h"

namespace Diza {

namespace {

template <class Service>
Service* ServiceOfEvent(DavorudadEventType event) {
    for (Service& service : MetaGameInstaller::Resolve<engine::All<Service>>())
        if (service.EventType() == event) return &service;
    return nullptr;
}

UpdateNameplateSignal NameplateOfEvent(DavorudadEventType event) {
    return {DavorudadEventTypeExtensions::GetShireId(event)};
}

}  // namespace

ILotteryService* LotteryServiceOf(DavorudadEventType event) { return ServiceOfEvent<ILotteryService>(event); }
IStrongholdService* StrongholdServiceOf(DavorudadEventType event) { return ServiceOfEvent<IStrongholdService>(event); }

void EventAnnouncementStartCommand::Execute(const EventAnnouncementStartSignal& signal) {
    _events.ScheduleEventTask(signal.EventType, DavorudadEventStatus::Announcement);
    ILotteryService* lottery = LotteryServiceOf(signal.EventType);
    if (!lottery) return;
    lottery->RefetchWheel(false);
    _signalBus.TryFire(NameplateOfEvent(signal.EventType));
}

void EventStartCommand::Execute(const EventStartSignal& signal) {
    _events.ScheduleEventTask(signal.EventType, DavorudadEventStatus::Active);
    IStrongholdService* stronghold = StrongholdServiceOf(signal.EventType);
    if (!stronghold) return;
    if (ILotteryService* lottery = LotteryServiceOf(signal.EventType)) lottery->RefetchWheel(false);
    stronghold->RefreshStronghold(false);
    _signalBus.TryFire(NameplateOfEvent(signal.EventType));
}

void EventEndCommand::Execute(const EventEndSignal& signal) {
    // The configuration also has its next date.
    _signalBus.TryFire(EventConfigurationsLoadedSignal{_events.GetScheduledEvents()});
    if (LotteryServiceOf(signal.EventType)) _signalBus.TryFire(NameplateOfEvent(signal.EventType));
}

void UpdateNameplateCommand::Execute(const UpdateNameplateSignal& signal) {
    if (_gameModules.CurrentModule() != GameModule::WorldMap) return;
    if (const auto element = _markers->GetPoiElement(signal.ShireId)) element->RecreateNameplate();
}

}  // namespace Diza
