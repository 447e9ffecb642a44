#pragma once
#include "base/text.h"
#include "engine/ui/UILabel.h"

namespace Diza {

/// Prepares a text from another player for a label: removes markup and line breaks, and limits the length.
inline std::string PlainLine(std::string_view written, size_t longest) {
    std::string line(Cut(written, longest));
    if (line.size() < written.size()) line += "…";
    std::ranges::replace_if(
        line, [](unsigned char byte) { return byte < ' '; }, ' ');
    return engine::UILabel::Escape(line);
}

inline std::string PlainName(std::string_view written) { return PlainLine(written, 24); }

}  // namespace Diza
