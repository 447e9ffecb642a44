#pragma once
#include "engine/ecs/ReactiveSystem.h"
#include "visuals/camera/CameraSettings.h"

namespace Diza {

/// Runs the camera's gesture systems of a scene once a frame: rubber band, pan, inertia, then the zoom.
class RootSystems final : public engine::Component {
public:
    /// Initialises the settings. Only the first call acts; the start makes one.
    void Load();
    void Play() { running = true; }
    /// Gestures wait until Play.
    void Stop() { running = false; }

    void Add(Ptr<engine::ecs::ISystem> system) { _systems.push_back(std::move(system)); }
    void AddReactive(Ptr<engine::ecs::IReactiveSubSystem> system);

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnDestroyed() override { _systems.clear(); }

    bool running = true;
    Ref<::Diza::CameraSettings> CameraSettings;
    Ref<engine::SceneObject> ClampPlane;  // both for settings that have none
    Ref<engine::Collider> GridPlane;

    FIELDS(running, CameraSettings, ClampPlane, GridPlane)

private:
    std::vector<Ptr<engine::ecs::ISystem>> _systems;
    bool _loaded = false;
    Ref<ICameraService> _cameraService;
};

}  // namespace Diza
