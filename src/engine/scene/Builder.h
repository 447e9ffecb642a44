#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {

class Container;

/// Makes whole trees of scene objects, from a file, a template or code. First everything is constructed, its fields set
/// and its references joined; then Finish takes it through the steps of making, each for the whole tree, parents first:
/// containers, injection, OnCreated, OnEnabled, initialisables. What is not finished is dropped, and no hook has run.
class Builder {
public:
    /// None builds templates: Finish runs no hook, and whoever asked for one destroys it. Services come from the
    /// nearest container above each object, or from the given one.
    explicit Builder(Scene* scene, Container* container = nullptr) : _scene(scene), _container(container) {}
    ~Builder();
    Builder(const Builder&) = delete;
    Builder& operator=(const Builder&) = delete;

    /// An empty object; without a parent a root of the scene.
    SceneObject& Add(std::string name, SceneObject* parent = nullptr);
    Component& Add(SceneObject& object, const Class& which);
    /// A deep copy of a template or a live object. References inside the source point into the copy.
    SceneObject& AddCopy(const SceneObject& source, SceneObject* parent = nullptr);

    /// Runs the steps. Errors of installers and of injection escape, and nothing is left of the tree.
    void Finish();

private:
    static constexpr int MostObjects = 50'000;  // templates that hold each other twice double with every level

    void Drop();

    int _objectCount = 0;
    Scene* _scene;
    Container* _container;
    std::vector<SceneObject*> _tops;      // those whose parent is not of this builder
    std::vector<Component*> _components;  // in the order in which their hooks run
    bool _isLost = false;                 // below an object, or in a scene, that has ended: no hook runs
};

/// Instantiate with services from the given container; none: from the nearest one.
SceneObject* InstantiateWith(const SceneObject* source, SceneObject* parent, Container* container);
Component* InstantiateWith(const Component* source, SceneObject* parent, Container* container);

}  // namespace engine
