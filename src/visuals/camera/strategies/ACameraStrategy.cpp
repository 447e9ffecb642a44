#include "visuals/camera/strategies/ACameraStrategy.h"
#include "engine/drawing/Graphics.h"

namespace Diza {
namespace {

/// Scales a swipe so that it moves the camera equally far on screens of any width.
float ToReferenceWidth() { return 1024 / static_cast<float>(engine::Graphics::ScreenWidth()); }

}  // namespace

void ACameraStrategy::Setup(CoreGameCameraSettings& settings, CoreGameCameraOnScreen& onScreen) {
    _settings = settings;
    _cameraTransform = onScreen.Camera;
    _movementHolder = onScreen.MovementHolder;
    _zoomHolder = onScreen.ZoomHolder;
    onScreen.AssignStrategy(this);
}

void ACameraStrategy::SetPosition(const Vec3& position) {
    _movementHolder->Transform().SetPosition({_constraints->ConstrainXPosition(position.x, _currentZoom), position.y,
                                              _constraints->ConstrainYPosition(position.z, _currentZoom)});
    RequestCameraUpdate();
}

void ACameraStrategy::SetZoom(float zoom) {
    _currentZoom = Clamp01(zoom);
    _panSpeed = Lerp(_settings->_panSpeedZoomedIn, _settings->_panSpeedZoomedOut, _currentZoom);
    SetPosition(GetPosition());
    engine::Transform& holder = _zoomHolder->Transform();
    Vec3 position = holder.LocalPosition(), angles = holder.LocalEulerAngles();
    position.y = _settings->_zoomHeightOverTime.Evaluate(_currentZoom);
    angles.x = _settings->_zoomAngleXOverTime.Evaluate(_currentZoom);
    holder.SetLocalPosition(position);
    holder.SetLocalEulerAngles(angles);
    RequestCameraUpdate();
}

void ACameraStrategy::RequestCameraUpdate() {
    if (_isActive) OnRequestCameraUpdate.Raise();
}

void TouchGesturesCameraStrategy::OnDrag(const engine::Gesture& gesture) {
    if (!IsActive()) return ForceActivate();
    const Vec2 move = gesture.delta * -CalculatePanSpeed() * ToReferenceWidth();
    SetPosition(GetPosition() + Vec3(move.x, 0, move.y));
}

void TouchGesturesCameraStrategy::OnPinch(const engine::Gesture& gesture) {
    if (!IsActive()) return ForceActivate();
    SetZoom(GetZoom() - CalculateZoomSpeed() * gesture.pinchDelta * ToReferenceWidth());
}

void CoreGameCameraOnScreen::OnDrag(engine::Gesture& gesture) {
    const bool moves = gesture.phase != engine::GesturePhase::Started && gesture.phase != engine::GesturePhase::Ended;
    if (_strategy && moves) _strategy->OnDrag(gesture);
}

void CoreGameCameraOnScreen::OnPinch(engine::Gesture& gesture) {
    const bool isVoid =
        gesture.State() == engine::GestureState::Ended && gesture.phase == engine::GesturePhase::Started;
    if (_strategy && !isVoid) _strategy->OnPinch(gesture);
}

void CoreGameCameraOnScreen::OnFrame() {
    if (_strategy) _strategy->Tick();
}

}  // namespace Diza
