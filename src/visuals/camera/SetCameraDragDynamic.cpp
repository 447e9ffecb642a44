#include "visuals/camera/SetCameraDragDynamic.h"
#include "engine/services/Screen.h"
#include "foundation/logging/DebugLog.h"

namespace Diza {

void SetCameraDragDynamic::OnStarted() {
    if (!currentCamera) return DebugLog::Error("Could not find uicamera on {0}", Name());
    constexpr float CmPerInch = 2.54f;
    const float dots = _screen->DotsPerInch();
    DebugLog::Info("Phone size is: {0}", static_cast<float>(_screen->Width()) / dots * CmPerInch);
    const float threshold = dragSquareInCm / CmPerInch * dots;
    currentCamera->SetDragThreshold(threshold);
    DebugLog::Info("Drag square is {0}px for {1}cm on a {2}dpi screen", threshold, dragSquareInCm, dots);
}

}  // namespace Diza
