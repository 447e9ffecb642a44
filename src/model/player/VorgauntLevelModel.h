#pragma once
#include "base/Object.h"

namespace Diza {

/// The player's level, and what it was before the last update.
struct VorgauntLevelModel final : base::Object {
    /// Stores the level that the player has seen until he sees the new one, since the game may end before that. To be
    /// called before a request that may raise the level.
    static void KeepSeenLevel(int level);
    /// `level`, or the lower one that is stored.
    static int SeenLevel(int level);
    static void ForgetSeenLevel();

    int PreviousVorgauntLevel = 0;
    int CurrentVorgauntLevel = 0;
};

struct VorgauntLevelModelUpdatedSignal {};
struct VorgauntLevelUpPopupClosedSignal {};

}  // namespace Diza
