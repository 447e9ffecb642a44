#include "services/attribution/IntegrationInstallerSubset.h"

#include "frame/worldMapSignals.h"
#include "meta/purchases/PaymentPurchase.h"
#include "services/attribution/integrationCommands.h"

namespace Diza {

namespace {

template <class Command, class... Signals>
void BindIntegrationCommand(engine::Container& container) {
    container.Bind<Command>().Single();
    (container.BindSignal<Signals>().template To<Command>(&Command::Execute), ...);
}

}  // namespace

void IntegrationInstallerSubset::DeclareSignals() {
    engine::SignalBus& signals = Container().Signals();
    signals.Declare<UserRegisterSuccessfullySignal>();
    signals.Declare<UserLoginSuccessfullySignal>();
    signals.Declare<AssetsDownloadStartedSignal>();
    signals.Declare<AssetsDownloadFinishedSignal>();
    signals.Declare<FirstTutorialStartedSignal>();
}

void IntegrationInstallerSubset::BindCommands() {
    engine::Container& container = Container();
    container.Bind<AttributionSettings>().FromResource(AttributionSettings::Resource).Single();
    container.Bind<ITrackingProvider>().To<AdjustTrackingProvider>().AtOnce();

    BindIntegrationCommand<UserRegisterSuccessfullyCommand, UserRegisterSuccessfullySignal>(container);
    BindIntegrationCommand<UserLoginSuccessfullyCommand, UserLoginSuccessfullySignal>(container);
    BindIntegrationCommand<AssetsDownloadStartedCommand, AssetsDownloadStartedSignal>(container);
    BindIntegrationCommand<AssetsDownloadFinishedCommand, AssetsDownloadFinishedSignal>(container);
    BindIntegrationCommand<TrackInAppPurchaseSucceededCommand, InAppPurchaseSuccessfullyCompletedSignal>(container);
    BindIntegrationCommand<PlayerReadyToPlayCommand, WorldMapLoadedSignal, FirstTutorialStartedSignal>(container);
}

}  // namespace Diza
