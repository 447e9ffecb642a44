#pragma once
#include "engine/content/Assets.h"

namespace engine {

/// The assets packaged with the program, by path without extension: Resources::Load<TextAsset>("Bundled/Texts").
class Resources {
public:
    /// Returns the same object every time, or null if it is missing. Throws for faulty content; the error names file
    /// and place.
    template <class T>
    static Ref<T> Load(std::string_view path) {
        Ref<T> found;
        Join(path, KindOf<Ref<T>>(), &found);
        return found;
    }
    /// Loads a resource of any class. Returns null if it is missing.
    static Asset* Load(std::string_view path);
    /// Frees all unused resources and assets.
    static Ptr<AsyncOperation> UnloadUnused();

private:
    static bool Join(std::string_view path, const Kind& reference, void* to);
};

}  // namespace engine
