#pragma once
#include "engine/json/Json.h"
#include "engine/scene/Class.h"

namespace engine {

class SceneObject;

/// Views are written as layouts in content/assets/views/<feature>/<Name>.json, and loaded as templates with the GUID
/// "views/<Name>". content/README.md describes the format.
struct Layouts {
    static constexpr std::string_view Folder = "views/";

    static std::string GuidOf(std::string_view name) { return std::string(Folder) + std::string(name); }
    template <class T>
    static std::string GuidOf() {
        return GuidOf(ClassNameOf<T>());
    }
    /// Returns "views/Name" for "views/feature/Name". Other paths below content/assets/ are GUIDs already.
    static std::string GuidOfPath(std::string_view path) {
        return path.starts_with(Folder) ? GuidOf(path.substr(path.rfind('/') + 1)) : std::string(path);
    }

    static bool IsLayout(JsonNode file) { return file.IsObject() && file.Find("view"); }

    /// Shows a view without the game, for previews. Layouts that are loaded from now on contain their "sample" values.
    /// The copy below `parent` lacks the game's own components, because those would need services.
    static SceneObject& ShowSample(std::string_view name, SceneObject& parent);
    static bool ShowsSamples();
};

}  // namespace engine
