#pragma once
#include "model/state/ParsedEventlogItem.h"

namespace Diza {

class GameConfig;
class GameModel;

/// Returns the portrait of a battle's enemy, or the icon for an event in the alliance. Returns an empty name if there
/// is none.
std::string GetEventlogItemIconName(const ParsedEventlogItem& entry, const GameModel& gameModel,
                                    const GameConfig& gameConfig);

}  // namespace Diza
