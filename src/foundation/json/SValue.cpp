/*
 * Turns the single value that a JSON token holds into native types, text, an ordering and JSON
 * output. A read starts in SToken::As or AsOptional: HeldFor unwraps a property and checks the
 * token's type against the target's list, then Convert turns the held value into the wanted type.
 * A refused token type is an ArgumentException there, and a value that does not fit is an
 * InvalidCastException from FailCast. Compare and WriteTo skip HeldFor and call the same
 * conversion helpers directly, so a change to a helper alters reading, ordering and writing
 * together.
 */
#include "foundation/json/SValue.h"

#include "base/numbers.h"
#include "base/text.h"
#include "foundation/argumentErrors.h"
#include "foundation/json/JsonWriter.h"
#include "foundation/json/RecordReader.h"
#include "foundation/json/SObject.h"

namespace Diza {

namespace {

using Kind = STokenType;

// In the order of SHeld.
constexpr Kind kindsOfHeld[] = {Kind::Null,  Kind::String,  Kind::Integer, Kind::Integer, Kind::Float,
                                Kind::Float, Kind::Boolean, Kind::Date,    Kind::Date,    Kind::TimeSpan,
                                Kind::Guid,  Kind::Uri,     Kind::Bytes};
// Checks the count only: reordering the alternatives of SHeld would still compile but give values
// the wrong token type. The empty alternative must also stay first, because the null tests below
// ask for index() == 0.
static_assert(std::size(kindsOfHeld) == std::variant_size_v<SHeld>);

/// A value's own text, the same on every machine.
std::string TextOf(const SHeld& held) {
    // Error messages, text comparison and most written values use this text, so a new form here
    // shows up in all of them. An empty value gives empty text.
    return std::visit(
        []<class T>(const T& value) -> std::string {
            // The order of the branches matters: bool is an integral type too, so it must be
            // caught before std::to_string would make it "1" or "0".
            if constexpr (std::is_same_v<T, std::monostate>)
                return {};
            else if constexpr (std::is_same_v<T, std::string>)
                return value;
            else if constexpr (std::is_same_v<T, bool>)
                return value ? "True" : "False";
            else if constexpr (std::is_integral_v<T>)
                return std::to_string(value);
            else if constexpr (std::is_floating_point_v<T>)
                return PlainText(value);
            else if constexpr (std::is_same_v<T, DateTime>)
                return MomentText(value);
            else if constexpr (std::is_same_v<T, Uri>)
                return value.text;
            else if constexpr (std::is_same_v<T, Bytes>)
                return Base64(value.data);
            else
                return value.ToText();
        },
        held);
}

// Being noreturn, it lets the helpers end in a call to it without returning a value. An empty
// value appears as '' in the message.
[[noreturn]] void FailCast(const SHeld& held, std::string_view type) {
    throw InvalidCastException("'" + TextOf(held) + "' is no " + std::string(type));
}

// Text is parsed and a boolean counts as 1 or 0. Dates, GUIDs, bytes and empty values match no
// branch and fail.
double ToDouble(const SHeld& held) {
    if (const auto* real = std::get_if<double>(&held)) return *real;
    if (const auto* single = std::get_if<float>(&held)) return *single;
    if (const auto* whole = std::get_if<int64_t>(&held)) return static_cast<double>(*whole);
    if (const auto* big = std::get_if<uint64_t>(&held)) return static_cast<double>(*big);
    if (const auto* flag = std::get_if<bool>(&held)) return *flag;
    if (const auto* text = std::get_if<std::string>(&held))
        if (const auto number = ParseDouble(*text)) return *number;
    FailCast(held, "number");
}

/// Wide enough for both kinds of 64 bits. Fractions are rounded, halves to the even neighbour.
__int128 ToWhole(const SHeld& held) {
    // Whole numbers are taken directly, since a detour through double would lose digits beyond
    // 2^53.
    if (const auto* whole = std::get_if<int64_t>(&held)) return *whole;
    if (const auto* big = std::get_if<uint64_t>(&held)) return *big;
    if (const auto* text = std::get_if<std::string>(&held)) {
        if (const auto number = ParseLong(*text)) return *number;
        // Text above the signed range, such as "18446744073709551615", gets a second try as
        // unsigned. The end must be reached too, because from_chars stops without an error at the
        // first character that is no digit and would read "12x" as 12.
        uint64_t big = 0;
        const std::string_view digits = Trim(*text);
        const char* end = digits.data() + digits.size();
        const auto read = std::from_chars(digits.data(), end, big);
        if (read.ec == std::errc() && read.ptr == end) return big;
        FailCast(held, "whole number");
    }
    const double number = RoundHalfEven(ToDouble(held));
    // The negated test also catches NaN, for which each comparison is false. The bound lies beyond
    // both 64-bit ranges yet well inside __int128, so the cast is defined and Convert can do the
    // exact range check.
    if (!(std::abs(number) < 0x1p65)) FailCast(held, "whole number");
    return static_cast<__int128>(number);
}

// Text must be "true" or "false" in any case, with outer blanks allowed; "1" as text fails, while
// the number 1 is true.
bool ToBool(const SHeld& held) {
    if (const auto* text = std::get_if<std::string>(&held)) {
        if (EqualsIgnoringCase(Trim(*text), "True")) return true;
        if (EqualsIgnoringCase(Trim(*text), "False")) return false;
        FailCast(held, "boolean");
    }
    return ToDouble(held) != 0;
}

// A value with an offset gives its local time, and the offset is dropped. Text is tried as ISO
// first and by the looser ParseMoment after that.
DateTime ToDateTime(const SHeld& held) {
    if (const auto* moment = std::get_if<DateTime>(&held)) return *moment;
    if (const auto* local = std::get_if<DateTimeOffset>(&held)) return local->time;
    if (const auto* text = std::get_if<std::string>(&held)) {
        if (const auto moment = DateTime::ParseIso(*text)) return *moment;
        if (const auto moment = ParseMoment(*text)) return *moment;
    }
    FailCast(held, "date");
}

DateTimeOffset ToDateTimeOffset(const SHeld& held) {
    if (const auto* local = std::get_if<DateTimeOffset>(&held)) return *local;
    if (const auto* text = std::get_if<std::string>(&held))
        if (const auto local = DateTimeOffset::Parse(*text)) return *local;
    // Whatever is left goes through ToDateTime and gets a default offset; this is also where text
    // that DateTimeOffset::Parse refused has its last chance or fails.
    return {ToDateTime(held), {}};
}

/// "1.02:03:04.5"; days and fraction may be missing.
TimeSpan ToTimeSpan(const SHeld& held) {
    if (const auto* span = std::get_if<TimeSpan>(&held)) return *span;
    const std::string text = TextOf(held);
    int days = 0, hours = 0, minutes = 0, used = 0;
    double seconds = 0;
    const bool isNegative = text.starts_with('-');
    // The sign is cut off first and applied to the finished span, so that it covers all parts:
    // "-1.02:03:04.5" is the negative of 26 hours, 3 minutes and 4.5 seconds.
    const char* from = text.c_str() + isNegative;
    // For "02:03:04" the first pattern reads 2 as days before it misses the point, so days must be
    // reset before the second try. %n does not count as a match but stores how far the scan came,
    // and the test for '\0' then refuses trailing characters.
    const bool isWhole = (std::sscanf(from, "%9d.%2d:%2d:%10lf%n", &days, &hours, &minutes, &seconds, &used) == 4 ||
                          (days = 0, std::sscanf(from, "%2d:%2d:%10lf%n", &hours, &minutes, &seconds, &used) == 3)) &&
                         from[used] == '\0';
    // The patterns accept signs and numbers such as 99, so each part is checked here. The negated
    // test on the seconds refuses NaN as well.
    if (!isWhole || days < 0 || hours < 0 || hours > 23 || minutes < 0 || minutes > 59 ||
        !(seconds >= 0 && seconds < 60))
        FailCast(held, "time span");
    // The hours are computed in 64 bits, as nine digits of days times 24 would overflow an int.
    // The seconds are rounded to the nearest tick because fractions like 4.1 have no exact double.
    const TimeSpan span = TimeSpan(days * int64_t{24} + hours, minutes, 0) +
                          TimeSpan::FromTicks(std::llround(seconds * TimeSpan::TicksPerSecond));
    return isNegative ? -span : span;
}

Guid ToGuid(const SHeld& held) {
    if (const auto* guid = std::get_if<Guid>(&held)) return *guid;
    const auto* bytes = std::get_if<Bytes>(&held);
    // Only bytes are read in binary form; any other value is parsed from its text, so a number
    // ends in the cast error.
    const auto guid = bytes ? Guid::FromBytes(bytes->data) : Guid::Parse(TextOf(held));
    return guid ? *guid : (FailCast(held, "GUID"), Guid());
}

template <class T>
T Convert(const SHeld& held) {
    // bool and char16_t are integral types as well, so their branches must stand before the
    // general one for integers.
    if constexpr (std::is_same_v<T, bool>) {
        return ToBool(held);
    } else if constexpr (std::is_same_v<T, char16_t>) {
        if (const auto* text = std::get_if<std::string>(&held)) {
            const std::u16string units = ToUtf16(*text);
            // Exactly one UTF-16 unit is needed: empty text fails, and so does a character outside
            // the basic plane, which takes two units.
            return units.size() == 1 ? units[0] : (FailCast(held, "character"), u'\0');
        }
        return static_cast<char16_t>(Convert<uint16_t>(held));
    } else if constexpr (std::is_integral_v<T>) {
        // Rounding comes before the range check: for uint8_t, 255.4 becomes 255 and fits, but
        // 255.5 becomes 256 and fails. Comparing in __int128 keeps signed and unsigned limits from
        // being mixed up.
        const __int128 number = ToWhole(held);
        if (number < std::numeric_limits<T>::min() || number > std::numeric_limits<T>::max())
            FailCast(held, "number of this size");
        return static_cast<T>(number);
    } else if constexpr (std::is_floating_point_v<T>) {
        return static_cast<T>(ToDouble(held));
    } else if constexpr (std::is_same_v<T, DateTime>) {
        return ToDateTime(held);
    } else if constexpr (std::is_same_v<T, DateTimeOffset>) {
        return ToDateTimeOffset(held);
    } else if constexpr (std::is_same_v<T, TimeSpan>) {
        return ToTimeSpan(held);
    } else if constexpr (std::is_same_v<T, Guid>) {
        return ToGuid(held);
    } else if constexpr (std::is_same_v<T, Uri>) {
        return Uri{TextOf(held)};
    } else {
        return TextOf(held);
    }
}

struct Target {
    // Shown in the message of HeldFor.
    std::string_view name;
    std::initializer_list<Kind> kinds;  // the token types that can be converted to it
};

// These lists are named constants because a copied initializer_list still points to the original
// array, which has to outlive each Target. None of them contains Null or Undefined, so a null
// fails unless HeldFor allows it.
constexpr auto NumberTypes = {Kind::Integer, Kind::Float, Kind::String, Kind::Comment, Kind::Raw, Kind::Boolean};
constexpr auto StringTypes = {Kind::Date,    Kind::Integer, Kind::Float, Kind::String,   Kind::Comment, Kind::Raw,
                              Kind::Boolean, Kind::Bytes,   Kind::Guid,  Kind::TimeSpan, Kind::Uri};
constexpr auto CharTypes = {Kind::Integer, Kind::Float, Kind::String, Kind::Comment, Kind::Raw};
constexpr auto DateTimeTypes = {Kind::Date, Kind::String, Kind::Comment, Kind::Raw};
constexpr auto GuidTypes = {Kind::String, Kind::Comment, Kind::Raw, Kind::Guid, Kind::Bytes};
constexpr auto TimeSpanTypes = {Kind::String, Kind::Comment, Kind::Raw, Kind::TimeSpan};
constexpr auto UriTypes = {Kind::String, Kind::Comment, Kind::Raw, Kind::Uri};

template <class T>
constexpr Target TargetOf;
template <>
constexpr Target TargetOf<bool> = {"Boolean", NumberTypes};
template <>
constexpr Target TargetOf<int8_t> = {"SByte", NumberTypes};
template <>
constexpr Target TargetOf<uint8_t> = {"Byte", NumberTypes};
template <>
constexpr Target TargetOf<int16_t> = {"Int16", NumberTypes};
template <>
constexpr Target TargetOf<uint16_t> = {"UInt16", NumberTypes};
template <>
constexpr Target TargetOf<int32_t> = {"Int32", NumberTypes};
template <>
constexpr Target TargetOf<uint32_t> = {"UInt32", NumberTypes};
template <>
constexpr Target TargetOf<int64_t> = {"Int64", NumberTypes};
template <>
constexpr Target TargetOf<uint64_t> = {"UInt64", NumberTypes};
template <>
constexpr Target TargetOf<float> = {"Single", NumberTypes};
template <>
constexpr Target TargetOf<double> = {"Double", NumberTypes};
template <>
constexpr Target TargetOf<char16_t> = {"Char", CharTypes};
template <>
constexpr Target TargetOf<DateTime> = {"DateTime", DateTimeTypes};
template <>
constexpr Target TargetOf<DateTimeOffset> = {"DateTimeOffset", DateTimeTypes};
template <>
constexpr Target TargetOf<Guid> = {"Guid", GuidTypes};
template <>
constexpr Target TargetOf<TimeSpan> = {"TimeSpan", TimeSpanTypes};
template <>
constexpr Target TargetOf<std::string> = {"String", StringTypes};
template <>
constexpr Target TargetOf<Uri> = {"Uri", UriTypes};

/// Returns what the token holds, or null for a JSON null, which must be allowed by `mayBeNull`.
const SHeld* HeldFor(const SToken& token, const Target& target, bool mayBeNull) {
    // A property without a value stands for itself and is refused below, as no target lists
    // Property.
    const Ptr<SToken> inProperty = token.Type() == Kind::Property ? token.First() : nullptr;
    const SToken& asked = inProperty ? *inProperty : token;
    const auto* value = dynamic_cast<const SValue*>(&asked);
    const Kind kind = asked.Type();
    // Has to come before the search in the target's kinds, which would refuse both null types.
    if (value && mayBeNull && (kind == Kind::Null || kind == Kind::Undefined)) return nullptr;
    if (!value || std::ranges::find(target.kinds, kind) == target.kinds.end())
        throw ArgumentException("Can not convert " + std::string(NameOf(kind)) + " to " + std::string(target.name) +
                                ".");
    // A token of an accepted type can still hold nothing, for example a String without text; it
    // counts as null too. Without mayBeNull the empty value goes on to the conversion.
    if (mayBeNull && value->Value().index() == 0) return nullptr;
    return &value->Value();
}

// Needs only operator<, and puts false before true, which the callers use to sort empty values and
// NaN to the front.
template <class T>
int Order(const T& a, const T& b) {
    return a < b ? -1 : b < a ? 1 : 0;
}

int CompareFloats(const SHeld& left, const SHeld& right) {
    const double a = ToDouble(left), b = ToDouble(right);
    // The tolerance grows with the operands and never falls below about 2.2E-15. So 0.1 + 0.2
    // equals 0.3: they differ by about 5.6E-17, and the tolerance is about 2.4E-15.
    const double near = (std::abs(a) + std::abs(b) + 10.0) * 2.220446049250313E-16;
    // The exact test is needed for equal infinities, whose difference is NaN and so never below
    // the tolerance.
    if (a == b || std::abs(a - b) < near) return 0;
    if (std::isnan(a) || std::isnan(b)) return Order(!std::isnan(a), !std::isnan(b));  // before all numbers
    return Order(a, b);
}

// Compare uses it for its right operand, which must already hold the type, while the left one may
// be converted.
template <class T>
const T& Wanted(const SHeld& held, const char* type) {
    if (const T* value = std::get_if<T>(&held)) return *value;
    throw ArgumentException("Object must be of type " + std::string(type) + ".");
}

}  // namespace

// Never yields Comment, Raw or Undefined: these look like other values once held, so their
// creators must name the type.
STokenType SValue::KindOfHeld(const SHeld& value) { return kindsOfHeld[value.index()]; }

Ptr<SValue> SValue::CreateComment(std::string text) { return Make<SValue>(Kind::Comment, SHeld(std::move(text))); }
// Null and undefined both hold the empty value; only the token type tells them apart.
Ptr<SValue> SValue::CreateNull() { return Make<SValue>(Kind::Null, SHeld()); }
Ptr<SValue> SValue::CreateUndefined() { return Make<SValue>(Kind::Undefined, SHeld()); }

// Gives the bare text, without the quotes and escapes of JSON; a null gives empty text.
std::string SValue::ToString() const { return TextOf(_value); }

// The format applies to the types listed in hasFormats; any other value, unsigned 64-bit numbers
// and DateTimeOffset included, ignores it and gives its plain text.
std::string SValue::Formatted(std::string_view format) const {
    return std::visit(
        [&]<class T>(const T& value) {
            constexpr bool hasFormats = std::is_same_v<T, int64_t> || std::is_floating_point_v<T> ||
                                        std::is_same_v<T, DateTime> || std::is_same_v<T, TimeSpan>;
            if constexpr (hasFormats)
                return ToText(base::Value(value), format);
            else
                return TextOf(value);
        },
        _value);
}

// The token types must match first, so the integer 1 and the float 1.0 are not equal, although
// Compare can order such values.
bool SValue::Equals(const SValue& other) const {
    return this == &other || (_valueType == other._valueType && Compare(_valueType, _value, other._value) == 0);
}

int SValue::Compare(STokenType valueType, const SHeld& a, const SHeld& b) {
    const bool isNone = a.index() == 0, isOtherNone = b.index() == 0;
    // Empty values sort before all others and equal each other. This also settles two nulls, whose
    // type the switch would refuse.
    if (isNone || isOtherNone) return Order(!isNone, !isOtherNone);
    const auto isReal = [](const SHeld& held) {
        return std::holds_alternative<float>(held) || std::holds_alternative<double>(held);
    };
    switch (valueType) {
    case Kind::Comment:
    case Kind::String:
    case Kind::Raw:
        return CompareOrdinal(TextOf(a), TextOf(b));
    case Kind::Integer:
        // One real operand is enough to compare with tolerance; two whole numbers are compared
        // exactly, even a negative one with an unsigned one above the signed range.
        return isReal(a) || isReal(b) ? CompareFloats(a, b) : Order(ToWhole(a), ToWhole(b));
    case Kind::Float:
        return CompareFloats(a, b);
    case Kind::Boolean:
        return Order(ToBool(a), ToBool(b));
    case Kind::Date:
        // The left operand decides: with an offset, both sides are compared in UTC, so 12:00+02:00
        // equals 10:00+00:00. Otherwise local times are compared.
        return std::holds_alternative<DateTimeOffset>(a) ? Order(ToDateTimeOffset(a).Utc(), ToDateTimeOffset(b).Utc())
                                                         : Order(ToDateTime(a), ToDateTime(b));
    case Kind::Bytes: {
        const std::string& other = Wanted<Bytes>(b, "byte[]").data;
        const auto* own = std::get_if<Bytes>(&a);
        if (!own) return -1;
        // Size goes before content: the single byte 2 sorts before the two bytes 1, 1.
        const int bySize = Order(own->data.size(), other.size());
        return bySize ? bySize : Order(own->data, other);  // char traits compare bytes without a sign
    }
    case Kind::Guid:
        return Order(ToGuid(a), Wanted<Guid>(b, "Guid"));
    case Kind::Uri:
        return CompareOrdinal(TextOf(a), Wanted<Uri>(b, "Uri").text);
    case Kind::TimeSpan:
        return Order(ToTimeSpan(a), Wanted<TimeSpan>(b, "TimeSpan"));
    default: {
        const std::string kind(NameOf(valueType));
        throw ArgumentOutOfRangeException("valueType",
                                          "Unexpected value type: " + kind + "\nActual value was " + kind + ".");
    }
    }
}

void SValue::WriteTo(JsonWriter& writer, SConverters converters) const {
    // The first converter that accepts the value decides alone. If it cannot write, the loop ends
    // and the value is written in the standard way, without asking later converters. Empty values
    // never reach a converter.
    if (_value.index() != 0)
        for (const SConverter* converter : converters) {
            if (!converter->CanConvert(_value)) continue;
            if (converter->CanWrite()) return converter->WriteJson(writer, _value);
            break;
        }
    const bool isNone = _value.index() == 0;
    switch (_valueType) {
    case Kind::Comment:
        return writer.WriteComment(TextOf(_value));
    case Kind::Undefined:
        return writer.WriteUndefined();
    case Kind::Raw:
        return writer.WriteRaw(TextOf(_value));
    case Kind::Integer:
        return writer.Write(Convert<int64_t>(_value));
    case Kind::Float:
        return writer.Write(ToDouble(_value));
    case Kind::Boolean:
        return writer.Write(ToBool(_value));
    case Kind::Date:
        return writer.Write(std::holds_alternative<DateTimeOffset>(_value) ? ToDateTimeOffset(_value).ToText()
                                                                           : ToDateTime(_value).ToIso());
    case Kind::Bytes:
        // Checked before the fall through, which would otherwise write any other value as its
        // text. Real bytes become a Base64 string.
        if (!isNone && !std::holds_alternative<Bytes>(_value)) FailCast(_value, "list of bytes");
        [[fallthrough]];
    case Kind::String:
    case Kind::Guid:
    case Kind::Uri:
    case Kind::TimeSpan:
    case Kind::Null:
        return isNone ? writer.WriteNull() : writer.Write(TextOf(_value));
    default: {
        const std::string kind(NameOf(_valueType));
        throw ArgumentOutOfRangeException("TokenType", "Unexpected token type.\nActual value was " + kind + ".");
    }
    }
}

// The conversions of all tokens

template <class T>
T SToken::As() const {
    // Only these two have an empty state to stand for null. For the other types HeldFor never
    // returns null but throws, so T() below is not reached for them.
    constexpr bool mayBeNull = std::is_same_v<T, std::string> || std::is_same_v<T, Uri>;
    const SHeld* held = HeldFor(*this, TargetOf<T>, mayBeNull);
    return held ? Convert<T>(*held) : T();
}

template <class T>
std::optional<T> SToken::AsOptional() const {
    // Null is allowed for each type here; a wrong token type or an unfit value still throws.
    const SHeld* held = HeldFor(*this, TargetOf<T>, true);
    return held ? std::optional<T>(Convert<T>(*held)) : std::nullopt;
}

// Goes by the token type alone and does not look at the held value.
bool SToken::IsNull() const {
    const Ptr<SToken> inProperty = Type() == Kind::Property ? First() : nullptr;
    const Kind kind = inProperty ? inProperty->Type() : Type();
    return kind == Kind::Null || kind == Kind::Undefined;
}

// Outer blanks are ignored, and the first matching row wins. Digits get no special treatment: the
// text "2" throws unless a row has that name.
int64_t EnumValueOf(const SToken& token, const EnumTable& names) {
    const std::string text = token.As<std::string>();
    for (const EnumRow& row : names.rows)
        if (EqualsIgnoringCase(row.name, Trim(text))) return row.value;
    throw ArgumentException("Could not convert '" + text + "' to " + std::string(names.type) + ".");
}

// The template bodies are visible only here, so other files can link just the types listed below.
// A new type needs an entry there, a TargetOf with its name and kinds, and a fitting branch in
// Convert, whose last branch returns text.
#define CONVERSION(Unused, T)         \
    template T SToken::As<T>() const; \
    template std::optional<T> SToken::AsOptional<T>() const;
EACH(CONVERSION, , bool, int8_t, uint8_t, int16_t, uint16_t, int32_t, uint32_t, int64_t, uint64_t, float, double,
     char16_t, DateTime, DateTimeOffset, Guid, TimeSpan, std::string, Uri)

}  // namespace Diza
