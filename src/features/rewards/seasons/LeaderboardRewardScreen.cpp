#include "features/rewards/seasons/LeaderboardRewardScreen.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "features/rewards/leaderboards/LeaderboardRewardsViewData.h"
#include "features/rewards/seasons/seasonViews.h"
#include "frame/naming/Localization.h"
#include "frame/tracking/TrackingCallPresenter.h"
#include "frame/tracking/trackingRecords.h"
#include "meta/economy/ResourceController.h"
#include "meta/rewards/Reward.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/IViewPresenter.h"

namespace Diza {

void LeaderboardRewardScreen::OnEntryWithArguments(Ptr<LeaderboardRewardsViewData> data, Callback onExit) {
    _onExit = std::move(onExit);
    OnEntryWithArguments(std::move(data));
}

void LeaderboardRewardScreen::OnEntryWithArguments(Ptr<LeaderboardRewardsViewData> data) {
    _data = data;
    UiUtils::ResourcesManager().LoadAsync<SeasonRewardView>(UiUtils::Templates().LEADERBOARD_REWARDS_SCREEN,
                                                            Guard(this, [this, data](Ref<SeasonRewardView> source) {
                                                                if (data == _data) Show(*source);
                                                            }));
}

void LeaderboardRewardScreen::Show(const SeasonRewardView& source) {
    namespace Keys = NamingConventions::Localization;
    const LeaderboardRewardsViewData& data = *_data;
    _view = UiUtils::DuplicateIntoUIRoot(source);
    _view->OnCloseButtonClicked = Guard(this, [this] { OpenChest(); });
    _view->ShowRewards(data.PayoutRewards);
    _view->SetBackgroundMaterial(data.Bracket);
    _view->SetSeason(Localized(Keys::Season(data.SeasonId)));

    const std::string bracket = Localized(Keys::Bracket(data.Bracket));
    _view->SetTitle(
        Localized(data.IsRankUpMidseason ? "LeaderboardPopup_Rankup_Title" : "LeaderboardPopup_SeasonEnd_Title"));
    if (data.IsRankUpMidseason)
        _view->SetDescription(
            Localized("LeaderboardPopup_Rankup_Desc", bracket, Localized(Keys::Bracket(data.Bracket - 1))));
    else if (data.Tier < 0 || data.Rank < 0)
        _view->SetDescription(Localized("LeaderboardPopup_SeasonEnd_Short_Desc", bracket, data.Points));
    else
        _view->SetDescription(Localized("LeaderboardPopup_SeasonEnd_Desc", data.Rank, bracket,
                                        Localized(Keys::Tier(data.Bracket, data.Tier)), data.Points));
    Track();
}

void LeaderboardRewardScreen::Track() const {
    if (!_data->IsRankUpMidseason) {
        TrackEndOfLeague end;
        end.Bracket = _data->Bracket;
        end.LeagueId = _data->SeasonId;
        end.LeagueRank = _data->Rank;
        end.Tier = _data->Tier;
        end.Trophies = _data->Points;
        end.send();
    }
    for (const Ptr<Reward>& reward : _data->ChestRewards) {
        const auto loot = _viewPresenter.Tracking().createLootCallForReward(*reward);
        loot->Category = "league_" + std::to_string(_data->Bracket);
        loot->Source = _data->IsRankUpMidseason ? "League_Midseason" : "League";
        loot->send();
    }
}

void LeaderboardRewardScreen::OpenChest() {
    const auto data = std::exchange(_data, nullptr);
    if (!data) return;
    const int chest = data->IsRankUpMidseason ? data->Bracket - 1 : data->Bracket;
    _executor.ShowLeaderboardAnimRewards(data->ChestRewards, NamingConventions::Localization::Bracket(chest),
                                         std::exchange(_onExit, nullptr));
}

bool LeaderboardRewardScreen::CloseRequest() {
    if (_view) _view->CloseButtonClicked();
    return false;
}

void LeaderboardRewardScreen::OnExit(bool) {
    if (_view) _view->Dispose();
    // The screen was left without opening the chest, which would have ended the pause.
    if (std::exchange(_data, nullptr)) _resourceController.SetPausedResourceNotifications(false);
    CallIfSet(std::exchange(_onExit, nullptr));
}

}  // namespace Diza
