#include "meta/forge/ItemsSubsetInstaller.h"
#include "meta/forge/ItemFusionService.h"

namespace Diza {

void ItemsSubsetInstaller::DeclareSignals() {
    engine::SignalBus& signals = Container().Signals();
    signals.Declare<ItemEquippedSignal>();
    signals.Declare<ItemPurchasedSignal>();
    signals.Declare<ItemSoldSignal>();
    signals.Declare<ItemFusionStartedSignal>();
    signals.Declare<ItemFusionFinishedSignal>();
    signals.Declare<ItemFusionTimerUpdatedSignal>().Optional();
}

void ItemsSubsetInstaller::BindServices() {
    // Nobody asks for this service: it only listens.
    Container().Bind<IItemFusionService>().To<ItemFusionService>().Single().AtOnce();
}

}  // namespace Diza
