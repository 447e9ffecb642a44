#pragma once
#include "base/vectors.h"
#include <string_view>

namespace engine {

/// The distance to a symbol's edge, at a point within -1 to 1 on both axes.
using Symbol = float (*)(Vec2 p);

/// The symbol that a word of the name stands for: a sword, a heart, an arrow; null when there is none.
Symbol FindSymbol(std::string_view name);

}  // namespace engine
