#pragma once
#include <filesystem>
#include <set>
#include <string>

/// The packer's access to files.
namespace pack {

/// All files at any depth, sorted by name. Hidden ones are left out.
std::set<std::filesystem::path> FilesBelow(const std::filesystem::path& folder);
std::string ReadWhole(const std::filesystem::path& file);
/// Replaces the file atomically, unless it has this content already. Returns true if it was written.
bool WriteIfChanged(const std::filesystem::path& file, std::string_view content);

}  // namespace pack
