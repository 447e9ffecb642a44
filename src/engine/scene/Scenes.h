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
    /// A replacing load first destroys the roots of all loaded scenes, then makes the new one, which becomes active. A
    /// missing scene ends the operation as done and failed.
    static Ptr<AsyncOperation> LoadAsync(std::string_view path, bool additive = false);
    /// Loads the scene within the call, as the first scene needs. Errors reach the caller.
    static void Load(std::string_view path, bool additive = false);
    static Ptr<AsyncOperation> UnloadAsync(std::string_view path);
    /// True only for scenes in content/scenes/, which need no bundle.
    static bool IsInBuild(std::string_view path);

    static Scene& Active();
    static bool SetActive(std::string_view name);
    static Scene* FindLoaded(std::string_view name);
    /// In load order; the one of kept objects last.
    static const std::vector<Scene*>& Loaded();

    static Color AmbientLight();
    static void SetAmbientLight(const Color& color);

    /// Builds the objects of one scene.
    using Maker = std::function<void(Builder&)>;
    /// Knows scenes by path without extension; gives none for others.
    using Source = std::function<Maker(const std::string& path)>;
    /// For scenes that are no content, as in tests: asked before it, the latest first.
    static void AddSource(Source source);
};

}  // namespace engine
