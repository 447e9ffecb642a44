#include "services/account/accountPopups.h"

#include "foundation/settings/PlayerPrefsService.h"
#include "frame/IGameFlow.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/accounts/NetworkController.h"
#include "net/signon/ISocialIntegrationService.h"
#include "net/signon/socialSignals.h"
#include "net/support/SupportToolManager.h"

namespace Diza {

void DisconnectFromSocialPopup::OnRightButtonClicked() {
    _signals->Fire(DisconnectFromSocialConfirmSignal{});
    Close();
}

void GameServiceErrorPopup::OnLeftButtonClicked() {
    _social->Authenticate();
    TrackLink("ReAuthenticate");
    Close();
}

void GameServiceErrorPopup::OnRightButtonClicked() {
    PlayerPrefsService::SetBool("UserDoesNotWantToAuthenticate", true);
    PlayerPrefsService::Flush();
    Close();
}

std::string SwitchingAccountErrorPopup::UUID() const {
    return "U:" + IdentityPreferences::UserId() + " S:" + _social->GetPlayerSocialId();
}

void SwitchingAccountErrorPopup::OnLeftButtonClicked() {
    Close();
    _network->UnAuthorize();
    IGameFlow::Instance()->ReloadMetaGame();
}

void SwitchingAccountErrorPopup::OnRightButtonClicked() {
    TrackLink("supportPage");
    SupportToolManager::Instance()->OpenSupportPage();
    Close();
}

}  // namespace Diza
