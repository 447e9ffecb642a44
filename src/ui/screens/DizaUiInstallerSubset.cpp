#include "ui/screens/DizaUiInstallerSubset.h"
#include "ui/screens/screenSignals.h"
#include "ui/views/ScreenServices.h"
#include "ui/views/ScreenViewManager.h"

namespace Diza {

void DizaUiInstallerSubset::DeclareSignals() {
    Container().Signals().Declare<BrigandStateChangedSignal>().Optional();
    Container().Signals().Declare<StartMissionNotificationSignal>().Optional();
}

void DizaUiInstallerSubset::BindServices() {
    Container().Bind<ScreenViewManager>().Single();
    Container().Bind<ScreenServices>().Single();
}

}  // namespace Diza
