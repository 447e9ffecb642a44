/*
 * Plays the steps that present experience, rewards and level-ups. The simple ones switch something
 * on and finish at once, without waiting for its animation. The wait for popups looks again and
 * again until none is active. The level-up is driven from outside: the animator starts the
 * animation, whose events call back into the step, and the last of them finishes it.
 */
#include "battle/view/steps/resultSteps.h"
#include "base/Guard.h"
#include "battle/ui/portraits/BattleResultsPortrait.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/ui/UILabel.h"
#include "foundation/logging/DebugLog.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/rewards/widgets/RewardWidget.h"
#include "visuals/widgets/resultScripts.h"

namespace Diza {

void ShowPortraitVisualStep::ExecuteInternal() {
    _portrait->Show();
    _portrait->AnimateXP(_xpToReachCurrentLevel, _currentXp, _newXp, _xpForNextLevel);
    Finish();
}

void ShowRewardVisualStep::ExecuteInternal() {
    _chest->Show();
    Finish();
}

void ShowObjectVisualStep::ExecuteInternal() {
    if (_go) _go->SetActive(true);
    Finish();
}

LevelUpVisualStep::LevelUpVisualStep(Ref<engine::Animator> levelUpPortraitAnimator,
                                     Ref<BattleResultsAnimEvent> animationEventHelper,
                                     Ref<engine::SceneObject> levelUpWidget,
                                     Ref<engine::UILabel> levelUpWidgetRankLabel, std::string levelUpWidgetRankText,
                                     std::string newRarity, std::string newBorderSprite)
    : _levelUpPortraitAnimator(levelUpPortraitAnimator),
      _animationEventHelper(animationEventHelper),
      _levelUpWidget(levelUpWidget),
      _levelUpWidgetRankLabel(levelUpWidgetRankLabel),
      _levelUpWidgetRankText(std::move(levelUpWidgetRankText)),
      _newRarity(std::move(newRarity)),
      _newBorderSprite(std::move(newBorderSprite)) {}

void AwaitSightVisualStep::ExecuteInternal() {
    constexpr float SecondsBetweenLooks = 0.1f;
    if (!_popups.IsPopupActive()) return Finish();
    // Calls ExecuteInternal and not Execute, so that a further look doesn't count as a new start
    // of the step. A popup that closes after 0.25 seconds is noticed at the look after about 0.3
    // seconds.
    After(SecondsBetweenLooks, [this] { ExecuteInternal(); });
}

void LevelUpVisualStep::ExecuteInternal() {
    BattleResultsAnimEvent& events = *_animationEventHelper;
    // The callbacks are set before the animator is started, so that no event of the animation can
    // come too early.
    events.OnUnitLevelUpParticleCallback = Guard(this, [this] { OnUnitLevelUpParticle(); });
    events.OnUnitLevelUpSwapFrameCallback = Guard(this, [this] { OnUnitLevelUpSwapFrame(); });
    events.OnUnitLevelUpAlphaRankCallback = Guard(this, [this] { OnUnitLevelUpAlphaRank(); });
    events.OnUnitLevelUpShowRankCallback = Guard(this, [this] { OnUnitLevelUpShowRank(); });
    events.OnUnitLevelUpFinishCallback = Guard(this, [this] { OnUnitLevelUpFinish(); });
    if (_levelUpPortraitAnimator) return _levelUpPortraitAnimator->SetBool("PortraitScaleUp", true);

    DebugLog::Warning("Animator component is null.");
    // Without an animator no event will come, so the handlers are called here in the order of the
    // result: frame, rank, end. The particle and the fading of the old rank are left out.
    // OnUnitLevelUpFinish must be last, because it ends the step.
    OnUnitLevelUpSwapFrame();
    OnUnitLevelUpShowRank();
    OnUnitLevelUpFinish();
}

void LevelUpVisualStep::OnUnitLevelUpParticle() {
    _animationEventHelper->PortraitParticle->Object().SetActive(true);
    _animationEventHelper->PortraitParticle->Play();
}

void LevelUpVisualStep::OnUnitLevelUpSwapFrame() {
    Ref(_animationEventHelper->Portrait->Get<BattleResultsPortrait>())->ChangeBorder(_newRarity, _newBorderSprite);
}

void LevelUpVisualStep::OnUnitLevelUpAlphaRank() { _animationEventHelper->RankReverse->PlayReverse(); }

// Plays the same tween forwards that OnUnitLevelUpAlphaRank plays backwards, now with the new
// rank's text in the label.
void LevelUpVisualStep::OnUnitLevelUpShowRank() {
    _levelUpWidget->SetActive(true);
    _animationEventHelper->RankReverse->PlayForward();
    _levelUpWidgetRankLabel->SetText(_levelUpWidgetRankText);
}

// The only place where this step finishes. An override has to call this version or Finish itself,
// or the queue waits forever.
void LevelUpVisualStep::OnUnitLevelUpFinish() {
    _levelUpWidget->SetActive(false);
    Finish();
}

}  // namespace Diza
