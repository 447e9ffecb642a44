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

/// How one clip of an Animation plays.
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

/// Plays clips by name. One that does not loop stops at its end, and its object stays as it is then.
class Animation : public Component, public IMoving {
public:
    Animation();
    ~Animation() override;

    void AddClip(Ref<AnimationClip> clip, std::string_view name);
    /// Null when there is no clip of that name.
    AnimationState* State(std::string_view name);
    AnimationClip* Clip() const { return clip.Get(); }

    /// Without a name: the first clip. One that plays already goes on. False when it is missing.
    bool Play(std::string_view name = {}, PlayMode mode = PlayMode::StopSameLayer);
    void PlayQueued(std::string_view name, QueueMode mode = QueueMode::CompleteOthers);
    /// What is shown now is led over to the clip.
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
    /// Warns when it is missing.
    Entry* Need(std::string_view name);
    void Start(Entry& entry, float fade, bool stopsAll);
    static void End(Entry& entry);
    bool IsPlayingOn(int layer) const;

    Ref<AnimationClip> clip;  // the first one
    std::vector<Ref<AnimationClip>> clips;
    bool playOnStart = true;

    std::vector<std::shared_ptr<Entry>> _entries;
    std::vector<Waiting> _waiting;  // for those that play, in order
    int _frame = 0;
};
DESCRIBED_ONCE(Animation)

}  // namespace engine
