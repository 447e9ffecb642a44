#pragma once

#include "base/enums.h"

namespace Diza {

/// The ways in which the prediction above a unit is drawn.
enum class PredictionTypes { Normal, Decimate, Fire, Highground, FireDebuff, HealBuff, Percentage };
ENUM_NAMES(PredictionTypes, Normal, Decimate, Fire, Highground, FireDebuff, HealBuff, Percentage)

}  // namespace Diza
