#pragma once
#include "base/Object.h"

namespace Diza {

/// The player's level, and what it was before the last update.
struct VorgauntLevelModel final : base::Object {
    /// Stores the level before a battle until the player has seen the new one, since the game may end before that.
    static constexpr std::string_view BeforeBattleKey = "lastBattle_levelBefore";

    int PreviousVorgauntLevel = 0;
    int CurrentVorgauntLevel = 0;
};

struct VorgauntLevelModelUpdatedSignal {};
struct VorgauntLevelUpPopupClosedSignal {};

}  // namespace Diza
