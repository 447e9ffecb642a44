#pragma once
#include <string>

namespace Diza {

/// The server has confirmed a promotion.
struct RegimentPromotedSignal {
    std::string RegimentId;
};

struct RegimentUnlockedSignal {
    std::string RegimentId;
};

/// Something has healed a regiment at once, and its recovery is to end.
struct RegimentFullyRecoveredSignal {
    std::string Id;
};

struct RegimentStartRecoverySignal {
    std::string RegimentId;
};

struct RegimentStackUpdatedSignal {
    std::string regimentId;
};

struct RegimentRecoveryFinishedSignal {
    std::string Id;
};

}  // namespace Diza
