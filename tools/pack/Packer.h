#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace pack {

struct Packed {
    std::string hash;  // the hash of the whole content
    std::vector<std::string> files;
    size_t assets = 0;
    size_t madeUp = 0;
    size_t bytes = 0;
    size_t written = 0;  // the number of files and manifests that have changed
};

/// Packs each folder in `content`/assets into a bundle, adds one for made-up assets, and writes the three manifests
/// that the game reads first. Afterwards `target` contains exactly these files, and a content server can offer them
/// unchanged. The same content always gives the same files, and existing files with the same content aren't written
/// again.
Packed Pack(const std::filesystem::path& content, const std::filesystem::path& target);

}  // namespace pack
