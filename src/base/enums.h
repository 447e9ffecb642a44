#pragma once
#include "base/macros.h"
#include "base/namespaces.h"
#include <cstdint>
#include <optional>
#include <span>
#include <string_view>
#include <type_traits>

namespace base {

struct EnumRow {
    std::string_view name;
    int64_t value;
};

/// The names of one enumeration, in the order of its list.
struct EnumTable {
    std::string_view type;  // as written in the code, with the outer class if there is one
    std::span<const EnumRow> rows;

    /// Returns an empty text if the value has no name.
    std::string_view NameOf(int64_t value) const;
    std::optional<int64_t> ValueOf(std::string_view name) const;
};

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E e) {
    { EnumNames(e) } -> std::same_as<const EnumTable&>;
};

template <NamedEnum E>
const EnumTable& NamesOf() {
    return EnumNames(E{});
}
template <NamedEnum E>
std::string_view NameOf(E value) {
    return NamesOf<E>().NameOf(static_cast<int64_t>(value));
}
/// Finds a value by its exact name. Returns false and leaves `value` unchanged if there is no such name.
template <NamedEnum E>
bool Parse(std::string_view name, E& value) {
    const auto found = NamesOf<E>().ValueOf(name);
    if (found) value = static_cast<E>(*found);
    return found.has_value();
}

}  // namespace base

/// ENUM_NAMES(Type, A, B) gives an enumeration's values their names. Write it beside the enumeration, in its namespace;
/// for a nested one after the class, as Outer::Type. The compiler refuses a list that lacks a value.
#define ENUM_NAMES(Type, ...)                                                           \
    [[maybe_unused]] constexpr bool HasName(Type value_) {                              \
        switch (value_) { EACH(ENUM_CASE, Type, __VA_ARGS__) return true; }             \
        return false;                                                                   \
    }                                                                                   \
    inline const ::base::EnumTable& EnumNames(Type) {                                   \
        static constexpr ::base::EnumRow rows_[] = {EACH(ENUM_ROW, Type, __VA_ARGS__)}; \
        static constexpr ::base::EnumTable table_{#Type, rows_};                        \
        return table_;                                                                  \
    }
#define ENUM_CASE(Type, name) case Type::name:
#define ENUM_ROW(Type, name) {#name, static_cast<int64_t>(Type::name)},
