#pragma once
#include "engine/scene/Routine.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Service.h"

namespace engine {

/// A behaviour of a scene object. The engine calls the hooks and catches their exceptions. A component that overrides a
/// hook of an engine component must call the base's hook.
class Component : public Object {
public:
    SceneObject& Object() const { return *_object; }
    const std::string& Name() const override { return _object->Name(); }
    std::string_view ClassName() const override { return _class->Name(); }
    const Class& GetClass() const { return *_class; }
    engine::Transform& Transform() const { return _object->Transform(); }

    bool IsEnabled() const { return _isEnabled; }
    /// Enabling and disabling run OnEnabled and OnDisabled, as activating the object does.
    void SetEnabled(bool enabled);
    bool IsActiveAndEnabled() const { return _isEnabled && !_isEnding && _object->IsActiveInHierarchy(); }
    /// Destroys this component alone; its object stays.
    void Destroy();
    bool IsDestroyed() const { return !ObjectLife().Lasts(); }

    template <class T>
    T* Get() const {
        return _object->Get<T>();
    }

    // Work across frames

    /// Starts a routine and runs its first step inside this call. On an inactive or destroyed object nothing starts and
    /// the handle is null. The handle also becomes null when the routine ends.
    RoutineHandle StartRoutine(Ptr<IRoutine> routine);
    void StopRoutine(const RoutineHandle& routine);
    void StopRoutine(const Ptr<IRoutine>& routine);
    void StopAllRoutines();
    /// Runs the action after so many game seconds, even if the object is inactive then. Only destroying the component
    /// cancels it.
    void CallAfter(double seconds, std::function<void()> action);

    // Hooks

    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    virtual void OnStarted() {}
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}
    virtual void OnPaused([[maybe_unused]] bool paused) {}
    virtual void OnQuit() {}
    /// Called when a finger goes down on this object's collider in the 3D scene.
    virtual void OnPointerDown() {}

protected:
    Component() = default;

private:
    friend class SceneObject;
    friend class Builder;
    friend class Routines;
    friend class World;
    friend class described::ServicePlace;

    /// Runs OnEnabled or OnDisabled if a change of the enabled flag, of the object's activity or its destruction
    /// requires it.
    void Refresh();

    SceneObject* _object = nullptr;
    const Class* _class = nullptr;
    uint64_t _age = 0;  // order of creation, in which hooks run; 0 in templates
    RoutineRun* _routines = nullptr;
    described::ServicePlace* _services = nullptr;  // the first one; each knows the next
    bool _isEnabled = true;
    bool _isCreated = false;  // OnCreated has run
    bool _isReady = false;    // OnCreated has run for the whole tree that was made together
    bool _isAwake = false;    // between OnEnabled and OnDisabled
    bool _isStarted = false;  // OnStarted has run
    bool _awaitsStart = false;
    bool _hasCalls = false;  // CallAfter was used
    bool _isEnding = false;
};

template <class T>
T* SceneObject::As(Component* component) {
    if constexpr (std::is_same_v<T, Component>)
        return component;
    else if constexpr (std::is_final_v<T> && std::is_base_of_v<Component, T>)
        return typeid(*component) == typeid(T) ? static_cast<T*>(component) : nullptr;
    else
        return dynamic_cast<T*>(component);
}

Component* InstantiateWith(const Component* source, SceneObject* parent);

template <class T>
    requires std::is_base_of_v<Component, T>
T* Instantiate(const T* source, SceneObject* parent) {
    return static_cast<T*>(InstantiateWith(source, parent));
}

/// Visits all objects that are active in the hierarchy, in the order of SceneObject::Find, until `visit` returns false.
void VisitActive(const std::function<bool(const SceneObject&)>& visit);

template <class T>
T* FindComponent() {
    T* found = nullptr;
    VisitActive([&](const SceneObject& object) { return (found = object.Get<T>()) == nullptr; });
    return found;
}

template <class T>
std::vector<T*> FindComponents() {
    std::vector<T*> found;
    VisitActive([&](const SceneObject& object) {
        for (T* one : object.GetAll<T>()) found.push_back(one);
        return true;
    });
    return found;
}

}  // namespace engine
