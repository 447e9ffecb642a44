#pragma once
#include "base/GameError.h"
#include <cstddef>
#include <functional>
#include <type_traits>

namespace base {

/// A non-owning pointer between the objects of one battle, which are all freed together. Dereferencing a null one
/// throws; unlike Ref, it doesn't notice when its object ends.
template <class T>
class Link {
public:
    constexpr Link() = default;
    constexpr Link(std::nullptr_t) {}
    constexpr Link(T& thing) : _thing(&thing) {}
    constexpr Link(T* thing) : _thing(thing) {}
    template <class U>
        requires(std::is_convertible_v<U*, T*> && !std::is_same_v<T, U>)
    constexpr Link(Link<U> other) : _thing(other.Get()) {}

    explicit operator bool() const { return _thing != nullptr; }
    T* Get() const { return _thing; }
    T& operator*() const {
        if (!_thing) ThrowMissingObject(__PRETTY_FUNCTION__);
        return *_thing;
    }
    T* operator->() const { return &**this; }

    /// A dynamic cast. Returns null if the object isn't a U.
    template <class U>
    Link<U> As() const {
        return Link<U>(dynamic_cast<U*>(_thing));
    }

    friend bool operator==(Link a, Link b) { return a._thing == b._thing; }
    friend bool operator==(Link a, const T* b) { return a._thing == b; }
    friend bool operator==(Link a, std::nullptr_t) { return a._thing == nullptr; }

private:
    T* _thing = nullptr;
};

}  // namespace base

template <class T>
struct std::hash<base::Link<T>> {
    size_t operator()(base::Link<T> link) const { return std::hash<T*>()(link.Get()); }
};
