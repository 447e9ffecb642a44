#pragma once
#include "engine/Player.h"
#include "engine/storage/ScratchFolder.h"
#include <string_view>

/// A folder of content for a single test.
///
///     ContentFolder content;
///     content.Write("assets/ui/Label.json", R"({"components": […]})");
///     SteppedEngine engine(content.Settings());
class ContentFolder {
public:
    void Write(std::string_view file, std::string_view text) const;
    engine::PlayerSettings Settings() const { return {.content = Folder(), .isStepped = true}; }
    const std::filesystem::path& Folder() const { return _folder.Path(); }

private:
    engine::ScratchFolder _folder;
};
