#include "ui/input/UIBlockerInstallerSubset.h"
#include "net/networkSignals.h"
#include "ui/input/InputBlockerService.h"

namespace Diza {

void UIBlockerInstallerSubset::DeclareSignals() {
    Container().Signals().Declare<StartBlockingInputSignal>().Optional();
    Container().Signals().Declare<StopBlockingInputSignal>().Optional();
}

void UIBlockerInstallerSubset::BindCommands() {
    Container().BindSignal<NetworkRequestStartSignal>().To<InputBlockerService>(&InputBlockerService::OnRequestStart);
    Container().BindSignal<NetworkRequestFinishSignal>().To<InputBlockerService>(&InputBlockerService::OnRequestFinish);
}

void UIBlockerInstallerSubset::BindServices() {
    Container().Bind<InputBlockerService, IInputBlockerService>().Single();
}

}  // namespace Diza
