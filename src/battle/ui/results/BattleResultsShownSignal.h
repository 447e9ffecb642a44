#pragma once

namespace Diza {

/// Fired when the results of a battle are on the screen, so that alliance quests can show their progress.
struct BattleResultsShownSignal {};

}  // namespace Diza
