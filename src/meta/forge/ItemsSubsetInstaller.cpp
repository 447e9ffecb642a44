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
    // Create this service at once: it only listens to signals, so nothing would ever resolve it.
    Container().Bind<IItemFusionService>().To<ItemFusionService>().Single().AtOnce();
}

}  // namespace Diza
