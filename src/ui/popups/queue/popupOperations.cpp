#include "ui/popups/queue/popupOperations.h"
#include "frame/naming/Localization.h"
#include "frame/tracking/TrackingCallPresenter.h"
#include "frame/tracking/trackingRecords.h"
#include "meta/rewards/Reward.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/popups/generic/confirmationPopups.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

void ShireLiberationPopupOperation::Execute(IUIExecutor& executor, IPopupFactory&, Callback onFinishedCallback) {
    executor.ShowLiberationRewards(_rewards, std::move(onFinishedCallback));
    for (const Ptr<Reward>& reward : _rewards) {
        const auto call = _viewPresenter.Tracking().createLootCallForReward(*reward);
        call->Source = "shire_liberation";
        call->send();
    }
}

void MissedRewardsPopupOperation::Execute(IUIExecutor& executor, IPopupFactory&, Callback onFinishedCallback) {
    executor.ShowLeaderboardAnimRewards(_rewards, NamingConventions::Localization::Bracket(1),
                                        std::move(onFinishedCallback));
}

void LostBattlePopupOperation::Execute(IUIExecutor&, IPopupFactory& popupFactory, Callback onFinishedCallback) {
    if (_loss == KeptReport::Loss::LapsedBattle)
        popupFactory.ShowGenericPopupShort<LapsedBattlePopup>().OnClosed = std::move(onFinishedCallback);
    else
        popupFactory.ShowGenericPopupShort<RefusedVictoryPopup>().OnClosed = std::move(onFinishedCallback);
}

void LeaderboardRewardsPopupOperation::Execute(IUIExecutor& executor, IPopupFactory&, Callback onFinishedCallback) {
    executor.ShowLeaderboardRewards(_viewData, std::move(onFinishedCallback));
}

void LeaderboardBracketChangedPopupOperation::Execute(IUIExecutor& executor, IPopupFactory&,
                                                      Callback onFinishedCallback) {
    executor.ShowLeaderboardBracketChanged(_bracket, std::move(onFinishedCallback));
}

void NewSeasonPopupOperation::Execute(IUIExecutor& executor, IPopupFactory&, Callback onFinishedCallback) {
    executor.ShowLeaderboardNewSeason(_season, std::move(onFinishedCallback));
}

}  // namespace Diza
