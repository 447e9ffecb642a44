#pragma once
#include "base/actions.h"
#include "base/fields.h"
#include "engine/scene/Object.h"

namespace engine {

class Component;
class Container;

/// The per-frame hooks that a component class overrides. The engine doesn't call the others.
enum Hook : uint8_t { FrameHook = 1, LateFrameHook = 2 };

/// What the engine knows of a class that content can name. There is one for each class of components, settings and
/// state behaviours.
class Class {
public:
    /// The short name, "ShopView". A name that several namespaces use keeps its namespace.
    const std::string& Name() const { return _name; }
    /// "Diza::Shop::ShopView"
    const std::string& FullName() const { return _fullName; }
    const std::type_info& Type() const { return *_type; }
    bool IsComponent() const { return _toComponent != nullptr; }
    /// Whether this class is `base` or derives from it; interfaces count.
    bool IsA(const std::type_info& base) const;

    const std::vector<Field>& Fields() const;
    const Field* FindField(std::string_view name) const;
    std::span<const Action> Actions() const { return _actions; }
    const Action* FindAction(std::string_view name) const;

    /// Makes an object of this class. Throws for an abstract class.
    Object* New() const;
    bool CanMake() const { return _new != nullptr; }
    /// Whether the class is a settings class, or another asset that is described by fields.
    bool IsAsset() const { return _newAsset != nullptr; }
    Ptr<Asset> NewAsset() const { return _newAsset(); }
    /// Casts an object to this class: the address that its fields and actions work on.
    void* Self(Object& object) const { return _self(object); }
    Component* AsComponent(Object& object) const { return _toComponent ? _toComponent(object) : nullptr; }

    uint8_t Hooks() const { return _hooks; }
    /// Calls the class's Inject(…) with services of the container. Null for classes without Inject.
    void (*Inject() const)(Object&, Container&) { return _inject; }

    /// The class of T. It is made at the first call, even if no class list contains T.
    template <class T>
    static const Class& Of() {
        static const Class& known = Add(Describe<T>());
        return known;
    }
    /// Finds a class by its short or full name. Returns null unless a class list or Of<T> has registered it.
    static const Class* Find(std::string_view name);
    static const Class* Find(const std::type_info& type);
    /// All listed classes, in the order of the lists.
    static const std::vector<const Class*>& Listed();
    /// Called for each entry of a class list at start-up. If several classes share a short name, they keep their
    /// namespaces.
    static void List(const Class& listed);

private:
    template <class T>
    static Class Describe();
    static const Class& Add(Class made);

    std::string _name;
    std::string _fullName;
    const std::type_info* _type = nullptr;
    const std::vector<Field>& (*_fields)() = nullptr;
    std::span<const Action> _actions;
    Object* (*_new)() = nullptr;
    Ptr<Asset> (*_newAsset)() = nullptr;
    void* (*_self)(Object&) = nullptr;
    Component* (*_toComponent)(Object&) = nullptr;
    void (*_inject)(Object&, Container&) = nullptr;
    uint8_t _hooks = 0;
};

template <class T>
std::string_view ClassNameOf() {
    return Class::Of<T>().Name();
}
std::string_view ClassNameOf(const Object& object);

namespace described {

/// Calls T::Inject with parameters that the container fills by type; defined in Container.h.
template <class T>
void Inject(Object& object, Container& container);

}  // namespace described

template <class T>
Class Class::Describe() {
    Class made;
    made._type = &typeid(T);
    if constexpr (base::HasFields<T>) made._fields = &base::FieldsOf<T>;
    made._actions = base::ActionsOf<T>();
    if constexpr (std::is_default_constructible_v<T> && !std::is_abstract_v<T>)
        made._new = []() -> Object* { return new T(); };
    if constexpr (std::is_default_constructible_v<T> && !std::is_abstract_v<T> && std::is_base_of_v<Asset, T>)
        made._newAsset = []() -> Ptr<Asset> { return Make<T>(); };
    made._self = [](Object& object) -> void* { return dynamic_cast<T*>(&object); };
    if constexpr (std::is_base_of_v<Component, T>) {
        made._self = [](Object& object) -> void* { return static_cast<T*>(&object); };
        made._toComponent = [](Object& object) -> Component* { return static_cast<T*>(&object); };
        // A hook that can't be named from here is private, so the class must have overridden it.
        if constexpr (!requires { requires std::is_same_v<decltype(&T::OnFrame), void (Component::*)()>; })
            made._hooks |= FrameHook;
        if constexpr (!requires { requires std::is_same_v<decltype(&T::OnLateFrame), void (Component::*)()>; })
            made._hooks |= LateFrameHook;
    }
    if constexpr (requires { &T::Inject; }) made._inject = &described::Inject<T>;
    return made;
}

}  // namespace engine
