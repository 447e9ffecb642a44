#include "features/events/wheel/WheelOfFortuneMainInstallerSubset.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "features/events/lottery/lotterySignals.h"
#include "features/events/wheel/WheelOfFortuneInfoMediator.h"
#include "features/events/wheel/WheelOfFortuneMediator.h"
#include "features/shop/products/IShopService.h"
#include "meta/economy/ResourceController.h"
#include "meta/purchases/IDiamondConfirmationService.h"
#include "model/GameModel.h"
#include "model/map/IEventService.h"
#include "net/INetworkPopupSender.h"
#include "ui/kit/SemaphoreManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/tooltips/ITooltipPool.h"

namespace Diza {

void WheelOfFortuneMainInstallerSubset::DeclareSignals() {
    // Optional, because a reply may arrive after its screen has closed.
    engine::SignalBus& bus = Container().Signals();
    bus.Declare<OnGetSpinReward>().Optional();
    bus.Declare<WheelRefetched>().Optional();
    bus.Declare<WheelMapProgressedSignal>().Optional();
    bus.Declare<WheelRefreshedAndSpined>().Optional();
    bus.Declare<EventCurrencyPurchasedSignal>().Optional();
    bus.Declare<ClaimableRewarded>().Optional();
    bus.Declare<EnableTooltipSignal>().Optional();
}

void WheelOfFortuneMainInstallerSubset::BindServices() {
    Container().Bind<WheelOfFortuneService, ILotteryService, IService, IEventType>().Single();
}

void WheelOfFortuneMainInstallerSubset::BindMediators() {
    Container().Bind<WheelOfFortuneDataMapper>().Transient();
    Container().Bind<WheelOfFortuneMediator>().Single();
    Container().Bind<WheelOfFortuneInfoMediator>().Single();
}

}  // namespace Diza
