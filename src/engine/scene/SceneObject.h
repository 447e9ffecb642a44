#pragma once
#include "base/Value.h"
#include "engine/scene/Class.h"
#include "engine/scene/Transform.h"

namespace engine {

class Component;
class Scene;

/// Whether a move to another parent keeps the place in the parent or the place in the world.
enum class Keep { Local, World };
/// Searches see active objects only, unless told otherwise. Only flags below the searched object count.
enum class Search { Active, All };

/// A node of a scene: a name, a layer, a place, ordered children and ordered components. Its scene owns it.
class SceneObject final : public Object {
public:
    /// An empty object; without a parent a root of the active scene.
    static SceneObject& Make(std::string name, SceneObject* parent = nullptr);

    const std::string& Name() const override { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    std::string_view ClassName() const override { return "SceneObject"; }
    /// "Canvas/Shop/Buy", for messages.
    std::string Path() const;
    std::string SceneName() const;

    int Layer() const { return _layer; }
    void SetLayer(int layer, bool recursive = false);

    engine::Transform& Transform() { return _transform; }
    const engine::Transform& Transform() const { return _transform; }

    // Family

    SceneObject* Parent() const { return _parent; }
    /// The object becomes the parent's last child. Without a parent it becomes a root of its scene.
    void SetParent(SceneObject* parent, Keep keep = Keep::World);
    const std::vector<SceneObject*>& Children() const { return _children; }
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void DetachChildren();
    SceneObject& Root();
    bool IsInside(const SceneObject& ancestor) const;  // an object is inside itself

    /// By name, or "Arrow/Sprite"; inactive ones included; null when there is none.
    SceneObject* Child(std::string_view path) const;

    // Components

    template <class T>
    T& AddComponent() {
        return static_cast<T&>(AddComponent(Class::Of<T>()));
    }
    Component& AddComponent(std::string_view className);
    Component& AddComponent(const Class& which);
    const std::vector<Component*>& Components() const { return _components; }

    /// The first component of a class or interface, or null.
    template <class T>
    T* Get() const {
        for (Component* component : _components)
            if (T* found = As<T>(component)) return found;
        return nullptr;
    }
    /// The object itself comes first, then all below it, depth first in child order.
    template <class T>
    T* GetInChildren(Search search = Search::Active) const {
        T* found = nullptr;
        Walk(search, [&](const SceneObject& object) { return (found = object.Get<T>()) == nullptr; });
        return found;
    }
    template <class T>
    std::vector<T*> GetAllInChildren(Search search = Search::Active) const {
        std::vector<T*> found;
        Walk(search, [&](const SceneObject& object) {
            object.AddAllTo(found);
            return true;
        });
        return found;
    }
    template <class T>
    std::vector<T*> GetAll() const {
        std::vector<T*> found;
        AddAllTo(found);
        return found;
    }
    /// The object itself comes first, then its parents.
    template <class T>
    T* GetInParents(Search search = Search::Active) const {
        for (const SceneObject* object = this; object; object = object->_parent)
            if (object == this || search == Search::All || object->_isActive)
                if (T* found = object->Get<T>()) return found;
        return nullptr;
    }
    /// Visits this object and what is below it until `visit` says false.
    void Walk(Search search, const std::function<bool(const SceneObject&)>& visit) const;

    // Life

    bool IsActive() const { return _isActive; }
    bool IsActiveInHierarchy() const { return _isActiveInHierarchy; }
    void SetActive(bool active);
    /// At once: hooks run, every Ref into the tree reads none, and the memory lives to the end of the frame.
    void Destroy();
    /// Destroys the object after so many game seconds. Of several calls the earliest time wins.
    void DestroyAfter(double seconds);
    bool IsDestroyed() const { return !ObjectLife().Lasts(); }
    void KeepAcrossScenes();

    /// A template stands outside all scenes: it can be read, but no hook runs.
    bool IsTemplate() const { return _scene == nullptr; }
    engine::Scene* Scene() const { return _scene; }

    /// Calls the action on every component that lists it, in order, enabled or not; says how many there were. An
    /// inactive object gets nothing. A receiver that wants another kind of value is skipped with a warning.
    int Send(std::string_view action, const Value& value = {});

    // All loaded scenes

    /// By exact name among the objects that are active in the hierarchy, scenes in load order, kept objects last. With
    /// "/" it is a path that may begin at any object; a final "/" is ignored.
    static SceneObject* Find(std::string_view nameOrPath);

private:
    friend class Builder;
    friend class Component;
    friend class World;

    explicit SceneObject(std::string name) : _name(std::move(name)), _transform(*this) {}
    ~SceneObject() override = default;

    std::vector<SceneObject*>* Siblings() const;  // null for the root of a template
    void Detach();
    void MoveTo(engine::Scene* scene);
    void RefreshActivity();
    void SetActiveInHierarchy(bool active, std::vector<Component*>& changed);

    template <class T>
    static T* As(Component* component);
    template <class T>
    void AddAllTo(std::vector<T*>& found) const {
        for (Component* component : _components)
            if (T* one = As<T>(component)) found.push_back(one);
    }

    std::string _name;
    int _layer = 0;
    bool _isActive = true;
    bool _isActiveInHierarchy = true;
    bool _isEnding = false;
    SceneObject* _parent = nullptr;
    engine::Scene* _scene = nullptr;
    std::vector<SceneObject*> _children;
    std::vector<Component*> _components;
    engine::Transform _transform;
};

/// A deep copy with its hooks run and its services injected; references inside the source point into the copy. It
/// keeps its place in the parent, or takes one in the world. None gives none.
SceneObject* Instantiate(const SceneObject* source, SceneObject* parent = nullptr);
SceneObject* Instantiate(const SceneObject* source, const Vec3& position, const Quat& rotation,
                         SceneObject* parent = nullptr);

/// The same for a component's whole object; gives the copy's component.
template <class T>
    requires std::is_base_of_v<Component, T>
T* Instantiate(const T* source, SceneObject* parent = nullptr);

/// The first component of a class or interface in all loaded scenes, in the order of SceneObject::Find; or null.
template <class T>
T* FindComponent();
template <class T>
std::vector<T*> FindComponents();

}  // namespace engine

#include "engine/scene/Component.h"
