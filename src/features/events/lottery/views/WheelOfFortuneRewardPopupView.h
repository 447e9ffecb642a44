#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIProgressBar.h"
#include "features/events/lottery/views/WheelRewardView.h"

namespace Diza {

/// Shows the rewards of a spin, an urn, a map or the daily claim, up to the number of its slots.
class WheelOfFortuneRewardPopupView final : public BaseViewOf<Ptr<RewardPopupViewData>> {
public:
    /// Raised after the popup was hidden.
    Event<> CloseClicked;

    void Show();
    void Hide() { Object().SetActive(false); }
    /// Does the same as the close button.
    void Close();
    void ShowShardProgressBar(bool visible, float value);
    /// The place of the last reward.
    engine::Transform& ProgressCurrencyReward() const;

    FIELDS_OF(BaseView, _closeButton, _rewardWidgets, _rewardLabel, _uiGrid, _tween, _shardsProgress,
              _shardsProgressLabel)

private:
    void OnStart() override { _closeButton->clicks.Add(this, &WheelOfFortuneRewardPopupView::Close); }
    void OnDataContextUpdate(const Ptr<RewardPopupViewData>& context) override;
    engine::Routine AnimateRewards();

    Ref<engine::UIButton> _closeButton;
    std::vector<Ref<WheelRewardView>> _rewardWidgets;
    Ref<engine::UILabel> _rewardLabel;
    Ref<engine::UIGrid> _uiGrid;
    Ref<engine::AlphaTween> _tween;
    Ref<engine::UIProgressBar> _shardsProgress;
    Ref<engine::UILabel> _shardsProgressLabel;
    float _newProgressValue = 0;
};

}  // namespace Diza
