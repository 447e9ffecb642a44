#pragma once
#include "base/vectors.h"
#include <string_view>

namespace engine {

/// Returns the signed distance to the symbol's edge. Points run from -1 to 1 on both axes.
using Symbol = float (*)(Vec2 p);

/// Returns the symbol that a word of the name stands for, such as a sword, a heart or an arrow. Returns null if there
/// is none.
Symbol FindSymbol(std::string_view name);

}  // namespace engine
