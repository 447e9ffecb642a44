#pragma once
#include "base/Object.h"
#include "frame/composition/MetaService.h"
#include "model/signals/eventSignals.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class IEventService;
class IGameModuleService;
class ILotteryService;
class IStrongholdService;
class MapMarkers;

// Returns the event's service in the current meta game; null for an event that has none.
ILotteryService* LotteryServiceOf(DavorudadEventType event);
IStrongholdService* StrongholdServiceOf(DavorudadEventType event);

// The commands outlive the meta game, so they ask for its services each time.

class EventAnnouncementStartCommand final : public base::Object {
public:
    EventAnnouncementStartCommand(IEventService& events, engine::SignalBus& signalBus)
        : _events(events), _signalBus(signalBus) {}
    void Execute(const EventAnnouncementStartSignal& signal);

private:
    IEventService& _events;
    engine::SignalBus& _signalBus;
};

class EventStartCommand final : public base::Object {
public:
    EventStartCommand(IEventService& events, engine::SignalBus& signalBus) : _events(events), _signalBus(signalBus) {}
    void Execute(const EventStartSignal& signal);

private:
    IEventService& _events;
    engine::SignalBus& _signalBus;
};

class EventEndCommand final : public base::Object {
public:
    EventEndCommand(IEventService& events, engine::SignalBus& signalBus) : _events(events), _signalBus(signalBus) {}
    void Execute(const EventEndSignal& signal);

private:
    IEventService& _events;
    engine::SignalBus& _signalBus;
};

class UpdateNameplateCommand final : public base::Object {
public:
    UpdateNameplateCommand(IGameModuleService& gameModules, MetaService<MapMarkers> markers)
        : _gameModules(gameModules), _markers(markers) {}
    void Execute(const UpdateNameplateSignal& signal);

private:
    IGameModuleService& _gameModules;
    MetaService<MapMarkers> _markers;
};

}  // namespace Diza
