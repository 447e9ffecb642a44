#pragma once
#include "meta/presenters/traits.h"

namespace Diza {

/// The interface that every countdown reads. Times are the game clock's Unix seconds.
class IWaitingTimePresenter : public virtual IEndTime {
public:
    /// Returns null for a wait that can't be skipped.
    virtual Ptr<ICostPresenter> InstantFinishCost() const = 0;
    /// Never below 0.
    virtual int RemainingSeconds(double unixTime) const = 0;
    /// From 0 to 1.
    virtual float ProgressPercentage(double unixTime) const = 0;
};

/// The wait of a recovering regiment.
class IRecoveringWaitingTimePresenter : public virtual IWaitingTimePresenter {};

}  // namespace Diza
