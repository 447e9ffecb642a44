#pragma once
#include "base/Ptr.h"

namespace base {

/// A weak pointer to an Object or to one of its interfaces. It is null once the object's life has ended, and
/// dereferencing a null one throws MissingObject.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T& thing) : Ref(&thing) {}
    Ref(T* thing) : _thing(thing) {
        if (thing) _life = LifeOf(thing);
    }
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(const Ptr<U>& shared) : Ref(static_cast<T*>(shared.Get())) {}
    template <class U>
        requires(std::is_convertible_v<U*, T*> && !std::is_same_v<T, U>)
    Ref(const Ref<U>& other) : _thing(other._thing), _life(other._life) {}

    explicit operator bool() const { return _life.Lasts(); }
    T* Get() const { return _life.Lasts() ? _thing : nullptr; }
    T& operator*() const {
        if (!_life.Lasts()) ThrowMissingObject(__PRETTY_FUNCTION__);
        return *_thing;
    }
    T* operator->() const { return &**this; }

    /// A dynamic cast. Returns null if the object isn't a U.
    template <class U>
    Ref<U> As() const {
        return Ref<U>(dynamic_cast<U*>(Get()));
    }

    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

private:
    template <class U>
    friend class Ref;

    T* _thing = nullptr;
    Life _life;
};

}  // namespace base
