#pragma once
#include "base/fields.h"

namespace Diza {

/// A price, or a grant, of one resource.
struct ParsedCost {
    bool substitutable = false;  // a missing amount may be paid in hard currency
    std::string resource;
    int amount = 0;

    FIELDS(substitutable, resource, amount)
};

}  // namespace Diza
