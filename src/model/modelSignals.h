#pragma once
#include <string>

namespace Diza {

/// A whole session or user state was loaded.
struct GameModelModifiedSignal {};

/// The server has confirmed a card that was put into an upgrade set.
struct RegimentUpgradeSuccessfullSignal {};

/// The promotion screen has finished showing a promotion.
struct RegimentPromotionFinishedSignal {};

}  // namespace Diza
