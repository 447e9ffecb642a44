#include "features/events/wheel/WheelView.h"
#include "engine/Player.h"
#include "features/events/eventScreenParts.h"

namespace Diza {

void WheelView::OnStart() {
    _spinButton->OnSemaphoreButtonClick.Add(&OnSpin, &Event<>::Raise);
    _refreshAndSpinButton->OnSemaphoreButtonClick.Add(&OnRefreshAndSpin, &Event<>::Raise);
    _stopButton->OnSemaphoreButtonClick.Add(&OnStopWheel, &Event<>::Raise);
    KeepRewardsUpright();
}

void WheelView::OnDataContextUpdate(const Ptr<WheelDataContext>& context) {
    BindableExtension::BindToLabel(context->SpinCost, *_spinCost, true);
    BindableExtension::BindToLabel(context->RefreshAndSpinCost, *_refreshAndSpinCost, true);
    for (size_t i = 0; i < _rewardViews.size(); ++i) {
        const bool isUsed = i < context->Rewards.size();
        _rewardViews[i]->Object().SetActive(isUsed);
        if (isUsed) _rewardViews[i]->SetDataContext(context->Rewards[i]);
    }
    KeepRewardsUpright();
    StartResetCountdown(*_resetTimer, context->WheelResetsAt, context->EventEndsAt, "wheel_refresh",
                        Guard(this, [this] { OnWheelRefresh.Raise(); }));
}

void WheelView::ShowSpinButton(bool active) {
    _spinButton->Object().SetActive(active);
    _refreshAndSpinButton->Object().SetActive(active);
    _stopButton->Object().SetActive(!active);
    _discCover->SetActive(!active);
}

void WheelView::StartWheelRotation(Callback onEnteredSteadySpin) {
    _onEnteredSteadySpin = std::move(onEnteredSteadySpin);
    _rotation.Reset(0);
    _wheelState = WheelState::Accelerate;
}

void WheelView::StartWheelDecelerate(Callback onWheelDecelerated) {
    if (_wheelState == WheelState::SteadySpin) return CallIfSet(onWheelDecelerated);
    _onDecelerated = std::move(onWheelDecelerated);
    _wheelState = WheelState::Decelerate;
}

void WheelView::StopWheel(int rewardSlotIndex, Callback onWheelStoped) {
    _wonRewardSlotIndex = rewardSlotIndex;
    _onDecelerated = std::move(onWheelStoped);
    _wheelState = WheelState::PrepareToStop;
}

void WheelView::Reset() {
    _wheelTransform->Transform().SetLocalRotation(Quat());
    _onEnteredSteadySpin = _onDecelerated = nullptr;
    _wheelState = WheelState::Idle;
}

float WheelView::DistanceToStop(float angle, float targetAngle) {
    const float distance = std::fmod(targetAngle + 360 - angle, 360.0f);
    return distance < 180 ? distance + 360 : distance;
}

void WheelView::PlanStop() {
    const float target = std::fmod(_degreesPerReward * static_cast<float>(_wonRewardSlotIndex) + 360, 360.0f);
    const float distance = DistanceToStop(_rotation.GetWheelRotation(), target);
    const float speed = _rotation.GetCurrentSpeed();
    _rotation.Reset(speed);
    _rotation.SetMark(distance);
    _deceleration = speed * speed / (2 * distance);
    _wheelState = WheelState::Decelerate;
}

// Each callback is copied and called after the change of state, because it may set another state and another callback.
void WheelView::OnFrame() {
    const float dt = engine::Player::Clock().DeltaTime();
    switch (_wheelState) {
    case WheelState::Idle:
        return;
    case WheelState::Accelerate:
        _rotation.Update(_acceleration, dt);
        if (_rotation.GetCurrentSpeed() < _steadySpeed) break;
        _rotation.Reset(_steadySpeed);
        _wheelState = WheelState::SteadySpin;
        CallIfSet(Callback(_onEnteredSteadySpin));
        break;
    case WheelState::SteadySpin:
        _rotation.Update(0, dt);
        break;
    case WheelState::PrepareToStop:
        _rotation.GetCurrentSpeed() >= _minSpeedForStopping ? PlanStop() : _rotation.Update(_acceleration, dt);
        break;
    case WheelState::Decelerate:
        _rotation.TweenOut(_deceleration, dt);
        if (!_rotation.IsMarkHit()) break;
        _wheelState = WheelState::Idle;
        CallIfSet(Callback(_onDecelerated));
        break;
    }
    KeepRewardsUpright();
}

void WheelView::KeepRewardsUpright() {
    const float angle = _rotation.GetWheelRotation();
    for (const auto& view : _rewardViews) view->UpdateRotation(angle);
}

}  // namespace Diza
