#pragma once
#include "base/DateTime.h"
#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "base/enums.h"
#include <optional>
#include <typeinfo>
#include <variant>

namespace base {

template <class T>
concept HasFields = requires { T::template OwnFields_<T>(); };

/// A value of any type, for payloads, event data and the parameters of actions. Two values are equal if they have the
/// same type and content; objects and records are compared by identity. Copying is cheap.
class Value {
public:
    using List = std::vector<Value>;
    using Map = OrderedMap<std::string, Value>;

    /// A value of a named enumeration; texts show the name, JSON the number.
    struct Enum {
        const EnumTable* table;
        int64_t value;
        std::string_view Name() const { return table->NameOf(value); }
        friend bool operator==(const Enum&, const Enum&) = default;
    };

    /// A record or object inside a Value. The Value either shares its ownership or is a weak reference to it.
    struct Thing {
        void* address = nullptr;
        const std::type_info* type = nullptr;
        const Object* object = nullptr;
        Life life;
        std::shared_ptr<void> keep;
        const Kind& (*kind)() = nullptr;  // set for a record with FIELDS, which can be written as JSON

        bool IsThere() const { return address && (life.IsNone() || keep || life.Lasts()); }
        friend bool operator==(const Thing& a, const Thing& b) { return a.address == b.address; }
    };

    Value() = default;
    // Defined in Value.cpp. If these were inline, every file that copies a Value would compile them again.
    Value(const Value& other);
    Value(Value&& other) noexcept;
    Value& operator=(const Value& other);
    Value& operator=(Value&& other) noexcept;
    ~Value();

    Value(std::nullptr_t) {}
    Value(bool value) : _value(value) {}
    template <class T>
        requires(std::is_integral_v<T> && !std::is_same_v<T, bool> && !std::is_same_v<T, char>)
    Value(T value) {
        if constexpr (sizeof(T) < 4 || std::is_same_v<T, int>)
            _value = static_cast<int>(value);
        else
            _value = static_cast<int64_t>(value);
    }
    Value(char value) : _value(std::string(1, value)) {}
    Value(float value) : _value(value) {}
    Value(double value) : _value(value) {}
    Value(std::string value) : _value(std::move(value)) {}
    Value(std::string_view value) : _value(std::string(value)) {}
    Value(const char* value) : _value(std::string(value)) {}
    Value(DateTime value) : _value(value) {}
    Value(TimeSpan value) : _value(value) {}
    Value(List value) : _value(std::make_shared<const List>(std::move(value))) {}
    Value(Map value) : _value(std::make_shared<const Map>(std::move(value))) {}
    template <NamedEnum E>
    Value(E value) : _value(Enum{&NamesOf<E>(), static_cast<int64_t>(value)}) {}
    template <class T>
        requires(!std::is_same_v<T, Value> && std::is_constructible_v<Value, const T&>)
    Value(const std::vector<T>& list) : Value(List(list.begin(), list.end())) {}
    template <class T>
        requires(!std::is_same_v<T, Value> && std::is_constructible_v<Value, const T&>)
    Value(const OrderedMap<std::string, T>& map) {
        Map values;
        for (const auto& [key, value] : map) values.Set(key, Value(value));
        *this = std::move(values);
    }
    template <class T>
    Value(const std::optional<T>& value) : Value(value ? Value(*value) : Value()) {}
    template <class T>
    Value(const Ptr<T>& shared) {
        if (!shared) return;
        using Plain = std::remove_const_t<T>;
        const auto keep = std::const_pointer_cast<Plain>(shared.Shared());
        Thing thing{keep.get(), &typeid(T), ObjectOf(shared.Get()), Life(), keep};
        if constexpr (HasFields<Plain> && !std::is_base_of_v<Object, T>) thing.kind = &KindOf<Plain>;
        _value = std::move(thing);
    }
    template <class T>
    Value(const Ref<T>& reference) {
        if (T* thing = reference.Get()) _value = Thing{thing, &typeid(T), ObjectOf(thing), LifeOf(thing), nullptr};
    }
    template <class T>
        requires std::is_base_of_v<Object, T>
    Value(T* object) : Value(Ref<T>(object)) {}

    bool IsNone() const { return std::holds_alternative<std::monostate>(_value); }

    /// Returns the value if it has exactly this type, else null. List and Map are supported too.
    template <class T>
    const T* Find() const {
        if constexpr (std::is_same_v<T, List> || std::is_same_v<T, Map>) {
            const auto* shared = std::get_if<std::shared_ptr<const T>>(&_value);
            return shared ? shared->get() : nullptr;
        } else {
            return std::get_if<T>(&_value);
        }
    }
    template <class T>
    bool Is() const {
        return Find<T>() != nullptr;
    }
    /// Returns the value as a T. Throws if it has another type.
    template <class T>
    const T& As() const {
        if (const T* value = Find<T>()) return *value;
        ThrowWrongType(typeid(T));
    }
    /// Returns the object or record if it is of this class and still exists, else null.
    template <class T>
    T* FindObject() const {
        const Thing* thing = Find<Thing>();
        if (!thing || !thing->IsThere()) return nullptr;
        if (*thing->type == typeid(T)) return static_cast<T*>(thing->address);
        if constexpr (std::is_polymorphic_v<T>)
            return dynamic_cast<T*>(const_cast<Object*>(thing->object));
        else
            return nullptr;
    }
    /// Returns the shared record or object. Returns null if it is of another class or isn't shared.
    template <class T>
    Ptr<T> FindShared() const {
        const Thing* thing = Find<Thing>();
        T* found = thing && thing->keep ? FindObject<T>() : nullptr;
        return found ? Ptr<T>(std::shared_ptr<T>(thing->keep, found)) : Ptr<T>();
    }

    /// Returns any number as a double, and nothing for other types.
    std::optional<double> Number() const;

    friend bool operator==(const Value& a, const Value& b);

private:
    [[noreturn]] void ThrowWrongType(const std::type_info& wanted) const;

    std::variant<std::monostate, bool, int, int64_t, float, double, std::string, DateTime, TimeSpan, Enum, Thing,
                 std::shared_ptr<const List>, std::shared_ptr<const Map>>
        _value;
};

}  // namespace base
