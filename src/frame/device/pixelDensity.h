#pragma once
#include "base/numbers.h"

namespace Diza {

/// Converts pixels to density-independent pixels, 160 to the inch. A density of 0, if unknown, gives the largest int.
inline int PixelDensity(int pixels, float dotsPerInch) {
    return Truncate(static_cast<float>(pixels * 160) / dotsPerInch);
}

}  // namespace Diza
