#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {

class Container;

/// Makes whole trees of scene objects from a file, a template or code. First all objects are constructed, their fields
/// set and their references resolved. Finish then runs each of these steps for the whole tree, parents first:
/// containers, injection, OnCreated, OnEnabled, initialisables. Without Finish the tree is destroyed and no hook runs.
class Builder {
public:
    /// A null scene builds templates: Finish runs no hook, and the caller destroys the objects. Services come from the
    /// given container, or else from the nearest one above each object.
    explicit Builder(Scene* scene, Container* container = nullptr) : _scene(scene), _container(container) {}
    ~Builder();
    Builder(const Builder&) = delete;
    Builder& operator=(const Builder&) = delete;

    /// Adds an empty object. Without a parent it becomes a root of the scene.
    SceneObject& Add(std::string name, SceneObject* parent = nullptr);
    Component& Add(SceneObject& object, const Class& which);
    /// A deep copy of a template or a live object. References inside the source point into the copy.
    SceneObject& AddCopy(const SceneObject& source, SceneObject* parent = nullptr);

    /// Runs the hooks of the tree. If an installer or an injection throws, the tree is destroyed and the exception
    /// passed on.
    void Finish();

private:
    static constexpr int MostObjects = 50'000;  // limits nested templates, which may multiply at every level

    void Drop();

    int _objectCount = 0;
    Scene* _scene;
    Container* _container;
    std::vector<SceneObject*> _tops;      // objects whose parent this builder hasn't made
    std::vector<Component*> _components;  // in the order in which their hooks run
    bool _isLost = false;                 // the parent or the scene has ended, so no hook runs
};

/// Like Instantiate, but injects from the given container; null means the nearest one.
SceneObject* InstantiateWith(const SceneObject* source, SceneObject* parent, Container* container);
Component* InstantiateWith(const Component* source, SceneObject* parent, Container* container);

}  // namespace engine
