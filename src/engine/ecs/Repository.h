#pragma once
#include "base/Event.h"
#include "engine/container/TypeKey.h"
#include <algorithm>
#include <array>
#include <span>

/// Components that stand alone, and systems that react to them: how the gestures of the player reach the camera.
namespace engine::ecs {

/// What holds one component. Whoever keeps it longer sees that the component has gone.
class Entity final : public base::Object {
public:
    Entity(TypeKey kind, std::shared_ptr<void> component) : _kind(kind), _component(std::move(component)) {}

    template <class T>
    bool Has() const {
        return _isThere && _kind == KeyOf<T>();
    }
    /// Null when it holds another kind, or none any more.
    template <class T>
    T* Get() const {
        return Has<T>() ? static_cast<T*>(_component.get()) : nullptr;
    }
    TypeKey Kind() const { return _kind; }

private:
    friend class AnyRepository;

    TypeKey _kind;
    std::shared_ptr<void> _component;  // to the end of the frame: who removes it may still be reading it
    bool _isThere = true;
};

/// The plain core of every repository: one place for each kind.
class AnyRepository {
public:
    AnyRepository(const AnyRepository&) = delete;
    AnyRepository& operator=(const AnyRepository&) = delete;

    void DestroyAll();

    /// A component was set or replaced.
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

/// Holds each kind of component at most once, on an entity of its own.
template <class... Kinds>
class Repository final : public AnyRepository {
public:
    Repository() : AnyRepository(_entities) {}

    template <class T>
    bool Has() const {
        return Find(PlaceOf<T>()) != nullptr;
    }
    /// One that is not there is an error.
    template <class T>
    T& Get() const {
        return *static_cast<T*>(Need(PlaceOf<T>(), typeid(T)));
    }
    /// One that is there already is an error.
    template <class T>
    T& Set(T component) {
        if (Has<T>()) FailTwice(typeid(T));
        Add(PlaceOf<T>(), KeyOf<T>(), std::make_shared<T>(std::move(component)));
        return Get<T>();
    }
    /// Overwrites the one that is there, which counts as added anew; else sets it.
    template <class T>
    T& Replace(T component) {
        if (!Has<T>()) return Set<T>(std::move(component));
        T& there = Get<T>();
        there = std::move(component);
        added.Raise(_entities[PlaceOf<T>()]);
        return there;
    }
    /// Destroys its entity; harmless when there is none.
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
