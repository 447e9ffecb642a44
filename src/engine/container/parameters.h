#pragma once
#include "base/Ptr.h"
#include "engine/container/TypeKey.h"
#include <algorithm>
#include <vector>

namespace engine {

class Container;

/// The container that resolves something, and the class that needs it.
struct Asker {
    Container& container;
    TypeKey into = nullptr;  // the class being made; null for a plain Resolve
};

namespace described {

void* Need(const Asker& asker, TypeKey type, std::string_view id = {});
std::shared_ptr<void> NeedShared(const Asker& asker, TypeKey type);
std::vector<std::shared_ptr<void>> NeedAll(const Asker& asker, TypeKey type);

class Later {
public:
    explicit Later(const Asker& asker);

protected:
    void* Get(TypeKey type) const;

private:
    Asker _asker;
    Life _container;
};

template <size_t Size>
struct IdText {
    consteval IdText(const char (&literal)[Size]) { std::copy_n(literal, Size, text); }
    char text[Size];
};

}  // namespace described

/// A parameter that gets every binding of T: first those of its own container, then those of the parents.
template <class T>
class All {
public:
    explicit All(const Asker& asker) : _things(described::NeedAll(asker, KeyOf<T>())) {}

    class Iterator {
    public:
        explicit Iterator(const std::shared_ptr<void>* at) : _at(at) {}
        T& operator*() const { return *static_cast<T*>(_at->get()); }
        Iterator& operator++() {
            ++_at;
            return *this;
        }
        bool operator==(const Iterator&) const = default;

    private:
        const std::shared_ptr<void>* _at;
    };
    Iterator begin() const { return Iterator(_things.data()); }
    Iterator end() const { return Iterator(_things.data() + _things.size()); }

    size_t Count() const { return _things.size(); }
    T& operator[](size_t place) const { return *static_cast<T*>(_things.at(place).get()); }

private:
    std::vector<std::shared_ptr<void>> _things;
};

/// A parameter that gets the binding with an id: WithId<IEventlog, "extended">.
template <class T, described::IdText Id>
class WithId {
public:
    explicit WithId(const Asker& asker) : _thing(static_cast<T*>(described::Need(asker, KeyOf<T>(), Id.text))) {}

    T& operator*() const { return *_thing; }
    T* operator->() const { return _thing; }
    operator T&() const { return *_thing; }

private:
    T* _thing;
};

/// A parameter that is resolved at each use, and made at the first one. It is for services that need each other.
template <class T>
class Lazy : described::Later {
public:
    using Later::Later;

    T& operator*() const { return *static_cast<T*>(Get(KeyOf<T>())); }
    T* operator->() const { return &**this; }
};

namespace described {

/// True for the parameter types that are passed by value, such as Ptr and Lazy. All others are passed by reference.
template <class P>
inline constexpr bool IsFilledByValue = false;
template <class T>
inline constexpr bool IsFilledByValue<Ptr<T>> = true;
template <class T>
inline constexpr bool IsFilledByValue<All<T>> = true;
template <class T, IdText Id>
inline constexpr bool IsFilledByValue<WithId<T, Id>> = true;
template <class T>
inline constexpr bool IsFilledByValue<Lazy<T>> = true;

template <class P>
struct ByValue {
    static P Fill(const Asker& asker) { return P(asker); }
};
template <class T>
struct ByValue<Ptr<T>> {
    static Ptr<T> Fill(const Asker& asker) {
        std::shared_ptr<void> shared = NeedShared(asker, KeyOf<T>());
        return Ptr<T>(std::static_pointer_cast<T>(std::move(shared)));
    }
};

/// A placeholder argument that converts to any parameter type by resolving it from the container.
struct Filled {
    const Asker& asker;

    template <class U>
        requires(!IsFilledByValue<std::remove_const_t<U>>)
    operator U&() const {
        static_assert(!std::is_pointer_v<U>, "a service is taken as IThing&, or as Ptr<IThing> when it may be empty");
        return *static_cast<U*>(Need(asker, KeyOf<std::remove_const_t<U>>()));
    }
    template <class U>
        requires IsFilledByValue<U>
    operator U() const {
        return ByValue<U>::Fill(asker);
    }
};

/// Like Filled, for a constructor with one parameter. It doesn't convert to the class itself, so that the copy
/// constructor isn't chosen.
template <class T>
struct OnlyFilled {
    const Asker& asker;

    template <class U>
        requires(!IsFilledByValue<std::remove_const_t<U>> && !std::is_same_v<std::remove_const_t<U>, T>)
    operator U&() const {
        return Filled{asker};
    }
    template <class U>
        requires IsFilledByValue<U>
    operator U() const {
        return Filled{asker};
    }
};

}  // namespace described
}  // namespace engine
