#include "services/account/accountPopups.h"

#include "foundation/settings/PlayerPrefsService.h"
#include "frame/IGameFlow.h"
#include "frame/composition/MainGameInstaller.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/accounts/NetworkController.h"
#include "net/signon/ISocialIntegrationService.h"
#include "net/signon/socialSignals.h"
#include "net/support/SupportToolManager.h"

namespace Diza {

void DisconnectFromSocialPopup::OnRightButtonClicked() {
    MainGameInstaller::Resolve<engine::SignalBus>().Fire(DisconnectFromSocialConfirmSignal{});
    Close();
}

void GameServiceErrorPopup::OnLeftButtonClicked() {
    MainGameInstaller::Resolve<ISocialIntegrationService>().Authenticate();
    TrackLink("ReAuthenticate");
    Close();
}

void GameServiceErrorPopup::OnRightButtonClicked() {
    PlayerPrefsService::SetBool("UserDoesNotWantToAuthenticate", true);
    PlayerPrefsService::Flush();
    Close();
}

std::string SwitchingAccountErrorPopup::UUID() const {
    return "U:" + IdentityPreferences::UserId() +
           " S:" + MainGameInstaller::Resolve<ISocialIntegrationService>().GetPlayerSocialId();
}

void SwitchingAccountErrorPopup::OnLeftButtonClicked() {
    Close();
    MainGameInstaller::Resolve<NetworkController>().UnAuthorize();
    IGameFlow::Instance()->ReloadMetaGame();
}

void SwitchingAccountErrorPopup::OnRightButtonClicked() {
    TrackLink("supportPage");
    SupportToolManager::Instance()->OpenSupportPage();
    Close();
}

}  // namespace Diza
