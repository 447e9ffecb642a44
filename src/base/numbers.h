#pragma once

#include "base/namespaces.h"
#include <cmath>
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <iterator>
#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

/// Arithmetic that gives the same result on every machine, and has no undefined behaviour for any input.
namespace base {

[[noreturn]] void ThrowDividedByZero();
[[noreturn]] void ThrowOutside(std::int64_t index, std::size_t size);

/// Drops the fraction. The result is clamped to the integer's range; not-a-number gives 0.
template <std::integral Int = std::int32_t>
constexpr Int Truncate(double value) {
    constexpr Int low = std::numeric_limits<Int>::min();
    constexpr Int high = std::numeric_limits<Int>::max();
    constexpr double beyond = 2.0 * (high / 2 + 1);  // `high` itself may not fit a double
    if (value != value) return 0;
    if (value <= static_cast<double>(low)) return low;
    return value >= beyond ? high : static_cast<Int>(value);
}

/// Rounds to the nearest whole number, and halves to the even one: 0.5 gives 0, 1.5 and 2.5 give 2.
double RoundHalfEven(double value);
/// Rounds to a number of decimals (0 to 15), and halves to the even digit.
double RoundHalfEven(double value, int decimals);

/// These round to an integer and clamp to its range, as Truncate does.
template <std::integral Int = std::int32_t>
Int RoundToInt(double value) {
    return Truncate<Int>(RoundHalfEven(value));
}
template <std::integral Int = std::int32_t>
Int FloorToInt(double value) {
    return Truncate<Int>(std::floor(value));
}
template <std::integral Int = std::int32_t>
Int CeilToInt(double value) {
    return Truncate<Int>(std::ceil(value));
}

/// Integer division for divisors that come from data. Dividing by 0 throws a GameError. The lowest integer divided by
/// -1 gives itself.
template <std::integral A, std::integral B>
constexpr std::common_type_t<A, B> Divide(A value, B divisor) {
    using T = std::common_type_t<A, B>;
    if (divisor == 0) ThrowDividedByZero();
    if constexpr (std::is_signed_v<T>) {
        if (static_cast<T>(divisor) == T(-1)) return static_cast<T>(0 - static_cast<std::make_unsigned_t<T>>(value));
    }
    return static_cast<T>(value) / static_cast<T>(divisor);
}

/// The remainder of Divide; it has the sign of the value.
template <std::integral A, std::integral B>
constexpr std::common_type_t<A, B> Remainder(A value, B divisor) {
    using T = std::common_type_t<A, B>;
    if (divisor == 0) ThrowDividedByZero();
    if constexpr (std::is_signed_v<T>) {
        if (static_cast<T>(divisor) == T(-1)) return 0;
    }
    return static_cast<T>(value) % static_cast<T>(divisor);
}

/// Unlike std::clamp, this is defined for low > high (returns one of them) and for not-a-number (returns low).
template <class T>
constexpr T Clamp(T value, std::type_identity_t<T> low, std::type_identity_t<T> high) {
    if (!(value >= low)) return low;
    return value > high ? high : value;
}

template <std::floating_point T>
constexpr T Clamp01(T value) {
    return Clamp(value, T(0), T(1));
}

/// Checked access by index. An index out of range throws a GameError that names the index and the size.
template <class Container>
constexpr decltype(auto) At(Container& container, std::int64_t index) {
    if (index < 0 || static_cast<std::uint64_t>(index) >= std::size(container))
        ThrowOutside(index, std::size(container));
    return *std::next(std::begin(container), static_cast<std::ptrdiff_t>(index));
}
/// For a temporary container At returns a copy, because a reference would dangle.
template <class Container>
    requires(!std::is_reference_v<Container>)
constexpr auto At(Container&& container, std::int64_t index) {
    return std::remove_cvref_t<decltype(At(container, index))>(At(container, index));
}

/// The non-template part of StableSort: sorts the indexes 0 to count - 1 by less(context, a, b).
std::vector<std::uint32_t> StableOrder(std::size_t count, bool (*less)(void*, std::uint32_t, std::uint32_t),
                                       void* context);

/// Sorts a vector, array or span; equal elements keep their order. A comparison that contradicts itself gives some
/// order, but never reads outside or loses an element; one that throws leaves everything as it was.
template <class Range, class Less = std::less<>>
void StableSort(Range&& range, Less less = {}) {
    using Iterator = decltype(std::begin(range));
    struct Context {
        Iterator begin;
        Less& less;
    } context{std::begin(range), less};

    const auto order = StableOrder(
        std::size(range),
        [](void* data, std::uint32_t a, std::uint32_t b) {
            auto& [begin, isLess] = *static_cast<Context*>(data);
            return static_cast<bool>(isLess(std::as_const(begin[a]), std::as_const(begin[b])));
        },
        &context);

    std::vector<typename std::iterator_traits<Iterator>::value_type> sorted;
    sorted.reserve(order.size());
    for (const auto index : order) sorted.push_back(std::move(context.begin[index]));
    std::move(sorted.begin(), sorted.end(), context.begin);
}

// Numbers as text and back. The point is always ".", whatever the machine's language.

/// The fewest digits that read back as the same number.
std::string ShortestText(double value);
std::string ShortestText(float value);
/// Plain text as players and logs see it: at most 15 significant digits (7 for float), so 0.1 + 0.2 is "0.3".
std::string PlainText(double value);
std::string PlainText(float value);
/// Exactly this many decimals (0 to 15), rounded half up as people expect: 2.675 gives "2.68".
std::string FixedText(double value, int decimals);

/// These return nothing unless the whole text is one number in range. Blanks around it and a leading sign are allowed.
std::optional<std::int32_t> ParseInt(std::string_view text);
std::optional<std::int64_t> ParseLong(std::string_view text);
/// Also accepts an exponent, but no infinities.
std::optional<double> ParseDouble(std::string_view text);

}  // namespace base
