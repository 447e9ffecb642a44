#pragma once
#include "base/Random.h"
#include "engine/scene/Transform.h"

namespace Diza {

/// A camera shake that fades by one step per frame.
struct CameraShake {
    static constexpr float Decay = 0.005f;

    Vec3 position;  // position and rotation before the shake
    Quat rotation;
    float intensity = 0;

    /// Returns false without moving the camera once the shake is over. The last offset remains.
    bool Step(engine::Transform& camera) {
        if (!(intensity > 0)) return false;
        camera.SetPosition(position + Random::InUnitSphere() * intensity);
        const auto shaken = [this](float part) { return part + 0.2f * Random::Range(-intensity, intensity); };
        camera.SetRotation(
            Quat{shaken(rotation.x), shaken(rotation.y), shaken(rotation.z), shaken(rotation.w)}.Normalized());
        intensity -= Decay;
        return true;
    }
};

}  // namespace Diza
