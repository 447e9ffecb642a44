#include "ui/popups/payment/DiamondConfirmationSubset.h"
#include "ui/popups/payment/DiamondConfirmationMediator.h"
#include "ui/popups/payment/DiamondConfirmationService.h"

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
