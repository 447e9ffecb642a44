#pragma once
#include "base/Color.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Builder;

/// A loaded scene. It owns its root objects and their descendants.
class Scene {
public:
    const std::string& Name() const { return _name; }
    const std::string& Path() const { return _path; }
    const std::vector<SceneObject*>& Roots() const { return _roots; }

private:
    friend class Builder;
    friend class SceneObject;
    friend class World;

    std::string _name;  // the last part of the path, without extension
    std::string _path;
    std::vector<SceneObject*> _roots;
    bool _isEnded = false;
};

class Scenes {
public:
    /// Loads a scene. Unless the load is additive, it first destroys all loaded scenes, and the new scene becomes the
    /// active one. If the scene is missing, the operation fails.
    static Ptr<AsyncOperation> LoadAsync(std::string_view path, bool additive = false);
    /// Loads a scene at once, which the first scene needs. Exceptions are passed on.
    static void Load(std::string_view path, bool additive = false);
    static Ptr<AsyncOperation> UnloadAsync(std::string_view path);
    /// Paths may be given with the extension of scenes, which nothing needs.
    static std::string_view WithoutExtension(std::string_view path);

    static Scene& Active();
    static bool SetActive(std::string_view name);
    static Scene* FindLoaded(std::string_view name);
    /// The loaded scenes, oldest first. The scene of the objects that are kept across scenes comes last.
    static const std::vector<Scene*>& Loaded();

    static Color AmbientLight();
    static void SetAmbientLight(const Color& color);

    /// Builds the objects of one scene.
    using Maker = std::function<void(Builder&)>;
    /// Returns the Maker of a scene by its path without extension, or an empty one for an unknown path.
    using Source = std::function<Maker(const std::string& path)>;
    /// Adds a source of scenes. The latest one is searched first: tests add scenes that are built by code, and these
    /// come before those of the content. If a scene can't be built, that of the next source takes its place.
    static void AddSource(Source source);
};

}  // namespace engine
