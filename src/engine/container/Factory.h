#pragma once
#include "engine/container/parameters.h"
#include "engine/scene/Object.h"

namespace engine {

class Class;
class Component;

namespace described {

/// How a binding or a factory gets a component: what it is in the scene, and who is to be given a factory's arguments.
struct InScene {
    void* (*find)(Object& component) = nullptr;  // the component as the wanted class, or null
    const Class& (*which)() = nullptr;           // the class to add where none is found
    void (*inject)(Object& component, Container& container, void* const* given) = nullptr;
    TypeKey resolved = nullptr;  // what is taken out of a sub-container; none: the component itself
};

/// The plain core of every Factory.
class FactoryCore {
public:
    FactoryCore() = default;
    FactoryCore(const FactoryCore&) = delete;
    FactoryCore& operator=(const FactoryCore&) = delete;
    virtual ~FactoryCore() = default;

    /// What it makes: from a class, given the arguments as pointers, or …
    std::shared_ptr<void> (*make)(const Asker& asker, void* const* given) = nullptr;
    /// … a copy of a template.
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

/// Makes things with arguments; what else they need, the container fills in. A component belongs to its scene and is
/// given as T&, anything else as Ptr<T>.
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
