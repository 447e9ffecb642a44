#include "features/events/urns/views/ZerudEventView.h"
#include "features/events/eventScreenParts.h"

namespace Diza {

namespace {

/// Hides the view when the list has no reward at this index.
void ShowRewardAt(WheelRewardView& view, const WheelRewards& rewards, size_t index) {
    view.Object().SetActive(index < rewards.size());
    if (index < rewards.size()) view.SetDataContext(rewards[index]);
}

}  // namespace

void ZerudEventView::OnStart() {
    _closeButton->clicks.Add(this, [this] { OnClose.Raise(); });
    _forwards.push_back(Forward(_purchaseCurrency->OnSemaphoreButtonClick, OnPurchaseCurrency));
    _forwards.push_back(Forward(_refreshButton->OnSemaphoreButtonClick, OnRefresh));
    _forwards.push_back(Forward(_infoButton->OnSemaphoreButtonClick, OnInfo));
    _forwards.push_back(Forward(_spinView->OnSpin, OnSpin));
    _forwards.push_back(Forward(_spinView->OnSpinFinished, OnSpinFinished));
    _forwards.push_back(Forward(_spinView->OnRefreshFinished, OnWheelRefreshed));
    _forwards.push_back(Forward(_map->OnFinishMap, OnFinishMap));
}

void ZerudEventView::OnDataContextUpdate(const Ptr<ZerudEventViewData>& data) {
    _currencyLabel->SetDataContext(data->EventCurrency);
    _spinView->SetDataContext(data->UrnsData);
    for (size_t index = 0; index < _rewardViews.size(); ++index)
        ShowRewardAt(*_rewardViews[index], data->Rewards, index);

    WheelProgressDataContext& progress = *data->ProgressData;
    progress.CurrentStep.Bind(this, &ZerudEventView::OnCurrentStepChanged, false);
    ShowStep(progress.CurrentStep.Value(), true);
    ShowRewardAt(*_mapReward, progress.Rewards.empty() ? WheelRewards() : progress.Rewards.front(), 0);
    StartResetCountdown(*_resetTimer, data->ResetsAt, data->EndsAt, "urn_next_refresh",
                        Guard(this, [this] { OnTimeFinished.Raise(); }));
}

void ZerudEventView::OnCurrentStepChanged(const int& step, const int&) { ShowStep(step, false); }

void ZerudEventView::ShowStep(int step, bool immediately) {
    _progressLabel->SetText(Format("{0}/{1}", {step, DataContext()->ProgressData->MaxSteps}));
    _map->OpenTile(step, immediately);
}

}  // namespace Diza
