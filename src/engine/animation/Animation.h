#pragma once
#include "base/Ptr.h"
#include "base/enums.h"
#include "engine/animation/Motion.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

class AnimationClip;

enum class PlayMode { StopSameLayer = 0, StopAll = 4 };
ENUM_NAMES(PlayMode, StopSameLayer, StopAll)
enum class QueueMode { CompleteOthers = 0, PlayNow = 2 };
ENUM_NAMES(QueueMode, CompleteOthers, PlayNow)
enum class AnimationBlendMode { Blend = 0, Additive = 1 };
ENUM_NAMES(AnimationBlendMode, Blend, Additive)

/// The playback state of one clip of an Animation.
struct AnimationState {
    std::string name;
    Ref<AnimationClip> clip;
    float speed = 1;
    AnimationBlendMode blendMode = AnimationBlendMode::Blend;
    int layer = 0;
    float time = 0;  // seconds
    float weight = 0;
    bool enabled = false;

    float Length() const;
    float NormalizedTime() const;
    void SetNormalizedTime(float share);
};

/// Plays clips by name. A clip that doesn't loop stops at its end, and the object keeps its last pose.
class Animation : public Component, public IMoving {
public:
    Animation();
    ~Animation() override;

    void AddClip(Ref<AnimationClip> clip, std::string_view name);
    /// Returns null if there is no clip with this name.
    AnimationState* State(std::string_view name);
    AnimationClip* Clip() const { return clip.Get(); }

    /// An empty name means the first clip. A clip that is already playing continues. Returns false if the clip is
    /// missing.
    bool Play(std::string_view name = {}, PlayMode mode = PlayMode::StopSameLayer);
    void PlayQueued(std::string_view name, QueueMode mode = QueueMode::CompleteOthers);
    /// Like Play, but blends from the current pose over the given time.
    bool CrossFade(std::string_view name, float seconds = 0.3f, PlayMode mode = PlayMode::StopSameLayer);
    void CrossFadeQueued(std::string_view name, float seconds = 0.3f, QueueMode mode = QueueMode::CompleteOthers);
    void Stop(std::string_view name = {});
    bool IsPlaying(std::string_view name) const;
    bool IsPlaying() const;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(clip, clips, playOnStart)

private:
    struct Entry;
    struct Waiting;

    void Move(double seconds, double unscaledSeconds) override;
    void Move(Entry& entry, double seconds);
    Entry* Find(std::string_view name) const;
    /// Like Find, but warns if the clip is missing.
    Entry* Need(std::string_view name);
    void Start(Entry& entry, float fade, bool stopsAll);
    static void End(Entry& entry);
    bool IsPlayingOn(int layer) const;

    Ref<AnimationClip> clip;  // the default clip
    std::vector<Ref<AnimationClip>> clips;
    bool playOnStart = true;

    std::vector<std::shared_ptr<Entry>> _entries;
    std::vector<Waiting> _waiting;  // clips that are queued behind the current ones
    int _frame = 0;
};
DESCRIBED_ONCE(Animation)

}  // namespace engine
