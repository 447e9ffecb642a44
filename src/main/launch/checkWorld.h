#pragma once
#include <filesystem>

/// Throws an error that names every field of content/world/configuration/ that the game doesn't know, with its file and
/// line. The game itself would skip it, and a feature would be missing without a word.
void CheckWorld(const std::filesystem::path& content);
