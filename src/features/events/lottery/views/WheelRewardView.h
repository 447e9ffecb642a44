#pragma once
#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/ParticleSystem.h"
#include "features/events/lottery/lotteryViewData.h"
#include "ui/kit/BaseView.h"
#include "ui/rewards/widgets/RewardWidget.h"

namespace Diza {

/// The sparks around a reward.
class RewardParticleView final : public engine::Component {
public:
    void SetActive(bool active);
    /// Changes only the colour of the sparks; they fade out as before.
    void UpdateColor(const Color& color);

    FIELDS(_particleContainer, _particleSystem)

private:
    Ref<engine::SceneObject> _particleContainer;
    std::vector<Ref<engine::ParticleSystem>> _particleSystem;
};

/// One reward of a lottery event. Any part except the reward widget may be null.
class WheelRewardView final : public BaseViewOf<Ptr<WheelRewardViewData>> {
public:
    /// Keeps the reward upright on a disc that is turned by this angle in degrees.
    void UpdateRotation(float wheelRotation) { Transform().SetLocalEulerAngles({0, 0, -wheelRotation}); }
    /// Plays the opening animation.
    void UpdateTween();
    void TriggerAnimation();
    void UpdateParticles();

    void SetDataContext(Ptr<WheelRewardViewData> context) override;
    void OnDisabled() override;

    FIELDS_OF(BaseView, _animator, _rewardWidget, _particleView, _tweenAlpha, _tweenScale, _claimedSprite)

private:
    void OnDataContextUpdate(const Ptr<WheelRewardViewData>& context) override;
    void OnClaimedChanged(const bool& isClaimed, const bool& wasClaimed);

    Ref<engine::Animator> _animator;
    Ref<RewardWidget> _rewardWidget;
    Ref<RewardParticleView> _particleView;
    Ref<engine::AlphaTween> _tweenAlpha;
    Ref<engine::ScaleTween> _tweenScale;
    Ref<engine::SceneObject> _claimedSprite;
    Ptr<WheelRewardViewData> _seen;  // what the player has before him; null while the view is hidden
};

}  // namespace Diza
