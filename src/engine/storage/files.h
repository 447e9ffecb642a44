#pragma once
#include "base/namespaces.h"
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// Reads a whole file. Returns nothing if it can't be read. Any thread.
std::optional<std::string> ReadFile(const std::filesystem::path& file);

/// Reads a file that the game will later replace. Returns nothing if there is none yet. A file that exists but can't be
/// read is set aside and reported, so that the next write doesn't destroy it. Temporary files of killed writes are
/// deleted.
std::optional<std::string> ReadOwnFile(const std::filesystem::path& file);

/// Renames a file to "<name>.damaged", so that its data can be rescued. Earlier ones are kept.
void SetAside(const std::filesystem::path& file);

/// Replaces the whole file. Readers find either the old or the new content, even after a power failure. Creates missing
/// folders. Throws a GameError if it fails, and the old file is kept.
void WriteFile(const std::filesystem::path& file, std::string_view content);

}  // namespace engine
