#include "visuals/camera/CameraSettings.h"
#include "foundation/geometry/GridUtility.h"
#include "frame/composition/MetaGameInstaller.h"
#include "visuals/camera/ICameraService.h"

namespace Diza {

void CameraSettings::InjectDependencies() {
    _cameraService = MetaGameInstaller::Resolve<ICameraService>();
    _gridUtility = MetaGameInstaller::Resolve<IGridUtility>();
}

void CameraSettings::Initialize() {
    InjectDependencies();
    if (PanArea) {
        const Bounds area = PanArea->Bounds();
        bottomLeftBoundary = area.Min();
        topRightBoundary = area.Max();
    }
    _gridUtility->SetPlaneCollider(GridPlane.Get());
    _cameraService->SetZoomPosition(defaultZoom);
    _cameraService->TeleportCameraTo(startingPosition, defaultZoom);
    if (LoadsPositionOnStart) _cameraService->LoadCameraPosition();
    maxZoomSnap = -10.5f;
    minZoomSnap = -2.5f;
}

}  // namespace Diza
