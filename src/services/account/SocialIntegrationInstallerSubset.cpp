#include "services/account/SocialIntegrationInstallerSubset.h"
#include "frame/worldMapSignals.h"
#include "services/account/SocialIntegrationService.h"

namespace Diza {

void SocialIntegrationInstallerSubset::DeclareSignals() {
    engine::SignalBus& signals = Container().Signals();
    signals.Declare<AuthenticationFailedSignal>();
    signals.Declare<AuthenticationSuccessSignal>();
    signals.Declare<BackendSocialAuthenticatingSuccessSignal>();
    signals.Declare<ClientAcceptedSwitchingUserSignal>();
    signals.Declare<ClientDeclinedSwitchingUserSignal>();
    signals.Declare<ClientHasLogoutFromTheBackendSignal>().Optional();
    signals.Declare<ClientSwitchedAccountSuccessfullySignal>();
    signals.Declare<ClientSwitchedAccountFailSignal>();
    signals.Declare<DisconnectFromSocialConfirmSignal>();
}

void SocialIntegrationInstallerSubset::BindCommands() {
    using Service = SocialIntegrationService;
    engine::Container& container = Container();
    container.BindSignal<WorldMapLoadedSignal>().To<Service>(&Service::OnWorldMapLoaded);
    container.BindSignal<AuthenticationSuccessSignal>().To<Service>(&Service::OnSignedIn);
    container.BindSignal<AuthenticationFailedSignal>().To<Service>(&Service::OnSignInFailed);
    container.BindSignal<BackendSocialAuthenticatingSuccessSignal>().To<Service>(
        &Service::OnBackendSocialAuthenticatingSuccess);
    container.BindSignal<ClientAcceptedSwitchingUserSignal>().To<Service>(&Service::OnAcceptedSwitchingUser);
    container.BindSignal<ClientDeclinedSwitchingUserSignal>().To<Service>(&Service::OnClientDeclinedSwitchingUser);
    container.BindSignal<DisconnectFromSocialConfirmSignal>().To<Service>(&Service::Disconnect);
    container.BindSignal<ClientSwitchedAccountSuccessfullySignal>().To<Service>(&Service::OnSwitchedAccount);
    container.BindSignal<ClientSwitchedAccountFailSignal>().To<Service>(&Service::ShowSwitchingError);
}

void SocialIntegrationInstallerSubset::BindServices() {
    Container().Bind<ISocialIntegrationService, SocialIntegrationService>().To<SocialIntegrationService>().Single();
}

}  // namespace Diza
