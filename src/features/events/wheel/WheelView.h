#pragma once
#include "features/events/lottery/views/WheelRewardView.h"
#include "features/events/wheel/WheelRotation.h"
#include "features/events/wheel/wheelViewData.h"
#include "ui/kit/SemaphoreButtonListener.h"
#include "ui/widgets/time/TimerWidget.h"

namespace Diza {

/// The disc with its rewards, buttons and countdown. It speeds up, spins until it is told the sector, and comes to rest
/// with that one under the pointer.
class WheelView final : public BaseViewOf<Ptr<WheelDataContext>> {
public:
    enum class WheelState { Accelerate, SteadySpin, PrepareToStop, Decelerate, Idle };

    Event<> OnSpin, OnRefreshAndSpin, OnStopWheel;
    /// The countdown has reached zero.
    Event<> OnWheelRefresh;

    void StartWheelRotation(Callback onEnteredSteadySpin);
    /// Calls back at once during the steady spin, else in the next frame.
    void StartWheelDecelerate(Callback onWheelDecelerated);
    void StopWheel(int rewardSlotIndex, Callback onWheelStoped);
    void SetWheelState(WheelState state) { _wheelState = state; }
    /// At rest at angle 0, with no callback left.
    void Reset();
    /// The two spin buttons, or else the stop button.
    void ShowSpinButton(bool active);

    /// How far the disc still turns to come to rest at an angle: at least half a turn.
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
    std::vector<Ref<WheelRewardView>> _rewardViews;  // view i is under the pointer at the angle i * _degreesPerReward
    Ref<engine::SceneObject> _wheelTransform;
    Ref<engine::SceneObject> _discCover;  // keeps taps off the prizes while they go round
    Ref<TimerWidget> _resetTimer;
    float _acceleration = 180;  // degrees and seconds, all four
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
