#pragma once
#include "base/Ptr.h"
#include "base/Ref.h"

namespace Diza {

/// A pointer for objects of any ownership: it keeps a shared object alive, and acts as a Ref to one that a scene or a
/// container owns.
template <class T>
class Held {
public:
    Held() = default;
    Held(std::nullptr_t) {}
    Held(T* thing) : _thing(thing), _keep(thing ? ObjectOf(thing)->KeepAlive() : nullptr) {}
    template <class U>
    Held(const Ptr<U>& shared) : Held(static_cast<T*>(shared.Get())) {}
    template <class U>
    Held(const Ref<U>& watched) : Held(static_cast<T*>(watched.Get())) {}

    explicit operator bool() const { return static_cast<bool>(_thing); }
    T* Get() const { return _thing.Get(); }
    T& operator*() const { return *_thing; }
    T* operator->() const { return &*_thing; }

    /// A dynamic cast. Returns an empty Held when the object is not a U.
    template <class U>
    Ref<U> As() const {
        return _thing.template As<U>();
    }

private:
    Ref<T> _thing;
    std::shared_ptr<void> _keep;
};

}  // namespace Diza
