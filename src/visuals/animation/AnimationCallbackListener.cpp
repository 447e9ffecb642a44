#include "visuals/animation/AnimationCallbackListener.h"
#include "engine/Errors.h"
#include "engine/Player.h"
#include "foundation/logging/DebugLog.h"

namespace Diza {

AnimationCallbackListener* AnimationCallbackListener::Instance() {
    if (!_instance) DebugLog::Warning("An AnimationCallbackListener component must be added to a scene object");
    return _instance.Get();
}

void AnimationCallbackListener::OnCreated() {
    if (_instance) return DebugLog::Error("Too many instances of AnimationCallbackListener, only one is required!");
    _instance = this;
    Object().KeepAcrossScenes();
}

void AnimationCallbackListener::StartListening(engine::Animation& anim, std::string clipName, float time,
                                               std::function<void()> onFinish) {
    if (_pool.empty()) _pool.emplace_back();
    _events.splice(_events.end(), _pool, _pool.begin());
    _events.back() = {anim, std::move(clipName), std::move(onFinish), engine::Player::Clock().Time() + time};
}

void AnimationCallbackListener::StopListening(const engine::Animation& anim, std::optional<std::string_view> clipName) {
    for (auto next = _events.begin(); next != _events.end();)
        if (const auto event = next++; event->anim == &anim && (!clipName || event->clipName == *clipName))
            Release(event);
}

void AnimationCallbackListener::Release(Events::iterator event) {
    event->onFinish = nullptr;
    _pool.splice(_pool.end(), _events, event);
}

void AnimationCallbackListener::OnFrame() {
    const auto isDue = [now = engine::Player::Clock().Time()](const AnimationEvent& event) {
        return now >= event.scheduledTime;
    };
    // Searches again each time, because a callback may add and remove others.
    for (Events::iterator due; (due = std::ranges::find_if(_events, isDue)) != _events.end();) {
        const std::function<void()> onFinish = std::move(due->onFinish);
        Release(due);
        if (onFinish) engine::Errors::Try(this, onFinish);
    }
}

}  // namespace Diza
