#include "visuals/camera/gestures/VevezCamInstallerSubset.h"
#include "visuals/camera/ICameraService.h"
#include "visuals/camera/gestures/panSystems.h"
#include "visuals/camera/gestures/zoomSystems.h"

namespace Diza {

void VevezCamInstallerSubset::BindModels() {
    Container().Bind<PanGroundInertiaSystem>().Transient();
    Container().Bind<PanGroundSystem>().Transient();
    Container().Bind<RubberPanEffectSystem>().Transient();
    Container().Bind<ZoomDoubleTapSystem>().Transient();
    Container().Bind<ZoomGroundInertiaSystem>().Transient();
    Container().Bind<ZoomGroundPositionCorrectionSystem>().Transient();
    Container().Bind<ZoomGroundSystem>().Transient();
    Container().Bind<ZoomRubberEffectSystem>().Transient();
    Container().Bind<ZoomTrivialSystem>().Transient();
}

}  // namespace Diza
