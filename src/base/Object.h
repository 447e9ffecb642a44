#pragma once
#include "base/GameError.h"
#include "base/Life.h"
#include <memory>
#include <type_traits>

namespace base {

/// The base of everything that may be called back later. An object's life ends when its owner lets go, before any
/// destructor runs. From then on every Ref to it is null, and its listeners, guarded callbacks and routines no longer
/// run.
class Object {
public:
    Object() : _life(Life::Begin()) {}
    Object(const Object&) : Object() {}  // a copy gets a Life of its own
    Object& operator=(const Object&) { return *this; }
    virtual ~Object() { _life.End(); }

    /// Called by Make once the object is complete and can hand out a Ptr to itself.
    virtual void Created() {}

    const Life& ObjectLife() const { return _life; }
    void EndLife() { _life.End(); }

    /// Keeps a shared object in memory while the result is held. The result is null for an object that a scene or
    /// container owns, and inside the constructor.
    std::shared_ptr<void> KeepAlive() const { return _self.lock(); }

private:
    friend std::shared_ptr<Object> Share(Object* made);

    Life _life;
    std::weak_ptr<void> _self;
};

/// The non-template part of Make: takes shared ownership of a new object, then calls its Created.
std::shared_ptr<Object> Share(Object* made);

/// Ends the object's life now and frees its memory at the next FreeEnded. Any thread.
void FreeLater(Object* object) noexcept;

/// Frees the objects that have ended since the last call, and those that end in turn. The engine calls it at the end of
/// each frame, so that no object is freed while its own code runs.
void FreeEnded();

/// Casts any class or interface to its Object; null when it doesn't derive from Object.
template <class T>
const Object* ObjectOf(const T* thing) {
    if constexpr (std::is_base_of_v<Object, T>)
        return thing;
    else if constexpr (std::is_polymorphic_v<T>)
        return dynamic_cast<const Object*>(thing);
    else
        return nullptr;
}

/// The Life of the Object behind any class or interface. Throws when it doesn't derive from Object.
template <class T>
const Life& LifeOf(const T* thing) {
    const Object* object = ObjectOf(thing);
    if (!object) throw GameError("only an Object can be watched: " + ReadableName(typeid(T).name()));
    return object->ObjectLife();
}

}  // namespace base
