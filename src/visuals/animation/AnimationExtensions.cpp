#include "visuals/animation/AnimationExtensions.h"
#include "visuals/animation/AnimationCallbackListener.h"

namespace Diza {

void AnimationExtensions::Play(const Anim& anim, std::string_view clipName, Callback onFinish) {
    Play(anim, clipName, engine::PlayMode::StopSameLayer, std::move(onFinish));
}

void AnimationExtensions::Play(const Anim& anim, std::string_view clipName, engine::PlayMode mode, Callback onFinish) {
    if (!anim) return;
    anim->Play(clipName, mode);
    ManageCallback(*anim, clipName, std::move(onFinish));
}

void AnimationExtensions::Play(const Anim& anim, std::string_view clipName, bool resumeOnEnable, Callback onFinish) {
    if (anim && resumeOnEnable) {
        auto* resume = anim->Get<AnimationResumeOnEnable>();
        if (!resume) {
            resume = &anim->Object().AddComponent<AnimationResumeOnEnable>();
            resume->Anim = anim;
        }
        resume->CurrentClip = clipName;
    }
    Play(anim, clipName, std::move(onFinish));
}

float AnimationExtensions::Play(const Anim& anim, const AnimationInfo& info, Callback onFinish) {
    if (!anim || !info.Clip) {
        if (onFinish) onFinish();
        return 0;
    }
    using Method = AnimationInfo::PlayMethod;
    const std::string name = info.ClipName();
    if (!anim->State(name)) anim->AddClip(info.Clip, name);
    engine::AnimationState& state = *anim->State(name);
    state.speed = info.Speed;
    state.layer = info.Layer;
    if (info.Method == Method::playBlend || info.Method == Method::playBlendQueued) state.blendMode = info.BlendMode;

    if (info.Method == Method::playQueued)
        anim->PlayQueued(name, info.ClipQueueMode);
    else if (info.Method == Method::playBlend)
        anim->CrossFade(name, info.BlendTime, info.ClipPlayPMode);
    else if (info.Method == Method::playBlendQueued)
        anim->CrossFadeQueued(name, info.BlendTime, info.ClipQueueMode);
    else
        anim->Play(name, info.ClipPlayPMode);
    return ManageCallback(*anim, name, std::move(onFinish));
}

void AnimationExtensions::PlaySingleFrame(const Anim& anim, std::string_view clipName, float normalizedTime) {
    if (!anim) return;
    anim->Play(clipName);  // must come first, because Play rewinds the clip
    if (engine::AnimationState* state = anim->State(clipName)) {
        state->speed = 0;
        state->SetNormalizedTime(normalizedTime);
    }
}

void AnimationExtensions::StopCallbacks(const Anim& anim, std::optional<std::string_view> clipName) {
    if (anim && AnimationCallbackListener::Exists())
        AnimationCallbackListener::Instance()->StopListening(*anim, clipName);
}

float AnimationExtensions::ManageCallback(engine::Animation& anim, std::string_view clipName, Callback onFinish) {
    if (!onFinish) return 0;
    AnimationCallbackListener* listener = AnimationCallbackListener::Instance();
    const engine::AnimationState* state = anim.State(clipName);
    if (!listener || !state) {
        onFinish();
        return 0;
    }
    listener->StartListening(anim, std::string(clipName), state->Length(), std::move(onFinish));
    return state->Length();
}

void AnimationResumeOnEnable::OnEnabled() {
    if (Anim && !CurrentClip.empty()) Anim->Play(CurrentClip);
}

void LegacyAnimationSpeed::OnEnabled() {
    if (!LegacyAnimation || AniamtionName.empty()) return;
    if (engine::AnimationState* state = LegacyAnimation->State(AniamtionName)) state->speed = AnimationSpeed;
}

}  // namespace Diza
