#pragma once
#include <filesystem>

namespace pack {

/// Merges the files of `content`/texts/<language>/ into `content`/resources/Localization.<language>.txt, with keys in
/// lower case. Texts that another language lacks are taken from English. Throws if a key has two different texts in one
/// language. Returns the number of English texts.
size_t JoinTexts(const std::filesystem::path& content);

}  // namespace pack
