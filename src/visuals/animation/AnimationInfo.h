#pragma once
#include "engine/animation/Animation.h"
#include "engine/animation/AnimationClip.h"

namespace Diza {

/// A clip with the settings for playing it.
struct AnimationInfo {
    enum class PlayMethod { play, playQueued, playBlend, playBlendQueued };

    Ref<engine::AnimationClip> Clip;
    PlayMethod Method = PlayMethod::play;
    engine::PlayMode ClipPlayPMode = engine::PlayMode::StopSameLayer;
    engine::QueueMode ClipQueueMode = engine::QueueMode::CompleteOthers;
    engine::AnimationBlendMode BlendMode = engine::AnimationBlendMode::Blend;
    float BlendTime = 0;
    float Speed = 1;
    int Layer = 0;

    std::string ClipName() const { return Clip ? Clip->Name() : std::string(); }

    FIELDS(Clip, Method, ClipPlayPMode, ClipQueueMode, BlendMode, BlendTime, Speed, Layer)
};
ENUM_NAMES(AnimationInfo::PlayMethod, play, playQueued, playBlend, playBlendQueued)

}  // namespace Diza
