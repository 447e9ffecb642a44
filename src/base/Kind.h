#pragma once
#include "base/Color.h"
#include "base/Curve.h"
#include "base/Value.h"
#include "base/vectors.h"

namespace base {

struct Field;

/// The shape of a described value. Numbers of every size are Int or Float; Kind has the size.
enum class Form : uint8_t {
    Bool,
    Int,
    Float,
    Text,
    Enum,
    Vec2,
    Vec3,
    Quat,
    Color,
    Curve,
    Gradient,
    DateTime,
    TimeSpan,
    Any,        // Value
    Record,     // a struct with FIELDS
    List,       // std::vector
    Map,        // OrderedMap
    Optional,   // std::optional
    Shared,     // Ptr to a record
    Reference,  // Ref to an object
};

/// The run-time description of a field's type. Readers, writers, settings and templates work on this table alone, so
/// the compiler makes one table for a record instead of a reader and a writer.
struct Kind {
    Form form;
    bool isSigned = false;
    bool isPolymorphic = false;  // Record: whether JSON may name a subclass of it
    uint32_t size = 0;
    const std::type_info* type = nullptr;

    const EnumTable* names = nullptr;                 // Enum: the names of its values, or null
    const std::vector<Field>& (*fields)() = nullptr;  // Record
    const Kind& (*element)() = nullptr;  // List, Map, Optional, Shared; Reference: the class, without fields
    const Kind& (*key)() = nullptr;      // Map

    // For the forms that hold elements. List and Map hold any number, Optional and Shared at most one.
    size_t (*count)(const void* holder) = nullptr;
    void* (*at)(void* holder, size_t place) = nullptr;
    const void* (*keyAt)(const void* map, size_t place) = nullptr;
    void* (*add)(void* holder, const void* key) = nullptr;  // adds an element; only a Map uses the key
    void (*clear)(void* holder) = nullptr;
    void (*reserve)(void* holder, size_t count) = nullptr;  // List and Map: makes room for new elements
    /// Shared: gives `to` its own copy of the record in `from`, and returns the copy. A record with an identity (an
    /// Object, or a subclass of the field's class) is shared instead, and null is returned.
    void* (*copy)(void* to, const void* from) = nullptr;
    const DerivedRecord* (*derived)(const void* holder) = nullptr;  // Shared: null unless the record has FIELDS_OF
    Value (*value)(const void* holder) = nullptr;                   // Shared: the same record as a Value

    // Reference
    Object* (*get)(const void* reference) = nullptr;
    bool (*set)(void* reference, Object* object) = nullptr;  // returns false if the object is of another class

    /// Copy assignment; null for a type that can't be assigned.
    void (*assign)(void* to, const void* from) = nullptr;
};

int64_t ReadInt(const Kind& kind, const void* at);
/// Returns false if the number doesn't fit.
bool WriteInt(const Kind& kind, void* at, int64_t value);
double ReadFloat(const Kind& kind, const void* at);
void WriteFloat(const Kind& kind, void* at, double value);

/// One described field of a record, asset or component.
struct Field {
    std::string_view name;
    size_t offset = 0;
    const Kind& (*kind)() = nullptr;

