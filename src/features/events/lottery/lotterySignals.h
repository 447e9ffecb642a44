#pragma once
#include "base/Ptr.h"

// The server's answers to the requests of a lottery service. A reward is null when the reply doesn't contain one.

namespace Diza {

class Reward;

struct OnGetSpinReward {
    Ptr<::Diza::Reward> Reward;
};

struct WheelRefreshedAndSpined {
    Ptr<::Diza::Reward> Reward;
};

struct WheelMapProgressedSignal {
    Ptr<::Diza::Reward> Reward;
    int Amount = 0;       // steps moved
    int CurrentStep = 0;  // before the move
    int TotalSteps = 0;   // of one map
};

struct ClaimableRewarded {
    Ptr<Reward> reward;
};

struct EventCurrencyPurchasedSignal {};

struct WheelRefetched {};

/// Enables or disables the tooltips of the wheel's rewards, which are off while it turns.
struct EnableTooltipSignal {
    bool Enable = true;
};

}  // namespace Diza
