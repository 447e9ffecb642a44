#pragma once
#include "base/fields.h"

namespace Diza {

/// A reward as the configuration and the server write it.
struct ParsedReward {
    std::string name;  // a resource such as "gold", or the id of an item or regiment
    std::string type;  // for StringUtils::StringToRewardType
    int amount = 1;
    std::string category;

    FIELDS(name, type, amount, category)
};

}  // namespace Diza
