#include "features/worldmap/view/worldMapCommands.h"

#include "features/worldmap/view/WorldMapViewController.h"
#include "frame/worldMapSignals.h"
#include "ui/popups/queue/IWorldMapPopupQueue.h"
#include "visuals/camera/ICameraService.h"

namespace Diza {

void FocusShireCommand::Execute(const FocusShireSignal& signal) {
    _worldMapView.FocusShire(signal.TargetShire, _cameraService.MinZoom(), 0.65f, 0.28f, true, 0.25f);
}

void RefreshWorldMapPopupQueueCommand::Execute() { _popupQueue.Refresh(); }

}  // namespace Diza
