#pragma once
#include <string>

namespace Diza {

/// The server has answered a promotion. The regiment has no new star if another device has used up its shards.
struct RegimentPromotedSignal {
    std::string RegimentId;
};

struct RegimentUnlockedSignal {
    std::string RegimentId;
};

/// A regiment was healed at once, so its recovery must end.
struct RegimentFullyRecoveredSignal {
    std::string Id;
};

struct RegimentRecoveryFinishedSignal {
    std::string Id;
};

}  // namespace Diza
