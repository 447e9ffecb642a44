#include "ui/kit/SharedMainInstallerSubset.h"
#include "features/worldmap/events/eventSignals.h"
#include "ui/kit/SemaphoreManager.h"
#include "ui/screens/screenSignals.h"
#include "ui/share/applicationSignals.h"

namespace Diza {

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
    // PENDING(EventService): bind it under all its names, and in BindCommands the commands of
    // EventAnnouncementStartSignal, EventStartSignal, EventEndSignal and UpdateNameplateSignal as singles
}

}  // namespace Diza
