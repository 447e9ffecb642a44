#include "features/events/strongholds/event/BrigandStrongholdMainView.h"
#include "features/events/eventScreenParts.h"

namespace Diza {

void BrigandStrongholdAllBattlesWonView::UpdateResetTimer(int resetsAt, int endsAt) {
    StartResetCountdown(*_resetTimer, resetsAt, endsAt, "brigandstronghold_refresh",
                        Guard(this, [this] { OnStrongholdRefreshTimeout.Raise(); }));
}

void BrigandStrongholdMainView::OnStart() {
    _forwards.push_back(Forward(_closeButton->OnSemaphoreButtonClick, OnClose));
    _forwards.push_back(Forward(_battleBriefing->OnBattleTypeClicked, OnBattleTypeClick));
    _forwards.push_back(Forward(_battleBriefing->OnBattle, OnStartBattle));
    _forwards.push_back(Forward(_battleBriefing->OnInfo, OnInfo));
    _forwards.push_back(Forward(_battleBriefing->OnEnemyClicked, OnEnemyClick));
    _forwards.push_back(Forward(_battleBriefing->OnRewardClicked, OnRewardClick));
    _forwards.push_back(Forward(_battleBriefing->OnStrongholdRefreshTimeout, OnStrongholdRefreshTimeout));
    _forwards.push_back(Forward(_allBattlesWonView->OnStrongholdRefreshTimeout, OnStrongholdRefreshTimeout));
}

void BrigandStrongholdMainView::OnDataContextUpdate(const Ptr<BrigandStrongholdViewData>& data) {
    _battleBriefing->Object().SetActive(data->HasMission() && !data->IsInInfoState);
    _allBattlesWonView->Object().SetActive(!data->HasMission() && !data->IsInInfoState);
    _infoPanel->SetActive(data->IsInInfoState);
    _battleBriefing->SetDataContext(data);
    _allBattlesWonView->UpdateResetTimer(data->ResetsAt, data->EndsAt);
}

}  // namespace Diza
