#pragma once
#include "base/Event.h"
#include "engine/container/TypeKey.h"
#include <algorithm>
#include <array>
#include <span>

/// Components without scene objects, and systems that react to them. Gestures reach the camera through them.
namespace engine::ecs {

/// Holds one component. Whoever keeps the entity longer can see that the component was removed.
class Entity final : public base::Object {
public:
    Entity(TypeKey kind, std::shared_ptr<void> component) : _kind(kind), _component(std::move(component)) {}

    template <class T>
    bool Has() const {
        return _isThere && _kind == KeyOf<T>();
    }
    /// Returns null if the entity holds another type of component or none.
    template <class T>
    T* Get() const {
        return Has<T>() ? static_cast<T*>(_component.get()) : nullptr;
    }
    TypeKey Kind() const { return _kind; }

private:
    friend class AnyRepository;

    TypeKey _kind;
    std::shared_ptr<void> _component;  // kept until the end of the frame, since whoever removes it may still read it
    bool _isThere = true;
};

/// The non-template part of Repository.
class AnyRepository {
public:
    AnyRepository(const AnyRepository&) = delete;
    AnyRepository& operator=(const AnyRepository&) = delete;

    void DestroyAll();

    /// Raised when a component was set or replaced.
    Event<const Ptr<Entity>&> added;

protected:
    explicit AnyRepository(std::span<Ptr<Entity>> places) : _places(places) {}
    ~AnyRepository() = default;

    void* Find(size_t place) const { return _places[place] ? _places[place]->_component.get() : nullptr; }
    void* Need(size_t place, const std::type_info& kind) const;
    void Add(size_t place, TypeKey kind, std::shared_ptr<void> component);
    void Remove(size_t place);
    [[noreturn]] static void FailTwice(const std::type_info& kind);

    std::span<Ptr<Entity>> _places;
};

/// Holds at most one component of each type, each on its own entity.
template <class... Kinds>
class Repository final : public AnyRepository {
public:
    Repository() : AnyRepository(_entities) {}

    template <class T>
    bool Has() const {
        return Find(PlaceOf<T>()) != nullptr;
    }
    /// Throws if there is no such component.
    template <class T>
    T& Get() const {
        return *static_cast<T*>(Need(PlaceOf<T>(), typeid(T)));
    }
    /// Adds a component. Throws if there is one of this type already.
    template <class T>
    T& Set(T component) {
        if (Has<T>()) FailTwice(typeid(T));
        Add(PlaceOf<T>(), KeyOf<T>(), std::make_shared<T>(std::move(component)));
        return Get<T>();
    }
    /// Sets the component, or replaces the existing one, which counts as adding it again.
    template <class T>
    T& Replace(T component) {
        if (!Has<T>()) return Set<T>(std::move(component));
        T& there = Get<T>();
        there = std::move(component);
        added.Raise(_entities[PlaceOf<T>()]);
        return there;
    }
    /// Removes the component and destroys its entity. Does nothing if there is none.
    template <class T>
    void Remove() {
        AnyRepository::Remove(PlaceOf<T>());
    }

private:
    template <class T>
    static constexpr size_t PlaceOf() {
        constexpr bool same[] = {std::is_same_v<T, Kinds>...};
        constexpr size_t place = std::find(std::begin(same), std::end(same), true) - std::begin(same);
        static_assert(place < sizeof...(Kinds), "the repository does not know this kind of component");
        return place;
    }

    std::array<Ptr<Entity>, sizeof...(Kinds)> _entities;
};

}  // namespace engine::ecs
