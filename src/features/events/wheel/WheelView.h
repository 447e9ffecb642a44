#pragma once
#include "features/events/lottery/views/WheelRewardView.h"
#include "features/events/wheel/WheelRotation.h"
#include "features/events/wheel/wheelViewData.h"
#include "ui/kit/SemaphoreButtonListener.h"
#include "ui/widgets/time/TimerWidget.h"

namespace Diza {

/// The disc with its rewards, buttons and countdown. It accelerates, spins until the winning sector is known, and stops
/// with that sector under the pointer.
class WheelView final : public BaseViewOf<Ptr<WheelDataContext>> {
public:
    enum class WheelState { Accelerate, SteadySpin, PrepareToStop, Decelerate, Idle };

    Event<> OnSpin, OnRefreshAndSpin, OnStopWheel;
    /// Raised when the countdown has reached zero.
    Event<> OnWheelRefresh;

    void StartWheelRotation(Callback onEnteredSteadySpin);
    /// Calls the callback at once during the steady spin, otherwise in the next frame.
    void StartWheelDecelerate(Callback onWheelDecelerated);
    void StopWheel(int rewardSlotIndex, Callback onWheelStoped);
    void SetWheelState(WheelState state) { _wheelState = state; }
    /// Stops the disc at angle 0 and removes all callbacks.
    void Reset();
    /// Shows either the two spin buttons or the stop button.
    void ShowSpinButton(bool active);

    /// Returns how far the disc must turn to stop at the target angle. The result is at least half a turn.
    static float DistanceToStop(float angle, float targetAngle);

    void OnCreated() override { _rotation.SetRotationTarget(_wheelTransform); }
    void OnFrame() override;

    FIELDS_OF(BaseView, _spinButton, _refreshAndSpinButton, _stopButton, _spinCost, _refreshAndSpinCost, _rewardViews,
              _wheelTransform, _discCover, _resetTimer, _acceleration, _steadySpeed, _minSpeedForStopping,
              _degreesPerReward)

private:
    void OnStart() override;
    void OnDataContextUpdate(const Ptr<WheelDataContext>& context) override;
    void PlanStop();
    void KeepRewardsUpright();

    Ref<SemaphoreButtonListener> _spinButton, _refreshAndSpinButton, _stopButton;
    Ref<engine::UILabel> _spinCost, _refreshAndSpinCost;
    std::vector<Ref<WheelRewardView>> _rewardViews;  // view i is under the pointer at angle i * _degreesPerReward
    Ref<engine::SceneObject> _wheelTransform;
    Ref<engine::SceneObject> _discCover;  // blocks taps on the rewards while the disc turns
    Ref<TimerWidget> _resetTimer;
    float _acceleration = 180;  // these four are in degrees and seconds
    float _steadySpeed = 125;
    float _minSpeedForStopping = 90;
    float _degreesPerReward = 40;

    Callback _onEnteredSteadySpin, _onDecelerated;
    WheelState _wheelState = WheelState::Idle;
    WheelRotation _rotation;
    float _deceleration = 0;
    int _wonRewardSlotIndex = 0;
};

}  // namespace Diza
