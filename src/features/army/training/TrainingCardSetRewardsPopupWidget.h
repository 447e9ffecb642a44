#pragma once
#include "ui/cards/stats/RegimentStatWidget.h"
#include "ui/kit/Held.h"
#include "ui/pages/PopupView.h"
#include "ui/popups/popupRequests.h"

namespace Diza {

/// Celebrates a completed set: its bonus flies to the regiment's statistics. The bonus is claimed once, when it arrives
/// or when the popup is closed.
class TrainingCardSetRewardsPopupWidget final : public PopupView {
public:
    static Held<IPopup> Open(const SetRewardsPopupRequest& request);
    bool EndsWithScreen() const override { return false; }

    void Show(const IRegimentUpgradeSetPresenter& set, const Ptr<IRegimentPresenter>& regiment,
              const StatWidgets& targets, Callback finishUpgradeSet);
    void OnAccept() { Close(); }

    // Called during the animation
    void UnparentStatWidget();
    void FlashTargetStatWidgets();
    void HandleOnAllAnimationsFinished() { Close(); }

    FIELDS_OF(PopupView, StatWidget, StatWidgetTween, PortraitPivot, SetNameLabel, RegimentBackground)
    ACTIONS(OnAccept, FlashTargetStatWidgets, HandleOnAllAnimationsFinished)

private:
    void ChooseTarget(const StatWidgets& targets, StatType type);

    Ref<RegimentStatWidget> StatWidget;
    Ref<engine::TransformTween> StatWidgetTween;
    Ref<engine::SceneObject> PortraitPivot;
    Ref<engine::UILabel> SetNameLabel;
    Ref<engine::UISprite> RegimentBackground;

    Ref<ARegimentStatWidget> _targetStatWidget;
    bool _waitsForStatAnimation = false;
};

/// Through this component the popup's animation starts the flight of the bonus.
class CardSetRewardScreenUnParentStatWidget final : public engine::Component {
public:
    Ref<TrainingCardSetRewardsPopupWidget> RewardScreen;
    Ref<engine::Tween> AlphaTweenStatWidget, ScaleTweenStatWidget;  // either may be null

    void ReparentStatWidget();

    FIELDS(RewardScreen, AlphaTweenStatWidget, ScaleTweenStatWidget)
    ACTIONS(ReparentStatWidget)
};

}  // namespace Diza
