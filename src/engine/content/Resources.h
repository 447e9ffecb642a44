#pragma once
#include "engine/content/Assets.h"

namespace engine {

/// What is packaged with the program, by path without extension: Resources::Load<TextAsset>("Bundled/Texts").
class Resources {
public:
    /// The same object every time; none when it is missing. Faulty content is an error that names file and place.
    template <class T>
    static Ref<T> Load(std::string_view path) {
        Ref<T> found;
        Join(path, KindOf<Ref<T>>(), &found);
        return found;
    }
    /// Of any class; null when it is missing.
    static Asset* Load(std::string_view path);
    /// Frees the resources and assets that nobody refers to.
    static Ptr<AsyncOperation> UnloadUnused();

private:
    static bool Join(std::string_view path, const Kind& reference, void* to);
};

}  // namespace engine
