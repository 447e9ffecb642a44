#pragma once
#include "base/OrderedMap.h"
#include "engine/drawing/Camera.h"
#include "visuals/camera/strategies/ACameraStrategy.h"

namespace Diza {

/// Copies its position and rotation to the main camera in each frame.
class CoreGameCameraHandler final : public engine::Component {
public:
    engine::Camera* Camera() const { return _camera.Get(); }
    void SetCamera(engine::Camera* camera);
    void SetSettings(Ref<CoreGameCameraSettings> settings) { _settings = std::move(settings); }
    void UpdateCamera();

    void OnStarted() override;
    void OnFrame() override;

private:
    Ref<engine::Camera> _camera;
    Ref<CoreGameCameraSettings> _settings;
};

/// A camera with exchangeable strategies and constraints. Its handler follows the active strategy.
template <class StrategyType, class ConstraintType>
class GameCamera : public Object {
public:
    void Init(Vec2 /*mapSize*/, CoreGameCameraHandler& cameraHandler, CoreGameCameraSettings& settings) {
        _cameraHandler = cameraHandler;
        _settings = settings;
    }
    /// Throws if the type already has a strategy.
    void InitStrategy(StrategyType type, const Ptr<ACameraStrategy>& strategy) {
        _strategies.Add(type, strategy);
        HookUpEvents(strategy);
    }
    void InitConstraint(ConstraintType type, Ptr<ACameraConstraint> constraint) {
        _constraints.Add(type, std::move(constraint));
    }
    virtual void Destroy() {
        for (const auto& [type, strategy] : _strategies) UnhookEvents(strategy);
        _strategies.Clear();
        _constraints.Clear();
        OnCameraUpdate = nullptr;
        _strategy = nullptr;
        _cameraHandler = nullptr;
        _settings = nullptr;
    }

    CoreGameCameraSettings* Settings() const { return _settings.Get(); }

    void ChangeConstraint(ConstraintType type) {
        const Ptr<ACameraConstraint>& constraint = _constraints.At(type);
        for (const auto& [key, strategy] : _strategies) strategy->ChangeConstraint(constraint);
    }
    void ChangeStrategy(StrategyType type) { ChangeStrategy(*_strategies.At(type)); }
    void ChangeStrategy(ACameraStrategy& strategy) {
        if (_strategy) {
            _strategy->Deactivate();
            StartInterpolation();
        }
        _strategy = strategy;
        strategy.Activate();
        UpdateCamera();
    }
    virtual void ForceActivate(ACameraStrategy& strategy) {
        ChangeStrategy(strategy);
        UpdateCamera();
    }
    virtual void UpdateCamera() {
        _cameraHandler->Transform().SetPosition(_strategy->GetPreferred().Position());
        _cameraHandler->Transform().SetRotation(_strategy->GetPreferred().Rotation());
        FinishInterpolation();  // changes of strategy take effect at once
        if (OnCameraUpdate) OnCameraUpdate(_strategy->GetZoom());
    }

    void ResetCameraToInitialValues() {
        _strategy->SetPosition(_settings->_sceneStartPosition);
        _strategy->SetZoom(_settings->_sceneStartZoomAmount);
        StartInterpolation();
    }
    void Reset() { ResetCameraToInitialValues(); }

    bool IsInterpolating() const { return _interpolating; }
    void StartInterpolation() { _interpolating = true; }
    void FinishInterpolation() { _interpolating = false; }
    void OnCompleteInterpolation() { FinishInterpolation(); }

    void HookUpEvents(const Ptr<ACameraStrategy>& strategy) {
        if (!strategy) return;
        strategy->OnRequestCameraUpdate.Add(this, &GameCamera::UpdateCamera);
        strategy->OnForceActivate.Add(this, &GameCamera::ForceActivate);
    }
    void UnhookEvents(const Ptr<ACameraStrategy>& strategy) {
        if (!strategy) return;
        strategy->OnRequestCameraUpdate.Remove(this, &GameCamera::UpdateCamera);
        strategy->OnForceActivate.Remove(this, &GameCamera::ForceActivate);
    }

    std::function<void(float zoom)> OnCameraUpdate;

protected:
    Ref<ACameraStrategy> _strategy;  // the active one
    Ref<CoreGameCameraHandler> _cameraHandler;

private:
    OrderedMap<StrategyType, Ptr<ACameraStrategy>> _strategies;
    OrderedMap<ConstraintType, Ptr<ACameraConstraint>> _constraints;
    Ref<CoreGameCameraSettings> _settings;
    bool _interpolating = false;
};

}  // namespace Diza
