#include "features/briefing/expeditions/ExpeditionRewardsWidget.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "meta/rewards/Reward.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/popupRequests.h"
#include "ui/presenters/expeditions/IExpeditionDataPresenter.h"
#include "ui/utils/hiddenViews.h"

namespace Diza {

Held<IPopup> ExpeditionRewardsWidget::Open(const ExpeditionRewardsPopupRequest& request) {
    const auto popup = CreateHiddenView<ExpeditionRewardsWidget>(UiUtils::Templates().EXPEDITION_REWARDS_SCREEN);
    popup->OnClosed = request.onClosed;
    popup->Load();
    popup->SetTitle();
    popup->ShowSimple(request.regiments, true, request.unitXPs, request.xpGained, request.currentStackSizes, false);
    return popup;
}

void ExpeditionRewardsWidget::SetTitle() {
    IsVictory = true;
    VictoryWidget->SetActive(true);
    Victory->SetActive(true);
    DefeatWidget->SetActive(false);
    for (const auto& label : {LabelWin, LabelLose}) label->SetText(Localized("Expedition_Rewards_Title"));
}

RankUpXPSource ExpeditionRewardsWidget::RankupSource() const { return RankUpXPSource::expedition; }

std::string ExpeditionRewardsWidget::GetCategory(const Reward&) const {
    return Expedition ? Expedition->Id() : GetSource();
}

}  // namespace Diza
