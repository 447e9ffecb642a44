#pragma once
#include "base/fields.h"

namespace Diza {

/// What unlocks a merchant's item or the paragon progression.
struct ParsedUnlockCondition {
    std::string jsonClass;  // the kind of condition
    std::string stageId;

    FIELDS(jsonClass, stageId)
};

}  // namespace Diza
