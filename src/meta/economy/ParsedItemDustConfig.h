#pragma once
#include "base/fields.h"

namespace Diza {

/// What an item is worth in dust.
struct ParsedItemDustConfig {
    std::string itemId;
    std::string type;
    int value = 0;

    FIELDS(itemId, type, value)
};

}  // namespace Diza
