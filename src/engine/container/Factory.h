#pragma once
#include "engine/container/parameters.h"
#include "engine/scene/Object.h"

namespace engine {

class Class;
class Component;

namespace described {

/// How a binding or a factory finds or adds a component in a scene, and passes a factory's arguments to it.
struct InScene {
    void* (*find)(Object& component) = nullptr;  // casts to the wanted class; may return null
    const Class& (*which)() = nullptr;           // the class to add if none is found
    void (*inject)(Object& component, Container& container, void* const* given) = nullptr;
    TypeKey resolved = nullptr;  // the type to resolve from a sub-container, or null for the component itself
};

/// The non-template part of Factory.
class FactoryCore {
public:
    FactoryCore() = default;
    FactoryCore(const FactoryCore&) = delete;
    FactoryCore& operator=(const FactoryCore&) = delete;
    virtual ~FactoryCore() = default;

    /// Constructs the product from the arguments, which are given as pointers.
    std::shared_ptr<void> (*make)(const Asker& asker, void* const* given) = nullptr;
    /// Used instead of `make` when the product comes from a copy of a template.
    InScene inScene;
    Ref<Object> source;

protected:
    std::shared_ptr<void> Make(void* const* given) const;

private:
    friend class engine::Container;
    Container* _container = nullptr;
    Life _containerLife;
};

}  // namespace described

/// Makes objects from arguments; the container fills their other parameters. A component belongs to its scene and is
/// returned as T&, anything else as Ptr<T>.
template <class T, class... Args>
class Factory final : public described::FactoryCore {
public:
    decltype(auto) Create(Args... args) const {
        void* const given[] = {const_cast<void*>(static_cast<const void*>(std::addressof(args)))..., nullptr};
        if constexpr (std::is_base_of_v<Component, T>)
            return *static_cast<T*>(Make(given).get());
        else
            return Ptr<T>(std::static_pointer_cast<T>(Make(given)));
    }
};

}  // namespace engine
