#pragma once
#include "engine/ui/UILabel.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class IDailyLoginRewardPresenter;
class ITooltipManager;
class RewardWidget;

/// One day of the login calendar.
class DailyLoginRewardWidget final : public DizaUIWidget {
public:
    using ClickCallback = std::function<void(Ptr<IDailyLoginRewardPresenter>, DailyLoginRewardWidget&)>;

    void Show(Ptr<ITooltipManager> tooltipManager, Ptr<IDailyLoginRewardPresenter> reward, ClickCallback onClick);
    const Ptr<IDailyLoginRewardPresenter>& Reward() const { return _reward; }
    void Rename(std::string name) { Object().SetName(std::move(name)); }
    void Select() { _selectedMarker->SetActive(true); }
    void Deselect() { _selectedMarker->SetActive(false); }
    void OnClicked();

    FIELDS_OF(DizaUIWidget, _rewardPivot, _dayLabel, _currentMarker, _collectedMarker, _selectedMarker)
    ACTIONS(OnClicked)

private:
    Ref<engine::SceneObject> _rewardPivot, _currentMarker, _collectedMarker, _selectedMarker;
    Ref<engine::UILabel> _dayLabel;

    Ref<RewardWidget> _rewardWidget;
    Ptr<IDailyLoginRewardPresenter> _reward;
    ClickCallback _onClick;
};

}  // namespace Diza
