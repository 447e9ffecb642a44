#pragma once
#include "base/Ptr.h"

namespace Diza {

class IWaitingTimePresenter;

/// Returns what it costs now to end the wait at once: 0 if it is over (null) or can't be skipped.
float PriceOfWaiting(const Ptr<IWaitingTimePresenter>& wait);

}  // namespace Diza
