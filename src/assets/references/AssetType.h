#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// The class of the asset to load, as a value, so that the loading code doesn't have to consist of templates. For a
/// template, this is SceneObject or a component of its root.
struct AssetType {
    const std::type_info* type;
    bool isTemplate;
    /// Returns the loaded object itself or one of its components, or null if neither has this class.
    engine::Object* (*extract)(engine::Object* loaded);

    template <class T>
    static AssetType Of() {
        constexpr bool isTemplate = std::is_same_v<T, engine::SceneObject> || std::is_base_of_v<engine::Component, T>;
        return {&typeid(T), isTemplate, &Extract<T>};
    }

private:
    template <class T>
    static engine::Object* Extract(engine::Object* loaded) {
        if (dynamic_cast<T*>(loaded)) return loaded;
        if (const auto* root = dynamic_cast<engine::SceneObject*>(loaded))
            for (engine::Component* component : root->Components())
                if (dynamic_cast<T*>(static_cast<engine::Object*>(component))) return component;
        return nullptr;
    }
};

/// Receives a loaded asset, or null if it is of another class.
template <class T>
using AssetCallback = std::function<void(Ref<T>)>;

/// Converts a callback for assets of class T into one for any asset.
template <class T>
AssetCallback<engine::Object> ForAnyAsset(AssetCallback<T> callback) {
    return [callback = std::move(callback)](Ref<engine::Object> asset) {
        if (callback) callback(asset.As<T>());
    };
}

}  // namespace Diza
