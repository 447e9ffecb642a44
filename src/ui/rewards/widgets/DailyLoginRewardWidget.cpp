#include "ui/rewards/widgets/DailyLoginRewardWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/input/Collider.h"
#include "frame/Callback.h"
#include "meta/rewards/DailyLoginRewardPresenter.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/rewards/widgets/RewardWidget.h"

namespace Diza {

void DailyLoginRewardWidget::Show(Ptr<ITooltipManager> tooltipManager, Ptr<IDailyLoginRewardPresenter> reward,
                                  ClickCallback onClick) {
    if (_rewardWidget) _rewardWidget->Dispose();
    _reward = std::move(reward);
    _onClick = std::move(onClick);
    _rewardWidget = UiUtils::ResourcesManager().GetInstance<RewardWidget>(_rewardPivot, Vec3());
    const bool isCollected = _reward->Status() == DailyLoginRewardStatus::Collected;
    _rewardWidget->ShowReward(std::move(tooltipManager), _reward->Reward(), false);
    _rewardWidget->SetActive(isCollected);
    // Without the colliders of the reward, a tap anywhere on the day selects the day.
    for (engine::Collider* collider : _rewardWidget->Object().GetAllInChildren<engine::Collider>())
        collider->SetEnabled(false);

    _currentMarker->SetActive(_reward->Status() == DailyLoginRewardStatus::Collectable);
    _collectedMarker->SetActive(isCollected);
    _dayLabel->SetText(Localized("DailyRewardBonus_Widget_DayLabel", _reward->Day()));
}

void DailyLoginRewardWidget::OnClicked() { CallIfSet(_onClick, _reward, *this); }

}  // namespace Diza
