#pragma once
#include "base/fields.h"

namespace Diza {

/// A regiment belongs to a faction if it has a tag with the faction's name.
enum class FactionId { None, Faction1, Faction2, Faction3, Faction4, Faction5 };
ENUM_NAMES(FactionId, None, Faction1, Faction2, Faction3, Faction4, Faction5)

/// None means that the stage is reached but not won.
enum class FactionStageCompletionStatus { None, Bronze, Silver, Gold };
ENUM_NAMES(FactionStageCompletionStatus, None, Bronze, Silver, Gold)

}  // namespace Diza
