#pragma once
#include "base/Ptr.h"

namespace Diza {

struct ParsedEventlogItem;

/// Bandits have taken a shire while the map was shown.
struct BanditSpawnSignal {
    Ptr<ParsedEventlogItem> EventlogEntry;
};

}  // namespace Diza
