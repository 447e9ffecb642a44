#include "visuals/camera/strategies/CoreGameCamera.h"

namespace Diza {

void CoreGameCamera::InitStrategy(CoreCameraStrategy type, Ptr<TouchGesturesCameraStrategy> strategy) {
    _touchGestureStrategy = std::move(strategy);
    InitStrategy(type);
}

void CoreGameCamera::Destroy() {
    _touchGestureStrategy = nullptr;
    GameCamera::Destroy();
}

void CoreGameCamera::ForceActivate(ACameraStrategy& strategy) {
    if (_strategy) {
        _touchGestureStrategy->SetPosition(_strategy->GetPosition());
        _touchGestureStrategy->SetZoom(_strategy->GetZoom());
    }
    GameCamera::ForceActivate(strategy);
}

void CoreGameCamera::UpdateCamera() {
    if (!_shake) return GameCamera::UpdateCamera();
    if (!_shake->Step(_cameraHandler->Transform())) _shake.reset();
}

void CoreGameCamera::ChangeTurn(bool isUserTurn) {
    if (isUserTurn) ChangeStrategy(CoreCameraStrategy::TouchGesture);
}

void CoreGameCamera::Shake(float intensity) {
    _shake = CameraShake{_strategy->GetPreferred().Position(), _strategy->GetPreferred().Rotation(), intensity};
}

void CoreGameCamera::Hit(float intensity) {
    if (intensity > 0) Shake(intensity);
}

}  // namespace Diza
