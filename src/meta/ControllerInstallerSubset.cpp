#include "meta/ControllerInstallerSubset.h"
#include "app/flow/metaGameSignals.h"
#include "meta/purchases/PurchaseServices.h"

namespace Diza {

void ControllerInstallerSubset::DeclareSignals() {
    Container().Signals().Declare<ControllersReloadedSignal>().Optional();
}

void ControllerInstallerSubset::BindServices() { Container().Bind<IPurchaseService>().To<PurchaseServices>().Single(); }

}  // namespace Diza
