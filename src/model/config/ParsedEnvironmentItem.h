#pragma once
#include "base/fields.h"

namespace Diza {

struct ParsedEnvironmentItemStats {
    int maxA = 0;
    int minA = 0;
    int hp = 0;

    FIELDS(maxA, minA, hp)
};

/// An object of the battlefield that can act, such as a mortar.
struct ParsedEnvironmentItem {
    std::string id;
    std::vector<std::string> abilities;
    Ptr<ParsedEnvironmentItemStats> stats;

    FIELDS(id, abilities, stats)
};

}  // namespace Diza
