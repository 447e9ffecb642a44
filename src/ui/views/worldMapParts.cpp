#include "ui/views/worldMapParts.h"
#include "ui/views/ScreenViewManager.h"

namespace Diza {

void MainScreenObject::OnCreated() { _screenView->RegisterWorldMapObject(Object()); }

void MainScreenObject::OnDestroyed() {
    if (_screenView) _screenView->UnRegisterWorldMapObject(Object());
}

void RegisterCameraToScreenService::OnCreated() { _screenView->WorldMapUICamera = Cam; }

void RegisterCameraToScreenService::OnDestroyed() {
    if (_screenView && _screenView->WorldMapUICamera == Cam) _screenView->WorldMapUICamera = nullptr;
}

}  // namespace Diza
