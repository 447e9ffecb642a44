#pragma once
#include "base/GameError.h"
#include "base/Life.h"
#include <memory>
#include <type_traits>

namespace base {

/// Base of everything that may be called later. Its life ends when its owner lets go, before any destructor runs:
/// from then on every Ref to it reads none, and its listeners, guarded callbacks and routines are silent.
class Object {
public:
    Object() : _life(Life::Begin()) {}
    Object(const Object&) : Object() {}  // a copy lives its own life
    Object& operator=(const Object&) { return *this; }
    virtual ~Object() { _life.End(); }

    /// Called by Make once the object is complete and can hand out a Ptr to itself.
    virtual void Created() {}

    const Life& ObjectLife() const { return _life; }
    void EndLife() { _life.End(); }

    /// Keeps a shared object in memory; none for one that a scene or container owns, and none inside its constructor.
    std::shared_ptr<void> KeepAlive() const { return _self.lock(); }

private:
    friend std::shared_ptr<Object> Share(Object* made);

    Life _life;
    std::weak_ptr<void> _self;
};

/// Shares an object that was just made, and then calls its Created: the plain core of Make.
std::shared_ptr<Object> Share(Object* made);

/// Ends the object's life now and frees its memory at the next FreeEnded. Any thread.
void FreeLater(Object* object) noexcept;

/// Frees what has ended since the last call, and what that frees. The engine calls it at the end of each frame, so that
/// no object is freed while its own code runs.
void FreeEnded();

/// The Object behind any class or interface; none for a plain one.
template <class T>
const Object* ObjectOf(const T* thing) {
    if constexpr (std::is_base_of_v<Object, T>)
        return thing;
    else if constexpr (std::is_polymorphic_v<T>)
        return dynamic_cast<const Object*>(thing);
    else
        return nullptr;
}

/// The life behind any class or interface. A thing without one can't be watched, which is an error.
template <class T>
const Life& LifeOf(const T* thing) {
    const Object* object = ObjectOf(thing);
    if (!object) throw GameError("only an Object can be watched: " + ReadableName(typeid(T).name()));
    return object->ObjectLife();
}

}  // namespace base
