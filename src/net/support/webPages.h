#pragma once
#include <string>

namespace Diza {

/// Shows a page in the device's browser. Where there is none, the player is told the address instead.
void OpenWebPage(const std::string& address);

}  // namespace Diza
