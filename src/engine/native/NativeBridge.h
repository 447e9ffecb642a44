#pragma once
#include "base/Value.h"
#include <functional>

namespace engine {

/// The platform has no such class or method, or does not take such arguments.
class NativeError final : public GameError {
public:
    using GameError::GameError;
};

/// What stands behind one method: a row of a platform class.
using NativeMethod = std::function<Value(const Value::List& args)>;
using NativeMethods = OrderedMap<std::string, NativeMethod>;

/// One object of the platform.
struct NativeThing {
    std::string className;
    NativeMethods methods;
};

/// One class of the platform, as far as the game uses it.
struct NativeRows {
    OrderedMap<std::string, Value> fields;                       // static ones
    NativeMethods methods;                                       // static ones
    std::function<NativeMethods(const Value::List& args)> make;  // null: it has no constructor
};

namespace native {

/// What the platform gave as the type that the caller wants: int, bool, std::string or NativeObject. None is an empty
/// text or no object, and no number.
template <class R>
R Result(const Value& value, std::string_view where);
template <>
int Result(const Value& value, std::string_view where);
template <>
bool Result(const Value& value, std::string_view where);
template <>
std::string Result(const Value& value, std::string_view where);

}  // namespace native

/// A hold on an object of the platform, or on none.
class NativeObject {
public:
    NativeObject() = default;
    explicit NativeObject(Ptr<NativeThing> thing) : _thing(std::move(thing)) {}

    explicit operator bool() const { return bool(_thing); }
    operator Value() const { return Value(_thing); }

    /// Arguments and results are int, bool, text, NativeObject or none.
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

/// A class of the platform by its full name; an unknown one is a NativeError.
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

/// The way to the platform's own classes and back.
class NativeBridge {
public:
    /// What the player of the platform runs in.
    static NativeObject Activity();

    /// An answer of the platform: early in the next frame the object at this path gets the action with the text. A
    /// missing object is a warning. Any thread.
    static void Deliver(std::string path, std::string action, std::string text);

    /// Puts a class into its place, also over one that is there.
    static void SetClass(std::string name, NativeRows rows);
    /// As on a device that lacks it.
    static void RemoveClass(std::string_view name);
};

}  // namespace engine
