#pragma once
#include "base/Value.h"
#include "engine/scene/Class.h"
#include "engine/scene/Transform.h"

namespace engine {

class Component;
class Scene;

/// Whether an object keeps its local transform or its world transform when it gets another parent.
enum class Keep { Local, World };
/// Whether a search skips inactive objects. Only the active flags below the searched object count.
enum class Search { Active, All };

/// A node of a scene, with a name, a layer, a transform, ordered children and ordered components. Its scene owns it.
class SceneObject final : public Object {
public:
    /// Makes an empty object. Without a parent it becomes a root of the active scene.
    static SceneObject& Make(std::string name, SceneObject* parent = nullptr);

    const std::string& Name() const override { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    std::string_view ClassName() const override { return "SceneObject"; }
    /// The path for messages, such as "Canvas/Shop/Buy".
    std::string Path() const;
    std::string SceneName() const;

    int Layer() const { return _layer; }
    void SetLayer(int layer, bool recursive = false);

    engine::Transform& Transform() { return _transform; }
    const engine::Transform& Transform() const { return _transform; }

    // Hierarchy

    SceneObject* Parent() const { return _parent; }
    /// Makes the object the last child of a parent, or a root of its scene if the parent is null.
    void SetParent(SceneObject* parent, Keep keep = Keep::World);
    const std::vector<SceneObject*>& Children() const { return _children; }
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void DetachChildren();
    SceneObject& Root();
    bool IsInside(const SceneObject& ancestor) const;  // an object is inside itself

    /// Finds a child by name, or by a path such as "Arrow/Sprite". Inactive children are found too. Returns null if
    /// there is none.
    SceneObject* Child(std::string_view path) const;

    // Components

    template <class T>
    T& AddComponent() {
        return static_cast<T&>(AddComponent(Class::Of<T>()));
    }
    Component& AddComponent(std::string_view className);
    Component& AddComponent(const Class& which);
    const std::vector<Component*>& Components() const { return _components; }

    /// The first component of a class or interface. Returns null if there is none.
    template <class T>
    T* Get() const {
        for (Component* component : _components)
            if (T* found = As<T>(component)) return found;
        return nullptr;
    }
    /// Searches the object itself, then its descendants, depth first in the order of children.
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
    /// Searches the object itself, then its ancestors.
    template <class T>
    T* GetInParents(Search search = Search::Active) const {
        for (const SceneObject* object = this; object; object = object->_parent)
            if (object == this || search == Search::All || object->_isActive)
                if (T* found = object->Get<T>()) return found;
        return nullptr;
    }
    /// Visits this object and its descendants until `visit` returns false.
    void Walk(Search search, const std::function<bool(const SceneObject&)>& visit) const;

    // Life

    bool IsActive() const { return _isActive; }
    bool IsActiveInHierarchy() const { return _isActiveInHierarchy; }
    void SetActive(bool active);
    /// Destroys the object and its descendants at once: their hooks run, and every Ref to them becomes empty. The
    /// memory is freed at the end of the frame.
    void Destroy();
    /// Destroys the object after a number of game seconds. If called repeatedly, the earliest time counts.
    void DestroyAfter(double seconds);
    bool IsDestroyed() const { return !ObjectLife().Lasts(); }
    void KeepAcrossScenes();

    /// Whether the object belongs to a template, that is, to no scene. It can be read, but its hooks don't run.
    bool IsTemplate() const { return _scene == nullptr; }
    engine::Scene* Scene() const { return _scene; }

    /// Calls the action on every component that lists it, in order, even on disabled ones, and returns their number. On
    /// an inactive object nothing is called. If an action takes another type of value, its component is skipped with a
    /// warning.
    int Send(std::string_view action, const Value& value = {});

    // All loaded scenes

    /// Finds an object that is active in the hierarchy by its exact name. Scenes are searched in the order in which
    /// they were loaded, and the objects kept across scenes last. A name with "/" is a path that may begin at any
    /// object; a final "/" is ignored.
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

/// Makes a deep copy, injects its services and runs its hooks. References within the source are redirected to the copy.
/// The copy has the source's local transform, unless a world position is given. Returns null for a null source.
SceneObject* Instantiate(const SceneObject* source, SceneObject* parent = nullptr);
SceneObject* Instantiate(const SceneObject* source, const Vec3& position, const Quat& rotation,
                         SceneObject* parent = nullptr);

/// Copies a component's whole object, and returns the copy's component.
template <class T>
    requires std::is_base_of_v<Component, T>
T* Instantiate(const T* source, SceneObject* parent = nullptr);

/// The first component of a class or interface in all loaded scenes, in the order of SceneObject::Find. Returns null if
/// there is none.
template <class T>
T* FindComponent();
template <class T>
std::vector<T*> FindComponents();

}  // namespace engine

#include "engine/scene/Component.h"
