#include "features/events/lottery/views/WheelOfFortuneRewardPopupView.h"
#include "ui/utils/UIElementsHelper.h"

namespace Diza {

void WheelOfFortuneRewardPopupView::Show() {
    Object().SetActive(true);
    _tween->ResetToBeginning();
    _tween->PlayForward();
    StartRoutine(AnimateRewards());
}

void WheelOfFortuneRewardPopupView::Close() {
    Hide();
    CloseClicked.Raise();
}

void WheelOfFortuneRewardPopupView::ShowShardProgressBar(bool visible, float value) {
    _shardsProgress->Object().SetActive(visible);
    _newProgressValue = value;
}

engine::Transform& WheelOfFortuneRewardPopupView::ProgressCurrencyReward() const {
    const size_t used = std::min(DataContext()->Rewards.size(), _rewardWidgets.size());
    return _rewardWidgets.at(std::max<size_t>(used, 1) - 1)->Transform();
}

void WheelOfFortuneRewardPopupView::OnDataContextUpdate(const Ptr<RewardPopupViewData>& context) {
    _rewardLabel->Object().SetActive(context->ShowDescription);
    for (size_t i = 0; i < _rewardWidgets.size(); ++i) {
        const bool isUsed = i < context->Rewards.size();
        _rewardWidgets[i]->Object().SetActive(isUsed);
        if (isUsed) _rewardWidgets[i]->SetDataContext(context->Rewards[i]);
    }
    ShowShardProgressBar(context->ShowProgressBar, context->ProgressValue);
    if (context->ShowProgressBar) _shardsProgressLabel->SetText(context->ProgressText);
}

engine::Routine WheelOfFortuneRewardPopupView::AnimateRewards() {
    _uiGrid->SetEnabled(true);
    co_yield engine::EndOfFrame{};
    _uiGrid->Reposition();
    for (size_t i = _rewardWidgets.size(); i-- > 0;) _rewardWidgets[i]->UpdateTween();
    if (_shardsProgress->Object().IsActiveInHierarchy())
        co_yield UIElementsHelper::AnimateProgressBar(_shardsProgress, 0, _newProgressValue, 1);
}

}  // namespace Diza