    void* In(void* record) const { return static_cast<char*>(record) + offset; }
    const void* In(const void* record) const { return static_cast<const char*>(record) + offset; }
};

namespace described {

template <class T>
inline constexpr bool IsVector = false;
template <class T>
inline constexpr bool IsVector<std::vector<T>> = true;
template <class T>
inline constexpr bool IsMap = false;
template <class K, class V>
inline constexpr bool IsMap<OrderedMap<K, V>> = true;
template <class T>
inline constexpr bool IsOptional = false;
template <class T>
inline constexpr bool IsOptional<std::optional<T>> = true;
template <class T>
inline constexpr bool IsPtr = false;
template <class T>
inline constexpr bool IsPtr<Ptr<T>> = true;
template <class T>
inline constexpr bool IsRef = false;
template <class T>
inline constexpr bool IsRef<Ref<T>> = true;

template <class T>
constexpr Form FormOf() {
    if constexpr (std::is_same_v<T, bool>)
        return Form::Bool;
    else if constexpr (std::is_integral_v<T>)
        return Form::Int;
    else if constexpr (std::is_floating_point_v<T>)
        return Form::Float;
    else if constexpr (std::is_enum_v<T>)
        return Form::Enum;
    else if constexpr (std::is_same_v<T, std::string>)
        return Form::Text;
    else if constexpr (std::is_same_v<T, Vec2>)
        return Form::Vec2;
    else if constexpr (std::is_same_v<T, Vec3>)
        return Form::Vec3;
    else if constexpr (std::is_same_v<T, Quat>)
        return Form::Quat;
    else if constexpr (std::is_same_v<T, Color>)
        return Form::Color;
    else if constexpr (std::is_same_v<T, Curve>)
        return Form::Curve;
    else if constexpr (std::is_same_v<T, Gradient>)
        return Form::Gradient;
    else if constexpr (std::is_same_v<T, DateTime>)
        return Form::DateTime;
    else if constexpr (std::is_same_v<T, TimeSpan>)
        return Form::TimeSpan;
    else if constexpr (std::is_same_v<T, Value>)
        return Form::Any;
    else if constexpr (IsVector<T>)
        return Form::List;
    else if constexpr (IsMap<T>)
        return Form::Map;
    else if constexpr (IsOptional<T>)
        return Form::Optional;
    else if constexpr (IsPtr<T>)
        return Form::Shared;
    else if constexpr (IsRef<T>)
        return Form::Reference;
    else
        return Form::Record;
}

template <class T>
void DescribeList(Kind& kind) {
    using Element = typename T::value_type;
    static_assert(!std::is_same_v<Element, bool>, "a list of bool has no places to point at: use char or int");
    kind.element = &KindOf<Element>;
    kind.count = [](const void* list) { return static_cast<const T*>(list)->size(); };
    kind.at = [](void* list, size_t place) -> void* { return &static_cast<T*>(list)->at(place); };
    kind.add = [](void* list, const void*) -> void* { return &static_cast<T*>(list)->emplace_back(); };
    kind.clear = [](void* list) { static_cast<T*>(list)->clear(); };
    kind.reserve = [](void* list, size_t count) { static_cast<T*>(list)->reserve(count); };
}

template <class K, class V>
void DescribeMap(Kind& kind, const OrderedMap<K, V>*) {
    using T = OrderedMap<K, V>;
    kind.key = &KindOf<K>;
    kind.element = &KindOf<V>;
    kind.count = [](const void* map) { return static_cast<const T*>(map)->Count(); };
    kind.at = [](void* map, size_t place) -> void* { return &static_cast<T*>(map)->ItemAt(place).second; };
    kind.keyAt = [](const void* map, size_t place) -> const void* {
        return &static_cast<const T*>(map)->ItemAt(place).first;
    };
    kind.add = [](void* map, const void* key) -> void* {
        return &(*static_cast<T*>(map))[*static_cast<const K*>(key)];
    };
    kind.clear = [](void* map) { static_cast<T*>(map)->Clear(); };
    kind.reserve = [](void* map, size_t count) { static_cast<T*>(map)->Reserve(count); };
}

template <class T>
void DescribeOptional(Kind& kind) {
    kind.element = &KindOf<typename T::value_type>;
    kind.count = [](const void* holder) -> size_t { return static_cast<const T*>(holder)->has_value(); };
    kind.at = [](void* holder, size_t) -> void* { return &static_cast<T*>(holder)->value(); };
    kind.add = [](void* holder, const void*) -> void* { return &static_cast<T*>(holder)->emplace(); };
    kind.clear = [](void* holder) { static_cast<T*>(holder)->reset(); };
}

template <class E>
void DescribeShared(Kind& kind, const Ptr<E>*) {
    using T = Ptr<E>;
    using Record = std::remove_const_t<E>;  // a Ptr<const T> is filled like a Ptr<T>
    kind.element = &KindOf<Record>;
    kind.count = [](const void* holder) -> size_t { return bool(*static_cast<const T*>(holder)); };
    kind.at = [](void* holder, size_t) -> void* { return const_cast<Record*>(&**static_cast<T*>(holder)); };
    if constexpr (std::is_default_constructible_v<Record>)
        kind.add = [](void* holder, const void*) -> void* {
            const Ptr<Record> made = Make<Record>();
            *static_cast<T*>(holder) = made;
            return made.Get();
        };
    kind.clear = [](void* holder) { *static_cast<T*>(holder) = nullptr; };
    kind.derived = [](const void* holder) -> const DerivedRecord* {
        return std::get_deleter<DerivedRecord>(static_cast<const T*>(holder)->Shared());
    };
    kind.value = [](const void* holder) { return Value(*static_cast<const T*>(holder)); };
    kind.copy = [](void* to, const void* from) -> void* {
        const T& old = *static_cast<const T*>(from);
        T& made = *static_cast<T*>(to) = old;
        if constexpr (std::is_copy_constructible_v<Record> && !std::is_base_of_v<Object, Record>) {
            const auto* derived = std::get_deleter<DerivedRecord>(old.Shared());
            if (derived && derived->kind != &KindOf<Record>) return nullptr;
            if (const E* record = old.Get(); record && typeid(*record) == typeid(E)) {
                const Ptr<Record> copy = Make<Record>(*record);
                made = copy;
                return copy.Get();
            }
        }
        return nullptr;
    };
}

template <class C, class = void>
inline constexpr bool IsWhole = false;  // false for a type that is only forward-declared
template <class C>
inline constexpr bool IsWhole<C, std::void_t<decltype(sizeof(C))>> = true;

template <class C>
const Kind& ClassKind() {
    static const Kind kind = [] {
        Kind made{Form::Record};
        made.type = &typeid(C);
        return made;
    }();
    return kind;
}

template <class C>
void DescribeReference(Kind& kind, const Ref<C>*) {
    using T = Ref<C>;
    static_assert(IsWhole<C>,
                  "a described Ref<C> needs the header of C here. Or describe the class that has this field "
                  "in its own .cpp alone: DESCRIBED_ONCE and DESCRIBE, engine/scene/described.h");
    if constexpr (IsWhole<C>) {
        kind.element = &ClassKind<C>;
        kind.get = [](const void* reference) -> Object* {
            return const_cast<Object*>(ObjectOf(static_cast<const T*>(reference)->Get()));
        };
        kind.set = [](void* reference, Object* object) {
            C* target = dynamic_cast<C*>(object);
            *static_cast<T*>(reference) = target;
            return target != nullptr || object == nullptr;
        };
    }
}

std::vector<Field> Join(std::span<const Field> own, const std::vector<Field>* inherited, size_t offset);

}  // namespace described

/// All described fields of a class: its own first, then the inherited ones.
template <HasFields T>
const std::vector<Field>& FieldsOf() {
    static const std::vector<Field> fields = [] {
        size_t offset = 0;
        const std::vector<Field>* inherited = T::template InheritedFields_<T>(offset);
        return described::Join(T::template OwnFields_<T>(), inherited, offset);
    }();
    return fields;
}

/// The Kind of a type. Each type has exactly one, so their addresses can be compared.
template <class T>
const Kind& KindOf() {
    static const Kind kind = [] {
        constexpr Form form = described::FormOf<T>();
        Kind made{form};
        made.size = sizeof(T);
        made.type = &typeid(T);
        if constexpr (std::is_copy_assignable_v<T>)
            made.assign = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
        if constexpr (std::is_arithmetic_v<T>)
            made.isSigned = std::is_signed_v<T>;
        else if constexpr (std::is_enum_v<T>)
            made.isSigned = std::is_signed_v<std::underlying_type_t<T>>;
        if constexpr (NamedEnum<T>) made.names = &NamesOf<T>();
        if constexpr (form == Form::List)
            described::DescribeList<T>(made);
        else if constexpr (form == Form::Map)
            described::DescribeMap(made, static_cast<const T*>(nullptr));
        else if constexpr (form == Form::Optional)
            described::DescribeOptional<T>(made);
        else if constexpr (form == Form::Shared)
            described::DescribeShared(made, static_cast<const T*>(nullptr));
        else if constexpr (form == Form::Reference)
            described::DescribeReference(made, static_cast<const T*>(nullptr));
        else if constexpr (form == Form::Record) {
            static_assert(HasFields<T>, "a record in a field needs FIELDS of its own");
            made.fields = &FieldsOf<T>;
            made.isPolymorphic = requires { requires std::is_same_v<typename T::PolymorphicType, T>; };
        }
        return made;
    }();
    return kind;
}

// The kinds that nearly every record uses are compiled once, in Kind.cpp.
extern template const Kind& KindOf<bool>();
extern template const Kind& KindOf<int>();
extern template const Kind& KindOf<int64_t>();
extern template const Kind& KindOf<float>();
extern template const Kind& KindOf<double>();
extern template const Kind& KindOf<std::string>();
extern template const Kind& KindOf<Vec2>();
extern template const Kind& KindOf<Vec3>();
extern template const Kind& KindOf<Color>();
extern template const Kind& KindOf<DateTime>();
extern template const Kind& KindOf<std::vector<int>>();
extern template const Kind& KindOf<std::vector<std::string>>();

}  // namespace base
