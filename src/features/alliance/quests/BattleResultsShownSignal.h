#pragma once

namespace Diza {

/// The results of a battle are on the screen: alliance quests may show their progress.
struct BattleResultsShownSignal {};

}  // namespace Diza
