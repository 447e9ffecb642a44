#include "features/events/urns/ZerudEventMetaInstallerSubset.h"
#include "engine/container/Container.h"
#include "engine/container/SignalBus.h"
#include "features/events/urns/ZerudEventInfoMediator.h"
#include "features/events/urns/ZerudEventMediator.h"

namespace Diza {

void ZerudEventMetaInstallerSubset::DeclareSignals() {
    Container().Signals().Declare<OnGetUrnReward>();
    Container().Signals().Declare<WheelReseted>();
}

void ZerudEventMetaInstallerSubset::BindServices() { Container().Bind<ZerudEventService, ILotteryService>().Single(); }

void ZerudEventMetaInstallerSubset::BindMediators() {
    Container().Bind<ZerudEventDataMapper>().Transient();
    Container().Bind<ZerudEventMediator>().Single();
    Container().Bind<ZerudEventInfoMediator>().Single();
}

}  // namespace Diza
