#pragma once
#include "base/Color.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Builder;

/// A loaded scene: it owns its roots and all below them.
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
    /// Unless it is additive, a load first destroys all loaded scenes, and the new scene becomes the active one. For a
    /// missing scene the operation ends as failed.
    static Ptr<AsyncOperation> LoadAsync(std::string_view path, bool additive = false);
    /// Loads the scene within the call, as the first scene needs. Errors reach the caller.
    static void Load(std::string_view path, bool additive = false);
    static Ptr<AsyncOperation> UnloadAsync(std::string_view path);
    /// True only for scenes in content/scenes/, which need no bundle.
    static bool IsInBuild(std::string_view path);

    static Scene& Active();
    static bool SetActive(std::string_view name);
    static Scene* FindLoaded(std::string_view name);
    /// The loaded scenes in load order. The scene of the objects that are kept across scenes comes last.
    static const std::vector<Scene*>& Loaded();

    static Color AmbientLight();
    static void SetAmbientLight(const Color& color);

    /// Builds the objects of one scene.
    using Maker = std::function<void(Builder&)>;
    /// Gives the Maker for a scene's path without extension, or an empty one for a path that it doesn't know.
    using Source = std::function<Maker(const std::string& path)>;
    /// Adds a source of scenes that are built by code, as in tests. Sources are asked before the content, the latest
    /// first.
    static void AddSource(Source source);
};

}  // namespace engine
