#pragma once
#include "engine/animation/Animation.h"
#include <list>

namespace Diza {

/// Holds all callbacks that wait for the end of a clip. It survives scene changes.
class AnimationCallbackListener final : public engine::Component {
public:
    /// Returns null with a warning if no scene has added one yet.
    static AnimationCallbackListener* Instance();
    static bool Exists() { return static_cast<bool>(_instance); }

    /// Calls back even if the animation has been destroyed by then, so use Guard to tie the callback to its owner.
    void StartListening(engine::Animation& anim, std::string clipName, float time, std::function<void()> onFinish);
    /// Removes the callbacks of one clip, or of all clips.
    void StopListening(const engine::Animation& anim, std::optional<std::string_view> clipName = std::nullopt);

    int EventsCount() const { return static_cast<int>(_events.size()); }
    int PoolCount() const { return static_cast<int>(_pool.size()); }

    void OnCreated() override;
    void OnFrame() override;

private:
    struct AnimationEvent {
        Ref<engine::Animation> anim;
        std::string clipName;
        std::function<void()> onFinish;
        double scheduledTime = 0;
    };
    using Events = std::list<AnimationEvent>;

    void Release(Events::iterator event);

    static inline Ref<AnimationCallbackListener> _instance;
    Events _events;
    Events _pool;  // used records, kept for reuse
};

}  // namespace Diza
