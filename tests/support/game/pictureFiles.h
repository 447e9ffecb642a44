#pragma once
#include "engine/script/SmallPicture.h"
#include <filesystem>

namespace Diza {

/// Pictures in one PNG file, eight in a row. Each shows only what differs from the one before it; what moves is half
/// transparent.
std::vector<engine::SmallPicture> ReadPictures(const std::filesystem::path& file);
void WritePictures(const std::filesystem::path& file, const std::vector<engine::SmallPicture>& pictures);

/// Shows to the eye what was expected, and beside it the screen as it is, with frames around the areas.
void WriteComparison(const std::filesystem::path& file, const engine::SmallPicture& expected,
                     const std::vector<engine::Rect>& areas);

}  // namespace Diza
