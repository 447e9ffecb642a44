#pragma once
#include "visuals/animation/AnimationInfo.h"

namespace Diza {

/// Plays a clip and calls back after its length, regardless of its speed. Use Guard to tie the callback to its owner.
struct AnimationExtensions {
    using Anim = Ref<engine::Animation>;
    using Callback = std::function<void()>;

    // Without an animation these three do nothing and never call back.
    static void Play(const Anim& anim, std::string_view clipName, Callback onFinish = nullptr);
    static void Play(const Anim& anim, std::string_view clipName, engine::PlayMode mode, Callback onFinish = nullptr);
    static void Play(const Anim& anim, std::string_view clipName, bool resumeOnEnable, Callback onFinish);
    /// Returns the seconds until the callback. Without an animation or a clip it calls back at once.
    static float Play(const Anim& anim, const AnimationInfo& info, Callback onFinish = nullptr);

    static void PlaySingleFrame(const Anim& anim, std::string_view clipName, float normalizedTime);
    static void StopCallbacks(const Anim& anim, std::optional<std::string_view> clipName = std::nullopt);
    static float ManageCallback(engine::Animation& anim, std::string_view clipName, Callback onFinish);
};

/// Plays the last clip again when its object is enabled.
class AnimationResumeOnEnable final : public engine::Component {
public:
    void OnEnabled() override;

    Ref<engine::Animation> Anim;
    std::string CurrentClip;

    FIELDS(Anim, CurrentClip)
};

/// Sets the speed of one clip when its object is enabled.
class LegacyAnimationSpeed final : public engine::Component {
public:
    void OnEnabled() override;

    Ref<engine::Animation> LegacyAnimation;
    std::string AniamtionName;
    float AnimationSpeed = 1;

    FIELDS(LegacyAnimation, AniamtionName, AnimationSpeed)
};

}  // namespace Diza
