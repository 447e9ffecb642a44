#pragma once
#include "base/Object.h"
#include <functional>

namespace base {

/// A checked shared pointer: dereferencing a null one throws MissingObject.
template <class T>
class Ptr {
public:
    Ptr() = default;
    Ptr(std::nullptr_t) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ptr(Ptr<U> other) : _shared(std::move(other).Shared()) {}
    explicit Ptr(std::shared_ptr<T> shared) : _shared(std::move(shared)) {}

    T& operator*() const {
        if (!_shared) ThrowMissingObject(__PRETTY_FUNCTION__);
        return *_shared;
    }
    T* operator->() const { return &**this; }
    explicit operator bool() const { return _shared != nullptr; }
    T* Get() const { return _shared.get(); }

    /// A dynamic cast. Returns null if the object isn't a U.
    template <class U>
    Ptr<U> As() const {
        return Ptr<U>(std::dynamic_pointer_cast<U>(_shared));
    }

    const std::shared_ptr<T>& Shared() const& { return _shared; }
    std::shared_ptr<T> Shared() && { return std::move(_shared); }

    template <class U>
    friend bool operator==(const Ptr& a, const Ptr<U>& b) {
        return a.Get() == b.Get();
    }
    friend bool operator==(const Ptr& a, std::nullptr_t) { return !a; }

private:
    std::shared_ptr<T> _shared;
};

struct Kind;
template <class T>
const Kind& KindOf();

/// The deleter of a shared record that has FIELDS_OF. It lets a Ptr to a base find the whole record and its fields.
struct DerivedRecord {
    void* address;
    const Kind& (*kind)();
    void (*destroy)(void* address);

    void operator()(const void*) const { destroy(address); }
};

/// Makes a shared object and then calls its Created. When the last Ptr to an Object goes, its life ends at once and its
/// memory follows at the end of the frame.
template <class T, class... Args>
Ptr<T> Make(Args&&... args) {
    if constexpr (std::is_base_of_v<Object, T>) {
        T* made = new T(std::forward<Args>(args)...);
        return Ptr<T>(std::shared_ptr<T>(Share(made), made));
    } else if constexpr (requires { requires T::InheritsFields_::value; }) {
        using Record = std::remove_const_t<T>;
        Record* made = new Record(std::forward<Args>(args)...);
        const auto destroy = [](void* address) { delete static_cast<Record*>(address); };
        return Ptr<T>(std::shared_ptr<T>(made, DerivedRecord{made, &KindOf<Record>, destroy}));
    } else {
        return Ptr<T>(std::make_shared<T>(std::forward<Args>(args)...));
    }
}

/// Like shared_from_this: a Ptr to an object that Make has made, also through one of its interfaces.
template <class T>
Ptr<T> PtrTo(T* thing) {
    const Object* object = ObjectOf(thing);
    std::shared_ptr<void> keep = object ? object->KeepAlive() : nullptr;
    if (!keep) throw GameError("not a shared object: " + ReadableName(typeid(*thing).name()));
    return Ptr<T>(std::shared_ptr<T>(std::move(keep), thing));
}

}  // namespace base

template <class T>
struct std::hash<base::Ptr<T>> {
    size_t operator()(const base::Ptr<T>& p) const { return std::hash<T*>()(p.Get()); }
};
