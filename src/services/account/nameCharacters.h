#pragma once

namespace Diza {

/// Small, capital and caseless letters and decimal digits of all scripts, as far as they take one UTF-16 unit.
bool IsNameCharacter(char32_t character);

}  // namespace Diza
