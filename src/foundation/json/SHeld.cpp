#include "foundation/json/SHeld.h"

#include "base/text.h"
#include "foundation/argumentErrors.h"

namespace Diza {

std::optional<DateTimeOffset> DateTimeOffset::Parse(std::string_view text) {
    const auto utc = DateTime::ParseIso(text);
    if (!utc) return std::nullopt;
    const size_t clock = text.find_first_of("T ");
    const size_t sign = clock == text.npos ? text.npos : text.find_first_of("+-", clock);
    // Whatever stands there as an offset has been taken off: the same time without it tells how much that was.
    const auto local = sign == text.npos ? utc : DateTime::ParseIso(text.substr(0, sign));
    return local ? std::optional(DateTimeOffset{*local, *local - *utc}) : std::nullopt;
}

std::string DateTimeOffset::ToText() const {
    const int minutes = static_cast<int>(offset.TotalMinutes());
    char text[8];
    std::snprintf(text, sizeof text, "%c%02d:%02d", minutes < 0 ? '-' : '+', std::abs(minutes) / 60 % 100,
                  std::abs(minutes) % 60);
    std::string iso = time.ToIso();
    iso.pop_back();  // "Z"
    return iso + text;
}

std::optional<Guid> Guid::Parse(std::string_view text) {
    text = Trim(text);
    if (text.size() > 2 && ((text.front() == '{' && text.back() == '}') || (text.front() == '(' && text.back() == ')')))
        text = text.substr(1, text.size() - 2);
    std::string digits(text);
    if (text.size() == 36)
        for (const size_t dash : {23, 18, 13, 8})
            if (digits[dash] == '-') digits.erase(dash, 1);
    const auto bytes = digits.size() == 32 ? FromHex(digits) : std::nullopt;
    if (!bytes) return std::nullopt;
    Guid guid;
    std::copy(bytes->begin(), bytes->end(), guid.bytes.begin());
    return guid;
}

std::optional<Guid> Guid::FromBytes(std::string_view bytes) {
    if (bytes.size() != 16) return std::nullopt;
    Guid guid;
    std::copy(bytes.begin(), bytes.end(), guid.bytes.begin());
    std::reverse(guid.bytes.begin(), guid.bytes.begin() + 4);
    std::reverse(guid.bytes.begin() + 4, guid.bytes.begin() + 6);
    std::reverse(guid.bytes.begin() + 6, guid.bytes.begin() + 8);
    return guid;
}

std::string Guid::ToText() const {
    std::string text = Hex({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    for (const size_t dash : {20, 16, 12, 8}) text.insert(dash, 1, '-');
    return text;
}

SHeld HoldValue(const Value& value) {
    if (const auto* text = value.Find<std::string>()) return *text;
    if (const auto* flag = value.Find<bool>()) return *flag;
    if (const auto* small = value.Find<int>()) return int64_t{*small};
    if (const auto* big = value.Find<int64_t>()) return *big;
    if (const auto* single = value.Find<float>()) return *single;
    if (const auto* number = value.Find<double>()) return *number;
    if (const auto* moment = value.Find<DateTime>()) return *moment;
    if (const auto* span = value.Find<TimeSpan>()) return *span;
    if (const auto* named = value.Find<Value::Enum>()) return named->value;
    if (value.IsNone()) return {};
    const auto* thing = value.Find<Value::Thing>();
    throw ArgumentException("Could not determine JSON object type for type " +
                            (thing ? ReadableName(thing->type->name()) : std::string("Value")) + ".");
}

}  // namespace Diza
