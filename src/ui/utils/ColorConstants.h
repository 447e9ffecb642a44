#pragma once
#include "base/Color.h"

namespace Diza {

/// The colours of states such as online and refused.
struct ColorConstants {
    static inline const Color ErrorRed{0.733f, 0.114f, 0.114f, 1};
    static inline const Color Green{0.11f, 0.49f, 0.11f, 1};
    static inline const Color Yellow{0.7f, 0.38f, 0, 1};
};

}  // namespace Diza
