#pragma once
#include <string>

namespace Diza {

struct GZip {
    /// Compresses a text with gzip and encodes the result in Base64.
    static std::string Compress(std::string text);
};

}  // namespace Diza
