#pragma once
#include "base/fields.h"

namespace Diza {

/// The value of an item in dust.
struct ParsedItemDustConfig {
    std::string itemId;
    std::string type;
    int value = 0;

    FIELDS(itemId, type, value)
};

}  // namespace Diza
