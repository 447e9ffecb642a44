#pragma once
#include "base/numbers.h"

namespace Diza {

/// A length of the screen in points of a 160th of an inch. A screen that doesn't know its dots has the most of them.
inline int PixelDensity(int pixels, float dotsPerInch) {
    return Truncate(static_cast<float>(pixels * 160) / dotsPerInch);
}

}  // namespace Diza
