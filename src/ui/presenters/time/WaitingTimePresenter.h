#pragma once
#include "ui/presenters/time/IWaitingTimePresenter.h"

namespace Diza {

/// A wait from a start to an end. Subclasses may override both.
class WaitingTimePresenter : public base::Object, public virtual IWaitingTimePresenter {
public:
    WaitingTimePresenter(int startTime, int endTime, Ptr<ICostPresenter> instantFinishCost = {},
                         bool canInstantFinish = false)
        : _startTime(startTime),
          _endTime(endTime),
          _instantFinishCost(std::move(instantFinishCost)),
          _canInstantFinish(canInstantFinish) {}

    virtual int StartTime() const { return _startTime; }
    void SetStartTime(int startTime) { _startTime = startTime; }
    int EndTime() const override { return _endTime; }
    void SetEndTime(int endTime) { _endTime = endTime; }

    Ptr<ICostPresenter> InstantFinishCost() const override { return _instantFinishCost; }
    bool CanInstantFinish() const { return _canInstantFinish; }
    int RemainingSeconds(double unixTime) const override { return SecondsUntil(EndTime(), unixTime); }
    float ProgressPercentage(double unixTime) const override {
        return ProgressBetween(StartTime(), EndTime(), unixTime);
    }

    /// Counts a begun second as a whole one. Never below 0.
    static int SecondsUntil(int endTime, double unixTime);
    /// From 0 to 1. A wait of zero length is complete as soon as it starts.
    static float ProgressBetween(int startTime, int endTime, double unixTime);

private:
    int _startTime;
    int _endTime;
    Ptr<ICostPresenter> _instantFinishCost;
    bool _canInstantFinish;
};

class RecoveringWaitingTimePresenter final : public WaitingTimePresenter, public IRecoveringWaitingTimePresenter {
public:
    using WaitingTimePresenter::WaitingTimePresenter;
};

/// The time until a sale of ship vouchers ends.
class ShipVoucherWaitingTimePresenter final : public WaitingTimePresenter {
public:
    explicit ShipVoucherWaitingTimePresenter(int endTime) : WaitingTimePresenter(0, endTime) {}
};

}  // namespace Diza
