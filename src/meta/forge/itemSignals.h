#pragma once
#include "base/Ptr.h"
#include <string>

namespace Diza {

class StatefulItem;

// Every id is that of an item of the player.

struct ItemFusionStartedSignal {
    std::string Id;
};
struct ItemFusionFinishedSignal {
    std::string Id;
};
/// Once a second while a fusion runs.
struct ItemFusionTimerUpdatedSignal {
    std::string Id;
};
struct ItemEquippedSignal {
    std::string ItemId;
};
struct ItemPurchasedSignal {};
struct ItemSoldSignal {
    Ptr<::Diza::StatefulItem> StatefulItem;
};

}  // namespace Diza
