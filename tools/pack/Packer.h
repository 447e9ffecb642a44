#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace pack {

struct Packed {
    std::string hash;  // of the whole content
    std::vector<std::string> files;
    size_t assets = 0;
    size_t madeUp = 0;
    size_t bytes = 0;
    size_t written = 0;  // files and manifests that have changed
};

/// Makes a bundle of each folder in `content`/assets, one of what content names but does not have, and the three
/// manifests that the game starts from; everything is embedded. `target` then holds these files and no others, and a
/// content server offers it as it is. The same content gives the same files, and what is there already stays untouched.
Packed Pack(const std::filesystem::path& content, const std::filesystem::path& target);

}  // namespace pack
