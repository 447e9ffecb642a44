#include "features/events/calendar/SharedMainInstallerSubset.h"
#include "features/events/calendar/EventService.h"
#include "features/events/calendar/eventCommands.h"
#include "frame/applicationSignals.h"
#include "model/signals/eventSignals.h"
#include "ui/kit/SemaphoreManager.h"
#include "ui/screens/screenSignals.h"

namespace Diza {
namespace {

template <class Signal, class Command>
void BindEventCommand(engine::Container& container) {
    container.Bind<Command>().Single();
    container.BindSignal<Signal>().template To<Command>(&Command::Execute);
}

}  // namespace

void SharedMainInstallerSubset::DeclareSignals() {
    engine::SignalBus& bus = Container().Signals();
    bus.Declare<CloseStateSignal>();
    bus.Declare<EventConfigurationsLoadedSignal>().Optional();
    bus.Declare<ApplicationPauseSignal>().Optional();
    bus.Declare<ApplicationQuitSignal>().Optional();
    bus.Declare<EventAnnouncementStartSignal>();
    bus.Declare<EventStartSignal>();
    bus.Declare<EventEndSignal>();
    bus.Declare<EventsUpdatedSignal>().Optional();
    bus.Declare<UpdateNameplateSignal>();
    bus.Declare<ShopSaleStartedSignal>().Optional();
}

void SharedMainInstallerSubset::BindServices() {
    Container().Bind<SemaphoreManager>().Single();
    Container().Bind<IEventService, EventService>().To<EventService>().Single();
}

void SharedMainInstallerSubset::BindCommands() {
    BindEventCommand<EventAnnouncementStartSignal, EventAnnouncementStartCommand>(Container());
    BindEventCommand<EventStartSignal, EventStartCommand>(Container());
    BindEventCommand<EventEndSignal, EventEndCommand>(Container());
    BindEventCommand<UpdateNameplateSignal, UpdateNameplateCommand>(Container());
}

}  // namespace Diza
