#pragma once

namespace Diza {

/// Returns true for letters and decimal digits of all scripts that fit into one UTF-16 code unit.
bool IsNameCharacter(char32_t character);

}  // namespace Diza
