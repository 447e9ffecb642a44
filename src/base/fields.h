#pragma once
#include "base/Kind.h"
#include "base/macros.h"

/// FIELDS(a, b, c) inside a struct or class describes these members to readers, writers, settings and templates, in
/// this order. FIELDS_OF(Base, d) adds those of a base class behind its own. The names are data; a member that the data
/// calls otherwise is written as a pair: FIELDS(level, (templateId, "template")). The compiler refuses FIELDS in a
/// class whose base has fields; ALL_FIELDS is for one that lists the inherited members itself, or leaves them out on
/// purpose.
#define FIELDS(...)                                                         \
    using FieldsMarkInScope_ = FieldsMark_;                                 \
    FIELD_ROWS(false, __VA_ARGS__)                                          \
    template <class Self_>                                                  \
    static const std::vector<::base::Field>* InheritedFields_(size_t&) {    \
        static_assert(                                                      \
            !requires(Self_ self) { self.operator FieldsMarkInScope_*(); }, \
            "the base class has fields: write FIELDS_OF(Base, …)");         \
        return nullptr;                                                     \
    }
#define FIELDS_OF(Base, ...)                                                    \
    FIELD_ROWS(true, __VA_ARGS__)                                               \
    template <class Self_>                                                      \
    static const std::vector<::base::Field>* InheritedFields_(size_t& offset) { \
        offset = ::base::described::OffsetOfBase<Self_, Base>();                \
        return &::base::FieldsOf<Base>();                                       \
    }
#define ALL_FIELDS(...)                                                  \
    FIELD_ROWS(true, __VA_ARGS__)                                        \
    template <class Self_>                                               \
    static const std::vector<::base::Field>* InheritedFields_(size_t&) { \
        return nullptr;                                                  \
    }
// Each described class hides this mark with its own, and converts to it. Conversions are inherited and never hidden, so
// FIELDS can tell whether the mark that it found in scope is a base's.
struct FieldsMark_;
#define FIELD_ROWS(inherits, ...)                                                                                 \
    struct FieldsMark_;                                                                                           \
    explicit operator FieldsMark_*() const { return nullptr; }                                                    \
    using InheritsFields_ = std::bool_constant<inherits>;                                                         \
    template <class Self_>                                                                                        \
    static std::span<const ::base::Field> OwnFields_() {                                                          \
        _Pragma("clang diagnostic push")                                                                          \
            _Pragma("clang diagnostic ignored \"-Winvalid-offsetof\"") static constexpr ::base::Field rows_[] = { \
                EACH(FIELD_ROW, Self_, __VA_ARGS__){}};                                                           \
        _Pragma("clang diagnostic pop") return std::span(rows_).first(std::size(rows_) - 1);                      \
    }
#define FIELD_ROW(Self_, entry) FIELD_CHOSEN(FIELD_IS_PAIR entry, FIELD_SAME, )(Self_, entry)
#define FIELD_IS_PAIR(...) , FIELD_NAMED  // expands only when the argument is a pair in parentheses
#define FIELD_CHOSEN(...) FIELD_SECOND(__VA_ARGS__)
#define FIELD_SECOND(first, second, ...) second
#define FIELD_SAME(Self_, member) FIELD_AS(Self_, member, #member)
#define FIELD_NAMED(Self_, pair) FIELD_UNPACKED(Self_, FIELD_OPEN pair)
#define FIELD_OPEN(...) __VA_ARGS__
#define FIELD_UNPACKED(...) FIELD_AS(__VA_ARGS__)
#define FIELD_AS(Self_, member, name) \
    {name, __builtin_offsetof(Self_, member), &::base::KindOf<decltype(Self_::member)>},

namespace base::described {

template <class T, class Base>
size_t OffsetOfBase() {
    alignas(T) static char place[sizeof(T)];  // no T is constructed here: only addresses are taken
    T* whole = reinterpret_cast<T*>(place);
    return static_cast<size_t>(reinterpret_cast<char*>(static_cast<Base*>(whole)) - place);
}

}  // namespace base::described
