#include "visuals/camera/strategies/GameCamera.h"

namespace Diza {

void CoreGameCameraHandler::SetCamera(engine::Camera* camera) {
    if (!camera) return;
    _camera = camera;
    camera->SetPlanes(0.01f, camera->Far());
    camera->SetFieldOfView(_settings->_fieldOfView);
}

void CoreGameCameraHandler::UpdateCamera() {
    _camera->Transform().SetPosition(Transform().Position());
    _camera->Transform().SetRotation(Transform().Rotation());
}

void CoreGameCameraHandler::OnStarted() {
    if (_settings) SetCamera(engine::Camera::Main());
}

void CoreGameCameraHandler::OnFrame() {
    if (!_settings) return;
    if (!_camera) SetCamera(engine::Camera::Main());
    if (_camera) UpdateCamera();
}

}  // namespace Diza
