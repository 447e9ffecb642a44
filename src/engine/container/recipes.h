#pragma once
#include "engine/container/lifecycle.h"
#include "engine/container/parameters.h"
#include "engine/scene/Class.h"
#include <span>

namespace engine {

class Component;

// The templates that are instantiated for each class that a container makes. Thousands of classes are bound, so one
// more line here costs minutes of compiling.

namespace described {

/// What a container knows about an object that it has made or been given.
struct Made {
    base::Object* object = nullptr;
    IInitializable* initializable = nullptr;
    ITickable* tickable = nullptr;
    IDisposable* disposable = nullptr;
    void (*destroy)(void* thing) = nullptr;  // for a class that doesn't derive from Object
};

/// How to make a class that is bound as one or more types (its "names"). Each binding in the program has one Recipe.
struct Recipe {
    TypeKey type = nullptr;
    std::span<const TypeKey> names;
    bool isStarted = false;                       // initialisable or tickable, so it is made at installation
    void* (*make)(const Asker& asker) = nullptr;  // the constructor
    void (*look)(void* thing, Made& made, void** named) = nullptr;  // see Look
};

template <size_t>
using FilledAt = Filled;
template <class>
using FilledFor = Filled;

constexpr size_t NoConstructor = 48;

/// The number of parameters that the container has to add to the given ones.
template <class T, class... Given>
struct Missing {
    template <size_t... Filled_>
    static constexpr size_t Count(std::index_sequence<Filled_...>) {
        constexpr size_t count = sizeof...(Filled_);
        if constexpr (count == NoConstructor || __is_abstract(T))
            return NoConstructor;
        else if constexpr (sizeof...(Given) == 0 && count == 1 ? __is_constructible(T, OnlyFilled<T>)
                                                               : __is_constructible(T, Given..., FilledAt<Filled_>...))
            return count;
        else
            return Count(std::make_index_sequence<count + 1>());
    }
    static constexpr size_t Count() { return Count(std::index_sequence<>()); }
};

/// Makes a new T with its only public constructor. The given arguments come first; the container fills the others.
template <class T, class... Given>
T* New(const Asker& asker, Given&&... given) {
    static_assert(!__is_abstract(T), "an interface can't be made: name its class with To<TheClass>()");
    static_assert(!__is_base_of(Component, T),
                  "a component is made by FromNewObject(), FromTemplate(…) or FromScene()");
    const Filled f{asker};
    if constexpr (__is_abstract(T))
        return nullptr;  // the static_assert has failed already
    else if constexpr (__is_constructible(T, Given...))
        return new T(static_cast<Given&&>(given)...);
    else if constexpr (sizeof...(Given) == 0 && __is_constructible(T, OnlyFilled<T>))
        return new T(OnlyFilled<T>{asker});
    else if constexpr (sizeof...(Given) > 0 && __is_constructible(T, Given..., Filled))
        return new T(static_cast<Given&&>(given)..., f);
    else if constexpr (__is_constructible(T, Given..., Filled, Filled))
        return new T(static_cast<Given&&>(given)..., f, f);
    else if constexpr (__is_constructible(T, Given..., Filled, Filled, Filled))
        return new T(static_cast<Given&&>(given)..., f, f, f);
    else if constexpr (__is_constructible(T, Given..., Filled, Filled, Filled, Filled))
        return new T(static_cast<Given&&>(given)..., f, f, f, f);
    else if constexpr (__is_constructible(T, Given..., Filled, Filled, Filled, Filled, Filled))
        return new T(static_cast<Given&&>(given)..., f, f, f, f, f);
    else {
        constexpr size_t missing = Missing<T, Given...>::Count();
        static_assert(missing != NoConstructor,
                      "the class needs one public constructor: first what the caller gives, then services as IThing&, "
                      "Ptr<T>, All<T>, WithId<T, \"id\">, Lazy<T> or Factory<...>&");
        return [&]<size_t... Filled_>(std::index_sequence<Filled_...>) {
            return new T(static_cast<Given&&>(given)..., FilledAt<Filled_>{asker}...);
        }(std::make_index_sequence<missing>());
    }
}

template <class T>
void* Make(const Asker& asker) {
    return New<T>(asker);
}

/// Fills `made` with the base classes of a T that the container calls, and `named` with its address as each bound type.
template <class T, class... Names>
void Look(void* thing, Made& made, void** named) {
    static_assert((__is_base_of(Names, T) && ...), "the class isn't what it is bound as");
    T* typed = static_cast<T*>(thing);
    if constexpr (__is_base_of(base::Object, T))
        made.object = typed;
    else
        made.destroy = [](void* plain) { delete static_cast<T*>(plain); };
    if constexpr (__is_base_of(IInitializable, T)) made.initializable = typed;
    if constexpr (__is_base_of(ITickable, T)) made.tickable = typed;
    if constexpr (__is_base_of(IDisposable, T)) made.disposable = typed;
    ((*named++ = const_cast<void*>(static_cast<const void*>(static_cast<Names*>(typed)))), ...);
}

template <class... Names>
inline constexpr TypeKey NameKeys[] = {KeyOf<Names>()...};

/// The Recipe of a class that is bound as these types. `make` is null when the container doesn't construct the class.
template <class T, void* (*Make)(const Asker&), class... Names>
inline constexpr Recipe RecipeOf{KeyOf<T>(), NameKeys<Names...>,
                                 __is_base_of(IInitializable, T) || __is_base_of(ITickable, T), Make,
                                 &Look<T, Names...>};

template <class T>
void* FindAs(Object& component) {
    return dynamic_cast<T*>(&component);
}

template <class T, class C, class R, class... P>
void CallInject(T& object, R (C::*method)(P...), const Asker& asker) {
    (object.*method)(FilledFor<P>{asker}...);
}

/// Calls an Inject method with the given arguments first; the container fills the other parameters.
template <class T, class C, class R, class... P, class... Given>
void CallInjectGiven(T& object, R (C::*method)(P...), const Asker& asker, Given&&... given) {
    static_assert(sizeof...(P) >= sizeof...(Given), "Inject takes the factory's arguments first");
    [&]<size_t... Filled_>(std::index_sequence<Filled_...>) {
        (object.*method)(static_cast<Given&&>(given)..., FilledAt<Filled_>{asker}...);
    }(std::make_index_sequence<sizeof...(P) - sizeof...(Given)>());
}

template <class T>
void Inject(Object& object, Container& container) {
    CallInject(static_cast<T&>(object), &T::Inject, Asker{container, KeyOf<T>()});
}

/// Takes shared ownership of a new object. The returned pointer is a T*.
template <class T, class Made>
std::shared_ptr<void> Share(Made* made) {
    T* named = made;
    if constexpr (std::is_base_of_v<base::Object, Made>)
        return std::shared_ptr<void>(base::Share(made), named);
    else
        return std::shared_ptr<void>(std::shared_ptr<Made>(made), named);
}

/// Calls the action with a factory's arguments, which are given as pointers.
template <class... Args, class F, size_t... Place>
decltype(auto) WithGiven(void* const* given, F&& action, std::index_sequence<Place...>) {
    return action(static_cast<Args&&>(*static_cast<std::remove_reference_t<Args>*>(given[Place]))...);
}

template <class T, class... Args>
void InjectGiven(Object& component, Container& container, void* const* given) {
    static_assert(
        requires { &T::Inject; }, "the component needs a public Inject that takes the factory's arguments");
    WithGiven<Args...>(
        given,
        [&](Args&&... args) {
            CallInjectGiven(dynamic_cast<T&>(component), &T::Inject, {container, KeyOf<T>()},
                            static_cast<Args&&>(args)...);
        },
        std::index_sequence_for<Args...>());
}

}  // namespace described
}  // namespace engine
