#pragma once
#include "engine/ecs/ReactiveSystem.h"
#include "visuals/camera/gestures/Repo.h"

namespace Diza {

class ICameraService;

/// Runs in each frame in which its gesture was changed and still exists.
template <class Gesture>
class GestureSystem : public engine::ecs::IReactiveSubSystem {
public:
    engine::ecs::Matcher GetTriggeringMatcher() const final { return engine::ecs::Matches<Gesture>(); }
    void Execute(const std::vector<Ptr<engine::ecs::Entity>>&) final {
        if (Repo::Core().Has<Gesture>()) React(Repo::Core().Get<Gesture>());
    }

protected:
    virtual void React(Gesture gesture) = 0;
};

/// The base of gesture systems that move the camera.
template <class Gesture>
class CameraSystem : public GestureSystem<Gesture> {
public:
    explicit CameraSystem(ICameraService& camera) : _camera(camera) {}

protected:
    ICameraService& _camera;
};

}  // namespace Diza
