#pragma once
#include "base/Color.h"
#include "base/DateTime.h"
#include "base/Link.h"
#include "base/Ptr.h"
#include "base/Ref.h"
#include "base/enums.h"
#include "base/vectors.h"
#include <gtest/gtest.h>

// Lets failed tests print the names and contents of the game's own types instead of their bytes. This file is a part of
// the precompiled header of all tests.

namespace readable {

template <class T>
concept Telling = requires(const T& thing) {
    { thing.ToString() } -> std::convertible_to<std::string>;
};

template <class T>
inline constexpr bool IsHolder = false;
template <class T>
inline constexpr bool IsHolder<base::Link<T>> = true;
template <class T>
inline constexpr bool IsHolder<base::Ptr<T>> = true;
template <class T>
inline constexpr bool IsHolder<base::Ref<T>> = true;

/// Prints the object's own text or its class name, and its address, since two objects may have the same text.
template <class T>
void Print(const T* thing, std::ostream& out) {
    if (!thing) {
        out << "none";
        return;
    }
    if constexpr (Telling<T>) {
        out << thing->ToString() << ' ';
    } else if constexpr (requires { sizeof(T); }) {
        out << base::ReadableName(typeid(*thing).name()) << ' ';
    }
    out << "at " << static_cast<const void*>(thing);
}

}  // namespace readable

namespace testing::internal {

template <class T>
    requires(base::NamedEnum<T> && !std::is_const_v<T>)
class UniversalPrinter<T> {
public:
    static void Print(T value, std::ostream* out) {
        const std::string_view name = base::NameOf(value);
        *out << (name.empty() ? std::to_string(static_cast<int64_t>(value)) : std::string(name));
    }
};

template <class T>
    requires(readable::IsHolder<T>)
class UniversalPrinter<T> {
public:
    static void Print(const T& holder, std::ostream* out) { readable::Print(holder.Get(), *out); }
};

template <readable::Telling T>
class UniversalPrinter<T*> {
public:
    static void Print(const T* thing, std::ostream* out) { readable::Print(thing, *out); }
};

template <readable::Telling T>
    requires(!std::is_const_v<T>)
class UniversalPrinter<T> {
public:
    static void Print(const T& thing, std::ostream* out) { *out << thing.ToString(); }
};

}  // namespace testing::internal

namespace base {

inline void PrintTo(const DateTime& moment, std::ostream* out) { *out << moment.ToIso(); }
inline void PrintTo(const TimeSpan& span, std::ostream* out) { *out << span.ToText(); }
inline void PrintTo(const Vec2& v, std::ostream* out) { *out << '(' << v.x << ", " << v.y << ')'; }
inline void PrintTo(const Vec3& v, std::ostream* out) { *out << '(' << v.x << ", " << v.y << ", " << v.z << ')'; }
inline void PrintTo(const Quat& q, std::ostream* out) {
    *out << '(' << q.x << ", " << q.y << ", " << q.z << ", " << q.w << ')';
}
inline void PrintTo(const Color& c, std::ostream* out) {
    *out << "rgba(" << c.r << ", " << c.g << ", " << c.b << ", " << c.a << ')';
}

}  // namespace base
