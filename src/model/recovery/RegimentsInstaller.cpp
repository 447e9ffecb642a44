#include "model/recovery/RegimentsInstaller.h"

#include "app/modules/IGameModuleService.h"
#include "meta/economy/IInstantCurrencyController.h"
#include "meta/economy/ISupplyController.h"
#include "model/GameModel.h"
#include "model/recovery/RegimentsRecoveryService.h"
#include "model/regiments/IRegimentsModel.h"
#include "net/INetworkPopupSender.h"
#include "services/crash/ICrashlyticsService.h"
#include "services/tracking/ITrackingController.h"

namespace Diza {

void RegimentsInstaller::BindServices() {
    Container()
        .Bind<IRegimentsRecoveryService, engine::IInitializable, engine::IDisposable>()
        .To<RegimentsRecoveryService>()
        .Single();
}

}  // namespace Diza
