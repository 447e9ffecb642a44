#include "ui/popups/payment/ControllerInstallerSubset.h"
#include "meta/metaGameSignals.h"
#include "ui/popups/payment/PurchaseServices.h"

namespace Diza {

void ControllerInstallerSubset::DeclareSignals() {
    Container().Signals().Declare<ControllersReloadedSignal>().Optional();
}

void ControllerInstallerSubset::BindServices() { Container().Bind<IPurchaseService>().To<PurchaseServices>().Single(); }

}  // namespace Diza
