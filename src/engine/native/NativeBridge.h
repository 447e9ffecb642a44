#pragma once
#include "base/Value.h"
#include <functional>

namespace engine {

/// Thrown when the platform has no such class or method, or when the arguments don't fit.
class NativeError final : public GameError {
public:
    using GameError::GameError;
};

/// The implementation of one method of a platform class.
using NativeMethod = std::function<Value(const Value::List& args)>;
using NativeMethods = OrderedMap<std::string, NativeMethod>;

/// An object of the platform.
struct NativeThing {
    std::string className;
    NativeMethods methods;
};

/// The members of a platform class that the game uses.
struct NativeRows {
    OrderedMap<std::string, Value> fields;                       // static ones
    NativeMethods methods;                                       // static ones
    std::function<NativeMethods(const Value::List& args)> make;  // the constructor; empty if the class has none
};

namespace native {

/// Converts a result of the platform to the type that the caller wants: int, bool, std::string or NativeObject. A null
/// result becomes an empty text or a null object. It can't be converted to a number.
template <class R>
R Result(const Value& value, std::string_view where);
template <>
int Result(const Value& value, std::string_view where);
template <>
bool Result(const Value& value, std::string_view where);
template <>
std::string Result(const Value& value, std::string_view where);

}  // namespace native

/// A reference to an object of the platform, or null.
class NativeObject {
public:
    NativeObject() = default;
    explicit NativeObject(Ptr<NativeThing> thing) : _thing(std::move(thing)) {}

    explicit operator bool() const { return bool(_thing); }
    operator Value() const { return Value(_thing); }

    /// Arguments and results are int, bool, text, NativeObject or null.
    template <class R = void, class... Args>
    R Call(std::string_view method, const Args&... args) const {
        const Value result = CallWith(method, Value::List{Value(args)...});
        if constexpr (!std::is_void_v<R>) return native::Result<R>(result, method);
    }
    Value CallWith(std::string_view method, const Value::List& args) const;

private:
    Ptr<NativeThing> _thing;
};

namespace native {
template <>
NativeObject Result(const Value& value, std::string_view where);
}

/// A class of the platform, by its full name. Throws a NativeError for an unknown one.
class NativeClass {
public:
    explicit NativeClass(std::string_view name);

    template <class... Args>
    NativeObject New(const Args&... args) const {
        return NewWith(Value::List{Value(args)...});
    }
    template <class R = void, class... Args>
    R CallStatic(std::string_view method, const Args&... args) const {
        const Value result = CallStaticWith(method, Value::List{Value(args)...});
        if constexpr (!std::is_void_v<R>) return native::Result<R>(result, method);
    }
    template <class R>
    R GetStatic(std::string_view field) const {
        return native::Result<R>(StaticField(field), field);
    }

    NativeObject NewWith(const Value::List& args) const;
    Value CallStaticWith(std::string_view method, const Value::List& args) const;
    Value StaticField(std::string_view field) const;

private:
    std::string _name;
    std::shared_ptr<const NativeRows> _rows;
};

/// Gives access to the platform's own classes, and delivers its answers to the game.
class NativeBridge {
public:
    /// The platform's activity in which the game runs.
    static NativeObject Activity();

    /// Delivers an answer of the platform: early in the next frame, the object at this path gets the action with the
    /// text. A missing object is a warning. Any thread.
    static void Deliver(std::string path, std::string action, std::string text);

    /// Adds a class, or replaces the existing one.
    static void SetClass(std::string name, NativeRows rows);
    /// Removes a class, as on a device that lacks it.
    static void RemoveClass(std::string_view name);
};

}  // namespace engine
