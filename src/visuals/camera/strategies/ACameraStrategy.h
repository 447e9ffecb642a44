#pragma once
#include "engine/input/GestureKit.h"
#include "visuals/camera/strategies/cameraConstraints.h"

namespace Diza {

class CoreGameCameraOnScreen;

/// A strategy decides the position and zoom of the camera.
class ACameraStrategy : public Object {
public:
    /// Controls the objects of the component, and receives its gestures from now on.
    void Setup(CoreGameCameraSettings& settings, CoreGameCameraOnScreen& onScreen);

    virtual void Activate() { _isActive = true; }
    virtual void Deactivate() { _isActive = false; }
    virtual void OnDrag(const engine::Gesture&) {}
    virtual void OnPinch(const engine::Gesture&) {}
    virtual void Tick() {}

    Vec3 GetPosition() const { return _movementHolder->Transform().Position(); }
    void SetPosition(const Vec3& position);
    /// 0 is zoomed in, 1 is zoomed out.
    float GetZoom() const { return _currentZoom; }
    void SetZoom(float zoom);
    const engine::Transform& GetPreferred() const { return _cameraTransform->Transform(); }
    void ChangeConstraint(Ptr<ACameraConstraint> constraint) { _constraints = std::move(constraint); }

    /// Has no effect while the strategy is inactive.
    void RequestCameraUpdate();
    void ForceActivate() { OnForceActivate.Raise(*this); }
    float CalculatePanSpeed() const { return _panSpeed * 1.3f; }
    float CalculateZoomSpeed() const { return _settings->_zoomSpeed; }

    Event<> OnRequestCameraUpdate;
    Event<ACameraStrategy&> OnForceActivate;

protected:
    ACameraStrategy() = default;
    bool IsActive() const { return _isActive; }

private:
    Ref<CoreGameCameraSettings> _settings;
    Ptr<ACameraConstraint> _constraints;
    Ref<engine::SceneObject> _movementHolder;
    Ref<engine::SceneObject> _zoomHolder;
    Ref<engine::SceneObject> _cameraTransform;
    float _panSpeed = 1;
    float _currentZoom = 1;
    bool _isActive = false;
};

/// Follows drags and pinches. A gesture activates the strategy if it is inactive.
class TouchGesturesCameraStrategy final : public ACameraStrategy {
public:
    void OnDrag(const engine::Gesture& gesture) override;
    void OnPinch(const engine::Gesture& gesture) override;
    void Tick() override { RequestCameraUpdate(); }
};

/// Passes the gestures of the recognisers on the same object to a strategy.
class CoreGameCameraOnScreen final : public engine::Component {
public:
    void AssignStrategy(Ref<ACameraStrategy> strategy) { _strategy = std::move(strategy); }
    void OnDrag(engine::Gesture& gesture);
    void OnPinch(engine::Gesture& gesture);
    void OnFrame() override;

    Ref<engine::SceneObject> Camera;
    Ref<engine::SceneObject> MovementHolder;
    Ref<engine::SceneObject> ZoomHolder;

    FIELDS(Camera, MovementHolder, ZoomHolder)
    ACTIONS(OnDrag, OnPinch)

private:
    Ref<ACameraStrategy> _strategy;
};

}  // namespace Diza
