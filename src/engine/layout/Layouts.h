#pragma once
#include "engine/json/Json.h"
#include "engine/scene/Class.h"

namespace engine {

class SceneObject;

/// Views are written as layouts, content/assets/views/<feature>/<Name>.json, and loaded as templates by the GUID
/// "views/<Name>". content/README.md teaches the form.
struct Layouts {
    static constexpr std::string_view Folder = "views/";

    static std::string GuidOf(std::string_view name) { return std::string(Folder) + std::string(name); }
    template <class T>
    static std::string GuidOf() {
        return GuidOf(ClassNameOf<T>());
    }
    /// "views/Name" for "views/feature/Name"; other paths below content/assets/ are their own GUID.
    static std::string GuidOfPath(std::string_view path) {
        return path.starts_with(Folder) ? GuidOf(path.substr(path.rfind('/') + 1)) : std::string(path);
    }

    static bool IsLayout(JsonNode file) { return file.IsObject() && file.Find("view"); }

    /// For looking at a view without the game: layouts that are loaded from now on show their "sample" values, and the
    /// copy below `parent` has none of the game's own components, which would ask for services.
    static SceneObject& ShowSample(std::string_view name, SceneObject& parent);
    static bool ShowsSamples();
};

}  // namespace engine
