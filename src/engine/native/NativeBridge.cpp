/*
 * Plays the platform's classes in process: each player has a table of them by name, with functions
 * for constructors and methods and values for static fields. NativeClass looks up its rows once,
 * New makes an object with its own methods, and static and object calls go through one helper that
 * reports a missing method or a failed one as a NativeError. Results are then checked against the
 * type that the caller wants. In the other direction, Deliver queues an answer with the player,
 * and the queued task sends it to the object found by its path.
 */
#include "engine/native/NativeBridge.h"
#include "engine/Log.h"
#include "engine/Player.h"
#include "engine/native/NativeStandIns.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

/// The platform classes of one player.
struct Platform {
    OrderedMap<std::string, std::shared_ptr<const NativeRows>> classes;
    NativeObject activity;

    Platform() {
        for (auto& [name, rows] : NativeStandIns::Classes())
            classes.Set(name, std::make_shared<const NativeRows>(std::move(rows)));
        activity = NativeObject(Make<NativeThing>(NativeThing{"Activity", NativeStandIns::Activity()}));
    }
    static Platform& Current() { return Player::Current().Part<Platform>(); }
};

/// Calls an implementation. Its exceptions become a NativeError, since wrong arguments are the caller's fault.
template <class Row>
auto Run(const Row& row, const std::string& name, const Value::List& args) {
    try {
        return row(args);
    } catch (const NativeError&) {
        // Passes unchanged, so that an error from a nested call keeps its own name and gets no
        // second prefix.
        throw;
    } catch (const std::exception& error) {
        throw NativeError(name + ": " + error.what());
    }
}

Value CallRow(const NativeMethods& methods, const std::string& owner, std::string_view method,
              const Value::List& args) {
    const NativeMethod* row = methods.Find(method);
    const std::string name = owner + "." + std::string(method);
    if (!row) throw NativeError("the platform has no method " + name);
    return Run(*row, name, args);
}

template <class T>
T Wanted(const Value& value, std::string_view where, const char* what) {
    if (const T* found = value.Find<T>()) return *found;
    throw NativeError(std::string(where) + " gives no " + what);
}

}  // namespace

template <>
int native::Result(const Value& value, std::string_view where) {
    return Wanted<int>(value, where, "number");
}
template <>
bool native::Result(const Value& value, std::string_view where) {
    return Wanted<bool>(value, where, "yes or no");
}
template <>
std::string native::Result(const Value& value, std::string_view where) {
    // Null is turned into an empty text before Wanted sees it, since Wanted throws when it finds
    // no text.
    return value.IsNone() ? std::string() : Wanted<std::string>(value, where, "text");
}
template <>
NativeObject native::Result(const Value& value, std::string_view where) {
    auto thing = value.FindShared<NativeThing>();
    // Null passes as a null object; a value of another type throws.
    if (!thing && !value.IsNone()) throw NativeError(std::string(where) + " gives no object");
    return NativeObject(std::move(thing));
}

// The object must not be null, so test a doubtful one with operator bool first.
Value NativeObject::CallWith(std::string_view method, const Value::List& args) const {
    return CallRow(_thing->methods, _thing->className, method, args);
}

NativeClass::NativeClass(std::string_view name) : _name(name) {
    const auto* rows = Platform::Current().classes.Find(name);
    if (!rows) throw NativeError("the platform has no class " + _name);
    // Shares ownership of the rows, so this class keeps working with them after SetClass or
    // RemoveClass changes the table.
    _rows = *rows;
}

NativeObject NativeClass::NewWith(const Value::List& args) const {
    if (!_rows->make) throw NativeError("the platform can't make a " + _name);
    // The constructor gets the arguments and returns the methods, so they belong to this one
    // object and not to the class.
    return NativeObject(Make<NativeThing>(NativeThing{_name, Run(_rows->make, _name, args)}));
}

Value NativeClass::CallStaticWith(std::string_view method, const Value::List& args) const {
    return CallRow(_rows->methods, _name, method, args);
}

Value NativeClass::StaticField(std::string_view field) const {
    const Value* value = _rows->fields.Find(field);
    if (!value) throw NativeError("the platform has no field " + _name + "." + std::string(field));
    return *value;
}

NativeObject NativeBridge::Activity() { return Platform::Current().activity; }

void NativeBridge::Deliver(std::string path, std::string action, std::string text) {
    if (!Player::Exists())  // the platform may still send answers while the game ends
        return;
    // The texts move into the task because it can run after this call has returned. The path is
    // looked up then, not now, so an object created in between is found.
    Player::Current().Post([path = std::move(path), action = std::move(action), text = std::move(text)] {
        SceneObject* object = SceneObject::Find(path);
        if (!object)
            Warn(nullptr, "The platform's answer {0} found no object at \"{1}\"", action, path);
        else if (object->Send(action, text) == 0)
            Warn(object, "The platform's answer {0} has no receiver here", action);
    });
}

void NativeBridge::SetClass(std::string name, NativeRows rows) {
    Platform::Current().classes.Set(name, std::make_shared<const NativeRows>(std::move(rows)));
}

void NativeBridge::RemoveClass(std::string_view name) { Platform::Current().classes.Remove(name); }

}  // namespace engine
