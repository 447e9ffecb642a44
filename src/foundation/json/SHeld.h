#pragma once
#include "base/Value.h"
#include <array>

namespace Diza {

/// A local time, and its offset from UTC.
struct DateTimeOffset {
    DateTime time;
    TimeSpan offset;

    DateTime Utc() const { return time - offset; }
    friend bool operator==(const DateTimeOffset& a, const DateTimeOffset& b) { return a.Utc() == b.Utc(); }
    /// "2019-03-01T12:00:00+01:00"
    static std::optional<DateTimeOffset> Parse(std::string_view text);
    std::string ToText() const;
};

/// A GUID, with its bytes in the order of its text.
struct Guid {
    std::array<uint8_t, 16> bytes{};

    friend auto operator<=>(const Guid&, const Guid&) = default;
    /// With or without dashes and braces.
    static std::optional<Guid> Parse(std::string_view text);
    /// Reads the mixed-endian binary form, in which the first three groups have their lowest byte first.
    static std::optional<Guid> FromBytes(std::string_view bytes);
    std::string ToText() const;
};

struct Uri {
    std::string text;
    friend bool operator==(const Uri&, const Uri&) = default;
};

struct Bytes {
    std::string data;
    friend bool operator==(const Bytes&, const Bytes&) = default;
};

/// What a JSON value can hold. Whole numbers, and values of enumerations, are 64 bits wide whatever they came from.
using SHeld = std::variant<std::monostate, std::string, int64_t, uint64_t, float, double, bool, DateTime,
                           DateTimeOffset, TimeSpan, Guid, Uri, Bytes>;

/// Converts a Value to an SHeld. A record, list or map throws an ArgumentException.
SHeld HoldValue(const Value& value);

template <class T>
SHeld Hold(T&& value) {
    using Plain = std::decay_t<T>;
    if constexpr (std::is_same_v<Plain, std::nullptr_t> || std::is_same_v<Plain, std::monostate>)
        return {};
    else if constexpr (std::is_same_v<Plain, Value>)
        return HoldValue(value);
    else if constexpr (std::is_constructible_v<std::string_view, T>)
        return std::string(std::string_view(value));
    else if constexpr (std::is_enum_v<Plain>)
        return static_cast<int64_t>(value);
    else if constexpr (std::is_integral_v<Plain> && !std::is_same_v<Plain, bool> && !std::is_same_v<Plain, uint64_t>)
        return static_cast<int64_t>(value);
    else
        return SHeld(std::forward<T>(value));
}

}  // namespace Diza
