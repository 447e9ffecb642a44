#pragma once
#include "base/fields.h"
#include "base/namespaces.h"
#include <string>

namespace Diza {

/// How battles of one type look in one region of the world.
struct RegionBattleConfig {
    std::string indicatorId;
    std::string challengePortraitSprite;

    FIELDS(indicatorId, challengePortraitSprite)
};

}  // namespace Diza
