#include "base/numbers.h"

#include <algorithm>
#include <charconv>
#include <numeric>

#include "base/GameError.h"
#include "base/format.h"

namespace base {

void ThrowDividedByZero() { throw GameError("divided by zero"); }

void ThrowOutside(std::int64_t index, std::size_t size) {
    throw GameError("index " + std::to_string(index) + " of " + std::to_string(size));
}

double RoundHalfEven(double value) { return std::nearbyint(value); }

double RoundHalfEven(double value, int decimals) {
    static constexpr double scales[] = {1e0, 1e1, 1e2,  1e3,  1e4,  1e5,  1e6,  1e7,
                                        1e8, 1e9, 1e10, 1e11, 1e12, 1e13, 1e14, 1e15};
    const double scale = scales[Clamp(decimals, 0, 15)];
    const double scaled = value * scale;
    // Doubles from 1e16 on have no fraction that could be rounded.
    return std::abs(scaled) < 1e16 ? std::nearbyint(scaled) / scale : value;
}

std::vector<std::uint32_t> StableOrder(std::size_t count, bool (*less)(void*, std::uint32_t, std::uint32_t),
                                       void* context) {
    constexpr std::size_t run = 8;
    std::vector<std::uint32_t> order(count);
    std::iota(order.begin(), order.end(), 0u);

    for (std::size_t start = 0; start < count; start += run) {
        const std::size_t end = std::min(start + run, count);
        for (std::size_t i = start + 1; i < end; ++i) {
            const auto moving = order[i];
            std::size_t place = i;
            for (; place > start && less(context, moving, order[place - 1]); --place) order[place] = order[place - 1];
            order[place] = moving;
        }
    }

    std::vector<std::uint32_t> merged(count > run ? count : 0);
    for (std::size_t width = run; width < count; width *= 2) {
        for (std::size_t start = 0; start < count; start += 2 * width) {
            const std::size_t middle = std::min(start + width, count);
            const std::size_t end = std::min(middle + width, count);
            std::size_t left = start, right = middle, out = start;
            while (left < middle && right < end)
                merged[out++] = less(context, order[right], order[left]) ? order[right++] : order[left++];
            std::copy(order.begin() + left, order.begin() + middle, merged.begin() + out);
            std::copy(order.begin() + right, order.begin() + end, merged.begin() + out + (middle - left));
        }
        order.swap(merged);
    }
    return order;
}

namespace {

/// The text for infinity and not-a-number. Returns an empty text for other numbers.
std::string_view Special(double value) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
    return value == 0 ? "0" : "";
}

template <class T>
std::string Shortest(T value) {
    if (const auto special = Special(value); !special.empty()) return std::string(special);
    char buffer[64];
    const T size = std::abs(value);
    // Without an explicit format, std::to_chars would write 100000 as 1e+05.
    const auto end = size >= T(1e-5) && size < T(1e15)
                         ? std::to_chars(buffer, std::end(buffer), value, std::chars_format::fixed).ptr
                         : std::to_chars(buffer, std::end(buffer), value, std::chars_format::scientific).ptr;
    return {buffer, end};
}

template <class T>
std::string Plain(T value, int digits) {
    if (const auto special = Special(value); !special.empty()) return std::string(special);
    char buffer[64];
    const auto end = std::to_chars(buffer, std::end(buffer), value, std::chars_format::general, digits).ptr;
    std::replace(buffer, end, 'e', 'E');
    return {buffer, end};
}

/// Removes surrounding blanks and a leading plus. Returns an empty text if the rest can't be a number.
std::string_view NumberPart(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n\v\f";
    const auto start = text.find_first_not_of(blanks);
    if (start == text.npos) return {};
    text = text.substr(start, text.find_last_not_of(blanks) - start + 1);
    if (text.front() != '+') return text;
    text.remove_prefix(1);
    return text.starts_with('-') ? std::string_view() : text;
}

template <class T>
std::optional<T> ParseWhole(std::string_view text) {
    text = NumberPart(text);
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return value;
}

}  // namespace

std::string ShortestText(double value) { return Shortest(value); }

std::string ShortestText(float value) { return Shortest(value); }

std::string PlainText(double value) { return Plain(value, 15); }

std::string PlainText(float value) { return Plain(value, 7); }

std::string FixedText(double value, int decimals) {
    return ToText(Value(value), "F" + std::to_string(Clamp(decimals, 0, 15)));
}

std::optional<std::int32_t> ParseInt(std::string_view text) { return ParseWhole<std::int32_t>(text); }

std::optional<std::int64_t> ParseLong(std::string_view text) { return ParseWhole<std::int64_t>(text); }

std::optional<double> ParseDouble(std::string_view text) {
    const auto value = ParseWhole<double>(text);
    return value && std::isfinite(*value) ? value : std::nullopt;
}

}  // namespace base
