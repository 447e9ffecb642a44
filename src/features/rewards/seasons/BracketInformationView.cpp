#include "features/rewards/seasons/BracketInformationView.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "frame/naming/Localization.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/popupRequests.h"
#include "ui/rewards/previews/RewardPreviewWidget.h"
#include "ui/tooltips/TooltipPool.h"
#include "ui/tooltips/managers/BattleBriefingTooltipManager.h"
#include "ui/utils/teardown.h"

namespace Diza {

Held<IPopup> BracketInformationView::Open(const BracketInfoPopupRequest& request) {
    const auto view = UiUtils::ResourcesManager().CreateInstanceFromPath<BracketInformationView>(
        UiUtils::Templates().LEADERBOARD_BRACKET_SCREEN);
    view->OnCloseButtonClicked = request.onClosed;
    view->Init();
    view->ShowRewardPreviews(request.rewards, request.bracket);
    return view;
}

void BracketInformationView::Init() {
    _tooltipManager = Make<BattleBriefingTooltipManager>(Make<TooltipPool>());
    ClearRewardWidgets();
}

void BracketInformationView::ShowRewardPreviews(const std::vector<Ptr<IRewardPreviewPresenter>>& previews,
                                                int bracket) {
    ClearRewardWidgets();
    SetupBracket(bracket);
    for (const auto& preview : previews) {
        const auto widget = UiUtils::ResourcesManager().GetInstance<RewardPreviewWidget>(RewardsGrid->Object(), Vec3());
        widget->Init(_tooltipManager);
        widget->Show(preview, NamingConventions::Localization::Bracket(bracket));
        _displayedRewards.push_back(widget);
    }
    RewardsGrid->Reposition();
    Show();
}

void BracketInformationView::SetupBracket(int bracket) {
    for (int i = 0; i < std::ssize(BracketInfo); ++i) BracketInfo[i]->SetActive(bracket == i + 1);
    TitleLabel->SetText(Localized(NamingConventions::Localization::Bracket(bracket)));
}

void BracketInformationView::ClearRewardWidgets() { DisposeAll(_displayedRewards); }

void BracketInformationView::Close() {
    CallIfSet(OnCloseButtonClicked);
    Hide();
}

void BracketInformationView::OnHide() {
    if (const auto tooltips = std::exchange(_tooltipManager, nullptr)) tooltips->Dispose();
    LeaderboardPopupView::OnHide();
}

}  // namespace Diza
