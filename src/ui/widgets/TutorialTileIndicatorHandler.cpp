#include "ui/widgets/TutorialTileIndicatorHandler.h"
#include "engine/drawing/Camera.h"

namespace Diza {

void TutorialTileIndicatorHandler::OnFrame() {
    const Ref<engine::Camera> camera = engine::Camera::Main();
    if (!camera) return;
    Vec3 angles = Follower->Transform().LocalEulerAngles();
    angles.x = CameraStartingAngle - camera->Transform().EulerAngles().x;
    Follower->Transform().SetLocalEulerAngles(angles);
}

}  // namespace Diza
