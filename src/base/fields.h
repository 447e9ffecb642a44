#pragma once
#include "base/Kind.h"
#include "base/macros.h"

/// FIELDS(a, b, c) inside a struct or class describes these members to readers, writers, settings and templates, in this
/// order. FIELDS_OF(Base, d) adds those of a base class behind its own. The names are data.
#define FIELDS(...)                                                                                                    \
    FIELD_ROWS(__VA_ARGS__)                                                                                            \
    template <class Self_>                                                                                             \
    static const std::vector<::base::Field>* InheritedFields_(size_t&) {                                               \
        return nullptr;                                                                                                \
    }
#define FIELDS_OF(Base, ...)                                                                                           \
    FIELD_ROWS(__VA_ARGS__)                                                                                            \
    template <class Self_>                                                                                             \
    static const std::vector<::base::Field>* InheritedFields_(size_t& offset) {                                        \
        offset = ::base::described::OffsetOfBase<Self_, Base>();                                                       \
        return &::base::FieldsOf<Base>();                                                                              \
    }
#define FIELD_ROWS(...)                                                                                                \
    template <class Self_>                                                                                             \
    static std::span<const ::base::Field> OwnFields_() {                                                               \
        _Pragma("clang diagnostic push") _Pragma("clang diagnostic ignored \"-Winvalid-offsetof\"")                    \
        static constexpr ::base::Field rows_[] = {EACH(FIELD_ROW, Self_, __VA_ARGS__){}};                              \
        _Pragma("clang diagnostic pop") return std::span(rows_).first(std::size(rows_) - 1);                           \
    }
#define FIELD_ROW(Self_, name) {#name, __builtin_offsetof(Self_, name), &::base::KindOf<decltype(Self_::name)>},

namespace base::described {

template <class T, class Base>
size_t OffsetOfBase() {
    alignas(T) static char place[sizeof(T)]; // never a T: only its address is asked
    T* whole = reinterpret_cast<T*>(place);
    return static_cast<size_t>(reinterpret_cast<char*>(static_cast<Base*>(whole)) - place);
}

} // namespace base::described
