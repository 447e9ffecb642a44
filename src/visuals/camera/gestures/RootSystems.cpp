#include "visuals/camera/gestures/RootSystems.h"
#include "visuals/camera/ICameraService.h"
#include "visuals/camera/gestures/panSystems.h"
#include "visuals/camera/gestures/zoomSystems.h"

namespace Diza {

void RootSystems::OnCreated() { _cameraService->SetSettings(CameraSettings); }

void RootSystems::Load() {
    if (std::exchange(_loaded, true)) return;
    if (!CameraSettings->ClampPlane) CameraSettings->ClampPlane = ClampPlane;
    if (!CameraSettings->GridPlane) CameraSettings->GridPlane = GridPlane;
    _cameraService->SetSettings(CameraSettings);
    CameraSettings->Initialize();
    running = true;
}

void RootSystems::OnStarted() {
    if (!_cameraService) return;  // the game was reloaded before the scene started
    Load();
    AddReactive(_container->Resolve<Ptr<RubberPanEffectSystem>>());
    AddReactive(_container->Resolve<Ptr<PanGroundSystem>>());
    AddReactive(_container->Resolve<Ptr<PanGroundInertiaSystem>>());
    AddReactive(_container->Resolve<Ptr<ZoomRubberEffectSystem>>());
    if (CameraSettings->ZoomSticksFingersToGround) {
        AddReactive(_container->Resolve<Ptr<ZoomGroundSystem>>());
    } else {
        const Ptr<ZoomTrivialSystem> zoom = _container->Resolve<Ptr<ZoomTrivialSystem>>();
        zoom->ZoomPinchFactor = CameraSettings->ZoomPinchFactor;
        AddReactive(zoom);
    }
    AddReactive(_container->Resolve<Ptr<ZoomGroundPositionCorrectionSystem>>());
}

void RootSystems::AddReactive(Ptr<engine::ecs::IReactiveSubSystem> system) {
    Add(Make<engine::ecs::ReactiveSystem>(Repo::Core(), std::move(system)));
}

void RootSystems::OnFrame() {
    if (!running || !_cameraService) return;  // a reload destroys the service before the scene
    for (const Ptr<engine::ecs::ISystem>& system : _systems) system->Execute();
}

}  // namespace Diza
