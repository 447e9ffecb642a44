#pragma once
#include "engine/ecs/ReactiveSystem.h"
#include "visuals/camera/CameraSettings.h"

namespace Diza {

/// Runs a scene's camera gesture systems once per frame: rubber band, pan, inertia, then zoom.
class RootSystems final : public engine::Component {
public:
    /// Initialises the camera settings. Only the first call has an effect; OnStarted calls it.
    void Load();
    void Play() { running = true; }
    /// Suspends the gesture systems until Play is called.
    void Stop() { running = false; }

    void Add(Ptr<engine::ecs::ISystem> system) { _systems.push_back(std::move(system)); }
    void AddReactive(Ptr<engine::ecs::IReactiveSubSystem> system);

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnDestroyed() override { _systems.clear(); }

    bool running = true;
    Ref<::Diza::CameraSettings> CameraSettings;
    Ref<engine::SceneObject> ClampPlane;  // both are used if the settings have none
    Ref<engine::Collider> GridPlane;

    FIELDS(running, CameraSettings, ClampPlane, GridPlane)

private:
    std::vector<Ptr<engine::ecs::ISystem>> _systems;
    bool _loaded = false;
    engine::Service<ICameraService> _cameraService{this};
    engine::Service<engine::Container> _container{this};  // makes the systems, which are new for each scene
};

}  // namespace Diza
