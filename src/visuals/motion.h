#pragma once
#include "engine/Player.h"
#include "engine/scene/Component.h"

namespace Diza {

/// Measures game time in seconds since its creation.
class GameStopwatch {
public:
    float Elapsed() const { return static_cast<float>(engine::Player::Clock().Time() - _start); }

private:
    double _start = engine::Player::Clock().Time();
};

/// Returns the game time since the last frame, in seconds.
inline float FrameTime() { return static_cast<float>(engine::Player::Clock().DeltaTime()); }

inline Vec3 PositionOf(const Ref<engine::SceneObject>& object) { return object->Transform().Position(); }

/// Does nothing if the object is null or was destroyed.
inline void SetActiveIfSet(const Ref<engine::SceneObject>& object, bool active) {
    if (object) object->SetActive(active);
}

inline Vec3 CubicBezier(float t, const Vec3& p0, const Vec3& p1, const Vec3& p2, const Vec3& p3) {
    const float u = 1 - t;
    return p0 * (u * u * u) + p1 * (3 * u * u * t) + p2 * (3 * u * t * t) + p3 * (t * t * t);
}

}  // namespace Diza
