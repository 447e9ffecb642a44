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
};

/// Makes a bundle of each folder in `content`/assets, one of what content names but does not have, and the three
/// manifests that the game starts from; everything is embedded. `target` then holds these files and no others. The same
/// content gives the same files.
Packed Pack(const std::filesystem::path& content, const std::filesystem::path& target);

/// Raw Deflate, without header and trailer.
std::string Deflate(const std::string& text);

}  // namespace pack
