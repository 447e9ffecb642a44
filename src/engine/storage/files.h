#pragma once
#include "base/namespaces.h"
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// The whole file; none when it can't be read. Any thread.
std::optional<std::string> ReadFile(const std::filesystem::path& file);

/// Reads a file that the game will later replace; none when there is none yet. One that exists but can't be read is set
/// aside and reported, so that the next write doesn't destroy it. Removes what killed writes have left beside it.
std::optional<std::string> ReadOwnFile(const std::filesystem::path& file);

/// Renames a file to "<name>.damaged", for whoever wants to rescue something of it. Earlier ones are kept.
void SetAside(const std::filesystem::path& file);

/// Replaces the whole file: whoever reads it, also after a power cut, finds the old or the new content. Makes missing
/// folders. A GameError when it fails; the old file then still stands.
void WriteFile(const std::filesystem::path& file, std::string_view content);

}  // namespace engine
