#pragma once
#include "base/fields.h"

namespace Diza {

/// The shortest and the longest text that is allowed.
struct ParsedTextLimitation {
    int min = 0;
    int max = 0;

    FIELDS(min, max)
};

}  // namespace Diza
