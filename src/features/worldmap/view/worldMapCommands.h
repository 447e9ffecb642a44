#pragma once
#include "base/Object.h"

namespace Diza {

class ICameraService;
class IWorldMapPopupQueue;
class WorldMapViewController;
struct FocusShireSignal;

class FocusShireCommand final : public base::Object {
public:
    FocusShireCommand(WorldMapViewController& worldMapView, ICameraService& cameraService)
        : _worldMapView(worldMapView), _cameraService(cameraService) {}
    void Execute(const FocusShireSignal& signal);

private:
    WorldMapViewController& _worldMapView;
    ICameraService& _cameraService;
};

/// Continues with the popups that have waited for a tutorial.
class RefreshWorldMapPopupQueueCommand final : public base::Object {
public:
    explicit RefreshWorldMapPopupQueueCommand(IWorldMapPopupQueue& popupQueue) : _popupQueue(popupQueue) {}
    void Execute();

private:
    IWorldMapPopupQueue& _popupQueue;
};

}  // namespace Diza
