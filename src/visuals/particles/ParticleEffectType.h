#pragma once
#include "base/enums.h"

namespace Diza {

/// The lasting effects that a unit can show.
enum class ParticleEffectType { CounterShockGlow, BloodFrenzy, None };
ENUM_NAMES(ParticleEffectType, CounterShockGlow, BloodFrenzy, None)

}  // namespace Diza
