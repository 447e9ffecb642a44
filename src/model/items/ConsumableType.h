/*
 * Lists the consumable types, with All beside the two single ones.
 */
#pragma once
#include "base/enums.h"

namespace Diza {

enum class ConsumableType { Potion, Scroll, All };
ENUM_NAMES(ConsumableType, Potion, Scroll, All)

}  // namespace Diza
