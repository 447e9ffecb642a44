#pragma once
#include <filesystem>
#include <set>
#include <string>

/// How the packer reads and writes.
namespace pack {

/// At any depth, in the order of their names; hidden ones are left out.
std::set<std::filesystem::path> FilesBelow(const std::filesystem::path& folder);
std::string ReadWhole(const std::filesystem::path& file);
/// Replaces the file in one step, unless it has this content already. True when it was written.
bool WriteIfChanged(const std::filesystem::path& file, std::string_view content);

}  // namespace pack
