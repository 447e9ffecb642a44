#pragma once
#include "base/fields.h"

namespace Diza {

/// The minimum and maximum length of a text.
struct ParsedTextLimitation {
    int min = 0;
    int max = 0;

    FIELDS(min, max)
};

}  // namespace Diza
