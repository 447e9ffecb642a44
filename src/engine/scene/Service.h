#pragma once
#include "engine/container/TypeKey.h"
#include "engine/scene/Object.h"

namespace engine {

class Component;
class Container;

namespace described {

/// What every Service has in common: a place in a component that the container fills.
class ServicePlace {
public:
    ServicePlace(const ServicePlace& other)
        : _thing(other._thing), _life(other._life), _declaredIn(other._declaredIn), _type(other._type) {}
    ServicePlace& operator=(const ServicePlace&) = delete;

    static bool IsIn(const Component& component);
    /// Fills all places of the component, in the order of their declaration.
    static void FillAll(Component& component, Container& container);

protected:
    ServicePlace(Component& owner, TypeKey declaredIn, TypeKey type);

    void* Find() const { return _life.Lasts() ? _thing.get() : nullptr; }
    void* Need() const {
        if (void* thing = Find()) return thing;
        ThrowMissing();
    }

private:
    [[noreturn]] void ThrowMissing() const;

    std::shared_ptr<void> _thing;
    Life _life;
    TypeKey _declaredIn;
    TypeKey _type;
    ServicePlace* _next = nullptr;
};

}  // namespace described

/// A service that a component uses, as a member:
///
///     engine::Service<IShop> _shop{this};
///
/// The component's container fills these members before OnCreated, also those of base classes. A member is null if its
/// service isn't bound, and from the moment when the service ends, since a component may outlast the container that
/// gave it. Using a null one throws an error that names the service and the component. Of a transient binding, each
/// member has an object of its own. A callback that outlives the component may capture a copy.
template <class T>
class Service final : described::ServicePlace {
public:
    template <class Owner>
    explicit Service(Owner* owner) : ServicePlace(*owner, KeyOf<Owner>(), KeyOf<std::remove_const_t<T>>()) {}

    explicit operator bool() const { return Find() != nullptr; }
    T* Get() const { return static_cast<T*>(Find()); }
    T& operator*() const { return *static_cast<T*>(Need()); }
    T* operator->() const { return static_cast<T*>(Need()); }
    operator Ref<T>() const { return Ref<T>(Get()); }
};

}  // namespace engine
