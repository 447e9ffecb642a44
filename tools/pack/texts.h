#pragma once
#include <filesystem>

namespace pack {

/// Joins `content`/texts/<language>/*.json into `content`/resources/Localization.<language>.txt, with keys in lower
/// case. What another language lacks is taken from English. A key with two different texts in one language is an error.
/// Gives the number of English texts.
size_t JoinTexts(const std::filesystem::path& content);

}  // namespace pack
