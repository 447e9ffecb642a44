#include "features/boosters/BoosterInstallerSubset.h"
#include "features/boosters/BoosterMediator.h"
#include "features/boosters/BoosterService.h"
#include "features/boosters/ShowBoosterWidgetCommand.h"

namespace Diza {

void BoosterInstallerSubset::DeclareSignals() {
    Container().Signals().Declare<BoosterPanelShowSignal>();
    Container().Signals().Declare<BoosterPanelHideSignal>().Optional();
    Container().Signals().Declare<BoosterDataChangedSignal>().Optional();
}

void BoosterInstallerSubset::BindCommands() {
    Container().Bind<ShowBoosterWidgetCommand>().Single();
    Container().BindSignal<BoosterPanelShowSignal>().To<ShowBoosterWidgetCommand>(&ShowBoosterWidgetCommand::Execute);
}

void BoosterInstallerSubset::BindServices() { Container().Bind<IBoosterService>().To<BoosterService>().Single(); }

void BoosterInstallerSubset::BindMediators() { Container().Bind<IBoosterMediator>().To<BoosterMediator>().Single(); }

}  // namespace Diza
