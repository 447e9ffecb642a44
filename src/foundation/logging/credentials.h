#pragma once
#include <string>

namespace Diza {

/// Blanks out what stands behind names such as "password", "secret" or "token" in JSON, headers and addresses: every
/// line passes through here before it leaves the game.
std::string WithoutCredentials(std::string text);

}  // namespace Diza
