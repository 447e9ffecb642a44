#pragma once
#include "features/chat/eventlog/ParsedEventlogItem.h"

namespace Diza {

class GameConfig;
class GameModel;

/// The portrait of a battle's enemy, or the sign of what has happened in the alliance. Empty where there is none.
std::string GetEventlogItemIconName(const ParsedEventlogItem& entry, const GameModel& gameModel,
                                    const GameConfig& gameConfig);

}  // namespace Diza
