#pragma once
#include "base/Object.h"

namespace Diza {

/// The player's level, and what it was before the last update.
struct VorgauntLevelModel final : base::Object {
    int PreviousVorgauntLevel = 0;
    int CurrentVorgauntLevel = 0;
};

struct VorgauntLevelModelUpdatedSignal {};
struct VorgauntLevelUpPopupClosedSignal {};

}  // namespace Diza
