#pragma once
#include "base/Ptr.h"
#include <string>

namespace Diza {

struct ParsedUserState;

/// The server has accepted the start of an exploration.
struct ProvinceUnlockStartedSignal {
    std::string ProvinceId;
};
/// The time of an exploration is up.
struct ProvinceUnlockedSignal {
    std::string ProvinceId;
};
struct ProvinceDiscoveredSignal {
    Ptr<::Diza::ParsedUserState> ParsedUserState;  // the state after the discovery
    std::string ProvinceId;
};

}  // namespace Diza
