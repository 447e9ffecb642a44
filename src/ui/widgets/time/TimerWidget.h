#pragma once
#include "engine/ui/UILabel.h"
#include "frame/Callback.h"

namespace Diza {

/// A label that counts down once a second. It reads the remaining time at each step, and continues when it is shown
/// again.
class TimerWidget : public engine::Component {
public:
    using RemainingTime = std::function<int()>;

    Ref<engine::UILabel> TimerLabel;

    engine::UIWidget* Widget() const { return _widget.Get(); }

    /// The given text is shown in front of the time.
    void StartTimer(RemainingTime getRemainingTime, bool displayDays, Callback onFinish = {}, std::string text = {});
    void StartDelayedTimer(RemainingTime getRemainingTime, bool displayDays, Callback onFinish = {},
                           std::string text = {});
    void StopTimer();
    void SetTimeLabel(int remainingTimeInSeconds);
    /// Applies until the timer is next enabled.
    void SetFormater(std::function<std::string(int)> formater) { _formater = std::move(formater); }

    void OnCreated() override;
    void OnEnabled() override;

    FIELDS(TimerLabel, _widget)

private:
    void Restart();
    engine::Routine CountDown();
    std::string FormatTime(int remainingTime) const;

    Ref<engine::UIWidget> _widget;
    std::string _text;
    RemainingTime _getRemainingTime;
    bool _displayDays = false;
    Callback _onFinish;
    std::function<std::string(int)> _formater;  // if empty, FormatTime is used
    Ptr<engine::IRoutine> _timer;
};

}  // namespace Diza
