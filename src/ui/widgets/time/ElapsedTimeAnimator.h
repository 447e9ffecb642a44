#pragma once
#include "base/Object.h"
#include "frame/Callback.h"

namespace Diza {

class ICallbackAfterTimeController {
public:
    virtual ~ICallbackAfterTimeController() = default;
    virtual void InvokeAfterTime(Callback callback, float timeInSeconds) = 0;
};

/// Reports a growing time as text: at once, then every minute during the first day, and every hour after that.
class ElapsedTimeAnimator final : public base::Object {
public:
    static constexpr int MINUTE_IN_SECONDS = 60;
    static constexpr int HOUR_IN_SECONDS = 3600;
    static constexpr int DAY_IN_SECONDS = 86400;

    ElapsedTimeAnimator(int elapsedTimeInSeconds, std::function<void(const std::string&)> onTimeChangedCallback,
                        ICallbackAfterTimeController& callbackManager);

    /// Sets the time without reporting it.
    void Update(int elapsedTimeInSeconds);
    void Stop() { _stopped = true; }

private:
    void Report();

    ICallbackAfterTimeController& _callbackManager;
    std::function<void(const std::string&)> _onTimeChangedCallback;
    int _since = 0;  // Unix seconds
    bool _stopped = false;
};

}  // namespace Diza
