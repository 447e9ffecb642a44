#include "meta/recovery/RegimentsInstaller.h"

#include "frame/IGameModuleService.h"
#include "frame/crash/ICrashlyticsService.h"
#include "frame/tracking/ITrackingController.h"
#include "meta/economy/IInstantCurrencyController.h"
#include "meta/economy/ISupplyController.h"
#include "meta/recovery/RegimentsRecoveryService.h"
#include "model/GameModel.h"
#include "model/regiments/IRegimentsModel.h"
#include "net/INetworkPopupSender.h"

namespace Diza {

void RegimentsInstaller::BindServices() {
    Container()
        .Bind<IRegimentsRecoveryService, engine::IInitializable, engine::IDisposable>()
        .To<RegimentsRecoveryService>()
        .Single();
}

}  // namespace Diza
