#pragma once
#include "base/namespaces.h"
#include <string>

namespace Diza {

/// One step of an animated XP bar. Each level that is crossed takes a step of its own.
struct LevelProgress {
    int XpBefore = 0;
    int XpAfter = 0;
    int XpForNextLevel = 0;
    float ProgressBefore = 0;  // of the bar, from 0 to 1
    float ProgressAfter = 0;
    bool IsLevelUP = false;
    int LevelAfter = 0;
    std::string FrameRarityAfter;
    std::string FrameSpriteNameAfter;
};

}  // namespace Diza
