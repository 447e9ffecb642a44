#include "services/account/SwitchToExistingUserPopup.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/container/Container.h"
#include "foundation/logging/DebugLog.h"
#include "model/GameModel.h"
#include "model/regiments/Regiment.h"
#include "net/signon/ISocialIntegrationService.h"
#include "net/signon/socialRecords.h"
#include "ui/cards/portraits/RegimentPortraitWidget.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/popupRequests.h"
#include "ui/presenters/regiments/PublicRegimentInfoPresenter.h"

namespace Diza {

Held<IPopup> SwitchToExistingUserPopup::Open(const SwitchToExistingUserPopupRequest& request,
                                             engine::Container& container) {
    return container.Create<SwitchToExistingUserPopup>(request.onConfirm, request.onCancel, request.publicPlayerProfile,
                                                       request.socialId);
}

void SwitchToExistingUserPopup::InitPopup() {
    using Texts = LocalizationManager;
    const std::string player = engine::UILabel::Escape(_platform.GetPlayerSocialDisplayName());
    const std::string message = Texts::GetLocalizedStringWithFormat("Settings_User_Switch_LoseLocal", player) + "\n\n" +
                                Texts::GetLocalizedString("Settings_User_Tip_Recovery");

    // The widget's buttons keep this object alive until one of them is pressed.
    const Ptr<SwitchToExistingUserPopup> self = PtrTo(this);
    _popup = UiUtils::ResourcesManager().GetInstance<SwitchToExistingUserPopupWidget>();
    _popup->Show(
        Texts::GetLocalizedString("SwitchToExistingUserPopupWidget_Title"), message,
        Texts::GetLocalizedString("ConflictPopup_No"), [self] { self->HandleOnCancelClicked(); },
        Texts::GetLocalizedString("ConflictPopup_Yes"), [self] { self->HandleOnConfirmClicked(); });
    _popup->IdLabel->SetText("S:" + engine::UILabel::Escape(_socialId));
    if (_publicPlayerProfile) LoadPortraits(filterTop(_publicPlayerProfile->regiments, 5));
}

SwitchToExistingUserPopup::Regiments SwitchToExistingUserPopup::filterTop(Regiments regiments, size_t num) {
    StableSort(regiments, [](const auto& a, const auto& b) {
        return std::pair(a->level, a->starLevel) > std::pair(b->level, b->starLevel);
    });
    regiments.resize(std::min(num, regiments.size()));
    return regiments;
}

void SwitchToExistingUserPopup::LoadPortraits(const Regiments& regiments) {
    const ConfigModel& config = _gameModel.Config();
    for (const auto& regiment : regiments) {
        const auto definition = config.GetRegimentConfig(regiment->regimentId);
        if (!definition) continue;
        const auto card =
            UiUtils::ResourcesManager().GetInstance<RegimentPortraitWidget>(_popup->PortraitTable->Object(), Vec3());
        card->Show(
            Make<PublicRegimentInfoPresenter>(regiment, definition, config.GetRegimentTemplate(definition->templateId)),
            {.KeepImprovementHidden = true, .HideQuest = true});
        card->LookLikeStranger();
    }
    _popup->PortraitTable->Reposition();
}

void SwitchToExistingUserPopup::Dispose() {
    if (_popup) _popup->Dispose();  // the portraits are destroyed with the popup
}

void SwitchToExistingUserPopup::HandleOnConfirmClicked() {
    Dispose();
    DebugLog::Info("User Confirmed Switch To Existing User Popup");
    if (_onConfirmCallback) _onConfirmCallback();
}

void SwitchToExistingUserPopup::HandleOnCancelClicked() {
    Dispose();
    DebugLog::Info("User Canceled Switch To Existing User Popup");
    if (_onCancelCallback) _onCancelCallback();
}

}  // namespace Diza
