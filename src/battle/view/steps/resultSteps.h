#pragma once
#include "battle/view/steps/VisualStep.h"

namespace engine {
class Animator;
class SceneObject;
class UILabel;
}  // namespace engine

// Steps of the screens that show experience and rewards. These screens have a queue of their own.
namespace Diza {

class BattleResultsAnimEvent;
class BattleResultsPortrait;
class IPopupFactory;
class RewardWidget;

/// Shows a portrait and starts its experience bar, which continues to fill after the step has finished.
class ShowPortraitVisualStep final : public VisualStep {
public:
    ShowPortraitVisualStep(Ref<BattleResultsPortrait> portrait, int xpToReachCurrentLevel, int currentXp, int newXp,
                           int xpForNextLevel)
        : _portrait(portrait),
          _currentXp(currentXp),
          _newXp(newXp),
          _xpForNextLevel(xpForNextLevel),
          _xpToReachCurrentLevel(xpToReachCurrentLevel) {}

private:
    void ExecuteInternal() override;

    Ref<BattleResultsPortrait> _portrait;
    int _currentXp;
    int _newXp;
    int _xpForNextLevel;
    int _xpToReachCurrentLevel;
};

class ShowRewardVisualStep final : public VisualStep {
public:
    explicit ShowRewardVisualStep(Ref<RewardWidget> chest) : _chest(chest) {}

private:
    void ExecuteInternal() override;

    Ref<RewardWidget> _chest;
};

/// Activates an object, if it still exists.
class ShowObjectVisualStep final : public VisualStep {
public:
    explicit ShowObjectVisualStep(Ref<engine::SceneObject> go) : _go(go) {}

private:
    void ExecuteInternal() override;

    Ref<engine::SceneObject> _go;
};

/// Waits until no popup covers what follows, such as that of the regiment which has joined after the battle.
class AwaitSightVisualStep final : public VisualStep {
public:
    explicit AwaitSightVisualStep(const IPopupFactory& popups) : _popups(popups) {}

private:
    void ExecuteInternal() override;

    const IPopupFactory& _popups;
};

/// Gives a portrait its new frame and rank when its animation raises the matching events, or at once if it has no
/// animator.
class LevelUpVisualStep : public VisualStep {
public:
    LevelUpVisualStep(Ref<engine::Animator> levelUpPortraitAnimator, Ref<BattleResultsAnimEvent> animationEventHelper,
                      Ref<engine::SceneObject> levelUpWidget, Ref<engine::UILabel> levelUpWidgetRankLabel,
                      std::string levelUpWidgetRankText, std::string newRarity, std::string newBorderSprite);

protected:
    virtual void OnUnitLevelUpParticle();
    virtual void OnUnitLevelUpSwapFrame();
    virtual void OnUnitLevelUpAlphaRank();
    virtual void OnUnitLevelUpShowRank();
    virtual void OnUnitLevelUpFinish();

private:
    void ExecuteInternal() override;

    Ref<engine::Animator> _levelUpPortraitAnimator;
    Ref<BattleResultsAnimEvent> _animationEventHelper;
    Ref<engine::SceneObject> _levelUpWidget;
    Ref<engine::UILabel> _levelUpWidgetRankLabel;
    std::string _levelUpWidgetRankText;
    std::string _newRarity;
    std::string _newBorderSprite;
};

}  // namespace Diza
