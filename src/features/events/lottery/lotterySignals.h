#pragma once
#include "base/Ptr.h"

// What the server has answered to a lottery service. A reward is none when the reply has brought none.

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

/// A screen asks for items, regiments and unlocks to be loaded anew from the player's state.
struct UpdateItemsSignal {};

/// The rewards of the wheel show no tooltips while it turns.
struct EnableTooltipSignal {
    bool Enable = true;
};

}  // namespace Diza
