#include "features/events/strongholds/StrongholdsInstallerSubset.h"
#include "engine/container/Container.h"
#include "engine/container/SignalBus.h"
#include "features/events/strongholds/event/strongholdDataMappers.h"
#include "features/events/strongholds/event/strongholdMediators.h"
#include "features/events/strongholds/strongholdServices.h"
#include "model/signals/eventlogSignals.h"

namespace Diza {

void StrongholdsInstallerSubset::DeclareSignals() { Container().Signals().Declare<RefreshStrongholdSignal>(); }

void StrongholdsInstallerSubset::BindServices() {
    Container().Bind<BrigandStrongholdService, IStrongholdService>().Single();
    Container().Bind<ZerudStrongholdService, IStrongholdService>().Single();
}

void StrongholdsInstallerSubset::BindMediators() {
    Container().Bind<BrigandStrongholdDataMapper>().Transient();
    Container().Bind<BrigandStrongholdMediator>().Single();
    Container().Bind<ZerudStrongholdDataMapper>().Transient();
    Container().Bind<ZerudStrongholdMediator>().Single();
}

}  // namespace Diza
