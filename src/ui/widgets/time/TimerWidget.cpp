#include "ui/widgets/time/TimerWidget.h"
#include "foundation/StringUtils.h"
#include "foundation/time/DizaTime.h"

namespace Diza {

void TimerWidget::OnCreated() {
    if (!_widget) _widget = Get<engine::UIWidget>();
}

void TimerWidget::OnEnabled() {
    _formater = nullptr;
    if (_getRemainingTime && _getRemainingTime() > 0) Restart();
}

void TimerWidget::StartTimer(RemainingTime getRemainingTime, bool displayDays, Callback onFinish, std::string text) {
    _getRemainingTime = std::move(getRemainingTime);
    _displayDays = displayDays;
    _onFinish = std::move(onFinish);
    _text = std::move(text);
    Restart();
}

void TimerWidget::StartDelayedTimer(RemainingTime getRemainingTime, bool displayDays, Callback onFinish,
                                    std::string text) {
    StartTimer(std::move(getRemainingTime), displayDays, std::move(onFinish), std::move(text));
}

void TimerWidget::StopTimer() {
    if (const auto timer = std::exchange(_timer, nullptr)) StopRoutine(timer);
}

void TimerWidget::Restart() {
    StopTimer();
    _timer = CountDown();
    StartRoutine(_timer);
}

engine::Routine TimerWidget::CountDown() {
    for (int remaining = _getRemainingTime(); remaining > 0; remaining = _getRemainingTime()) {
        SetTimeLabel(remaining);
        // Until the clock's next second, so that two countdowns to the same moment never differ.
        const double now = DizaTime::UtcNowUnixFractionalSeconds();
        co_yield engine::Seconds{std::floor(now) + 1 - now};
    }
    SetTimeLabel(0);
    CallIfSet(_onFinish);
}

void TimerWidget::SetTimeLabel(int remainingTimeInSeconds) {
    TimerLabel->SetText(_text + (_formater ? _formater(remainingTimeInSeconds) : FormatTime(remainingTimeInSeconds)));
}

std::string TimerWidget::FormatTime(int remainingTime) const {
    return _displayDays ? StringUtils::TransformSecondsIntoTimeString2(remainingTime)
                        : StringUtils::TransformSecondsIntoTimeString(remainingTime);
}

}  // namespace Diza
