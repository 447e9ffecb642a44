#include "meta/purchases/DiamondConfirmationSubset.h"
#include "meta/purchases/DiamondConfirmationMediator.h"
#include "meta/purchases/DiamondConfirmationService.h"

namespace Diza {

void DiamondConfirmationSubset::DeclareSignals() {
    Container().Signals().Declare<ShowConfirmDiamondPopupSignal>();
    Container().Signals().Declare<DiamondConfirmationPopupCloseSignal>();
}

void DiamondConfirmationSubset::BindServices() {
    Container().Bind<IDiamondConfirmationService>().To<DiamondConfirmationService>().Single();
}

void DiamondConfirmationSubset::BindMediators() { Container().Bind<DiamondConfirmationMediator>().AtOnce(); }

}  // namespace Diza
