#pragma once
#include <string>

namespace Diza {

/// A random GUID in small letters: "8f14e45f-ceea-467f-a0e6-0c1f4b2d9a71".
std::string NewGuid();
/// A random GUID as 32 digits without hyphens.
std::string NewGuidDigits();

}  // namespace Diza
