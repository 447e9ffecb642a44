#pragma once
#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UISprite.h"
#include "features/army/promotion/promotionWidgets.h"
#include "frame/Callback.h"
#include "ui/popups/popupRequests.h"
#include "ui/presenters/stats/IStatPresenter.h"
#include "ui/views/ASkippableScreen.h"
#include "visuals/behaviours/eventScripts.h"

namespace Diza {

class IRegimentPresenter;
class IUpgradePresenter;

/// Shows the results of one promotion. It destroys itself after its gains have started to fly.
class RegimentPromotionScreenView final : public ASkippableScreen {
public:
    Ref<PromotionRarityRewardWidget> RarityRewardWidget;
    Ref<PromotionAbilityRewardWidget> AbilityRewardWidget;
    Ref<engine::SceneObject> RegimentPortraitPivot, DroppingStarTransform, StatWidgetsContainer, CenterWidgetStart,
        CenterWidgetEnd;
    std::vector<Ref<AnimatedRegimentStatWidget>> StatWidgets;
    Ref<EnableOnEvent> DroppingStarEnableOnEvent;
    Ref<engine::Tween> CloseScreenAlphaTween;
    Ref<engine::UIButton> ConfirmButton;
    Ref<engine::UISprite> RegimentBackground;
    Ref<engine::Animator> PortraitPivotAnimator;
    Callback OnCloseButtonClicked;

    /// Null means that the promotion teaches no ability.
    void ShowAbilityReward(const Ptr<IUpgradePresenter>& upgrade);
    /// Shows as many gains as there are lines.
    void ShowStats(const StatPresenters& gains);
    void ShowPortrait(const Ptr<IRegimentPresenter>& regiment);
    /// Fades out while each gain flies to the line of its statistic.
    void Leave(const ::Diza::StatWidgets& targets);

    void OnConfirmClicked() { CallIfSet(OnCloseButtonClicked); }
    void OnDestroyed() override;

    FIELDS_OF(ASkippableScreen, RarityRewardWidget, AbilityRewardWidget, RegimentPortraitPivot, StatWidgets,
              DroppingStarTransform, StatWidgetsContainer, DroppingStarEnableOnEvent, CloseScreenAlphaTween,
              ConfirmButton, CenterWidgetStart, CenterWidgetEnd, RegimentBackground, PortraitPivotAnimator)
    ACTIONS(OnConfirmClicked, SkipAnimation)

private:
    void OnFlightEnded();

    PromotionRewardRegimentPortraitWidget _portrait;
    int _runningFlights = 0;
};

}  // namespace Diza
