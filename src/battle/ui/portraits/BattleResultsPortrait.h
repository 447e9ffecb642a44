#pragma once
#include "battle/ui/portraits/portraitWrappers.h"
#include "engine/animation/Animator.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIProgressBar.h"
#include "visuals/widgets/resultScripts.h"

namespace Diza {

class IBoosterService;

struct XpBoosterFxDisplayOptions {
    bool DisplayFx = false;
    std::string DisplayText;
};

struct BattleResultsPortraitDisplayOptions {
    bool DisableCollider = false;
    XpBoosterFxDisplayOptions XpBoosterDisplayOptions;
};

/// A regiment's portrait with the experience that it has gained, and the objects that show a new rank.
class BattleResultsPortrait final : public ARegimentPortraitWidgetWrapper {
public:
    Ref<engine::UIButton> Button;

    /// The tooltip manager may be null. `order` is the portrait's index in a column below the parent.
    void Init(Ptr<IRegimentPresenter> regimentPresenter, Ptr<ITooltipManager> tooltipManager, int order, int xp,
              bool isLevelup, engine::SceneObject& parent,
              const BattleResultsPortraitDisplayOptions& resultPortraitdisplayOptions,
              const RegimentDisplayOptions& regimentPortraitDisplayOptions);
    using ARegimentPortraitWidgetWrapper::Show;
    void Show();
    void AnimateXP(int xpToReachCurrentLevel, int valueFrom, int valueTo, int xpToReachNextLevel);
    void ChangeBorder(const std::string& rarity, const std::string& border) { _portrait->ChangeBorder(rarity, border); }
    void ChangeRank(std::string rankName) { _levelUpRank->SetText(std::move(rankName)); }
    bool MaxedLevel() const;
    void ShowXpBars(bool isShown);

    // For the step that shows a new rank
    Ref<engine::Animator> Animator() const { return _animator; }
    Ref<BattleResultsAnimEvent> AnimationEvent() const { return _animationEvent; }
    Ref<engine::SceneObject> LevelUpWidget() const { return _levelUpWidget; }
    Ref<engine::UILabel> LevelUpRank() const { return _levelUpRank; }
    Ref<engine::UILabel> LevelUpTitle() const { return _levelUpTitle; }

    void HandleOnClicked(RegimentPortraitWidget& widget) override;
    void HandleOnClick();

    FIELDS_OF(ARegimentPortraitWidgetWrapper, Button, _xpLabel, _xpProgressSlider, _xpPreviewSlider, _levelUpRank,
              _levelUpTitle, _levelUpWidget, _xpBoosterAnimation, _xpBoosterText, _animator, _animationEvent)
    ACTIONS(HandleOnClick)

private:
    bool UpdateBorderOnInit() const override { return _isLevelUp; }
    void SetStackLabelTextColor(bool isRecovering);
    void ShowXp(int counted);
    void ShowMaxXP();
    engine::Routine AnimateRecovery();
    engine::Routine FillXP(int levelStart, int from, int to, int levelEnd);

    engine::Service<IBoosterService> _boosters{this};
    Ref<engine::UILabel> _xpLabel, _levelUpRank, _levelUpTitle;
    Ref<engine::UIProgressBar> _xpProgressSlider, _xpPreviewSlider;
    Ref<engine::SceneObject> _levelUpWidget;
    Ref<engine::SceneObject> _xpBoosterAnimation;  // may be null
    Ref<engine::UILabel> _xpBoosterText;           // may be null
    Ref<engine::Animator> _animator;
    Ref<BattleResultsAnimEvent> _animationEvent;

    Ptr<ITooltipManager> _tooltipManager;
    bool _isLevelUp = false;
    int _xp = 0;  // experience gained
};

}  // namespace Diza
