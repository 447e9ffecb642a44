#pragma once
#include "engine/animation/Animation.h"
#include <list>

namespace Diza {

/// The one list of callbacks that wait for the end of a clip. It outlasts scenes.
class AnimationCallbackListener final : public engine::Component {
public:
    /// Null, with a warning, when no scene has brought one.
    static AnimationCallbackListener* Instance();
    static bool Exists() { return static_cast<bool>(_instance); }

    /// The callback comes even if the animation is gone by then: tie it to its owner.
    void StartListening(engine::Animation& anim, std::string clipName, float time, std::function<void()> onFinish);
    /// Drops the callbacks of one clip, or of all.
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
    Events _pool;  // spent records
};

}  // namespace Diza
