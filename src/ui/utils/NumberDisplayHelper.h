#pragma once
#include <cstdint>
#include <string>

namespace Diza {

/// Writes large numbers with few characters.
struct NumberDisplayHelper {
    /// "999", "1.23k", "12.3k", "123k"
    static std::string KiloFormat(int number);
    /// "512 B", "1.5 MB"
    static std::string HumanReadableByteCount(int64_t bytes);
};

}  // namespace Diza
