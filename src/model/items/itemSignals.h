#pragma once
#include "base/Ptr.h"
#include <string>

namespace Diza {

class StatefulItem;

// All ids are those of the player's items.

struct ItemFusionStartedSignal {
    std::string Id;
};
struct ItemFusionFinishedSignal {
    std::string Id;
};
/// Fired every second while a fusion runs.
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
