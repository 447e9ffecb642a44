#pragma once
#include <string>

namespace Diza {

struct GZip {
    /// The Base64 text of the text's gzip file.
    static std::string Compress(std::string text);
};

}  // namespace Diza
