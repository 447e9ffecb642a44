#include "ui/network/NetworkingInstallerSubset.h"
#include "net/AutoExceptionHandlerUtil.h"
#include "net/networkSignals.h"
#include "ui/network/LegacyNetworkPopups.h"
#include "ui/network/NetworkPopupSender.h"
#include "ui/network/NetworkService.h"
#include "ui/network/popupCommands.h"
#include "ui/network/replies.h"

namespace Diza {

void NetworkingInstallerSubset::DeclareSignals() {
    engine::SignalBus& signals = Container().Signals();
    signals.Declare<NetworkRequestStartSignal>();
    signals.Declare<NetworkRequestFinishSignal>();
    signals.Declare<NetworkConnectionSlowSignal>();
    signals.Declare<NetworkConnectionRestoredSignal>();
    signals.Declare<NetworkExceptionSignal>();
    signals.Declare<ShowBadConnectionPopupSignal>();
    signals.Declare<HideBadConnectionPopupSignal>();
    signals.Declare<ShowConnectionPopupSignal>();
    signals.Declare<WebPageFailedSignal>();
    signals.Declare<NetworkPopupSenderInitializedSignal>().Optional();
}

void NetworkingInstallerSubset::BindCommands() {
    engine::Container& container = Container();
    container.Bind<BadConnectionPopupShowCommand>().Single();
    container.Bind<BadConnectionPopupHideCommand>().Single();
    container.Bind<RetryPopupCommand>().Single();
    container.Bind<WebPagePopupCommand>().Single();
    container.BindSignal<NetworkConnectionSlowSignal>().To<NetworkService>(&NetworkService::OnNetworkConnectionSlow);
    container.BindSignal<NetworkConnectionRestoredSignal>().To<NetworkService>(
        &NetworkService::OnNetworkConnectionRestored);
    container.BindSignal<NetworkExceptionSignal>().To<NetworkService>(&NetworkService::OnNetworkException);
    container.BindSignal<ShowBadConnectionPopupSignal>().To<BadConnectionPopupShowCommand>(
        &BadConnectionPopupShowCommand::Execute);
    container.BindSignal<HideBadConnectionPopupSignal>().To<BadConnectionPopupHideCommand>(
        &BadConnectionPopupHideCommand::Execute);
    container.BindSignal<ShowConnectionPopupSignal>().To<RetryPopupCommand>(&RetryPopupCommand::Execute);
    container.BindSignal<WebPageFailedSignal>().To<WebPagePopupCommand>(&WebPagePopupCommand::Execute);
}

void NetworkingInstallerSubset::BindModels() {
    Container().Bind<BadConnectionPopupModel>().Single();
    Container().Bind<NetworkConnectionPopupModel>().Single();
}

void NetworkingInstallerSubset::BindServices() {
    Container().Bind<AutoExceptionHandlerUtil>().Single();
    Container().Bind<ReplyIntake>().Single();
    Container().Bind<INetworkService, NetworkService>().To<NetworkService>().Single();
    Container().Bind<INetworkPopupSender, IConnectionPopups, NetworkPopupSender>().To<NetworkPopupSender>().Single();
    Container().Bind<LegacyNetworkPopups>().Single();
}

}  // namespace Diza
