#include "base/format.h"
#include "base/numbers.h"
#include "base/text.h"
#include <algorithm>
#include <charconv>

namespace base {

namespace {

constexpr int maxNumber = 1'000'000;  // the largest argument index or width; a larger number counts as malformed

/// A number as decimal digits: 0.DIGITS * 10^scale. Zero has no digits.
struct Digits {
    std::string digits;
    int scale = 0;
    bool isNegative = false;

    /// Rounds to `count` digits, and halves up.
    void Round(int count) {
        if (count >= static_cast<int>(digits.size())) return;
        const bool up = count >= 0 && digits[count] >= '5';
        digits.resize(std::max(count, 0));
        if (up) {
            while (!digits.empty() && digits.back() == '9') digits.pop_back();
            if (digits.empty()) {
                digits = "1";
                ++scale;
            } else {
                ++digits.back();
            }
        }
        Trim();
    }
    void Trim() {
        digits.erase(digits.find_last_not_of('0') + 1);
        if (digits.empty()) {
            scale = 0;
            isNegative = false;
        }
    }
    /// The digit at a place. Places count from 1 leftwards before the decimal point, and from 0 downwards after it.
    char At(int place) const {
        const int index = scale - place;
        return index >= 0 && index < static_cast<int>(digits.size()) ? digits[index] : '0';
    }
};

Digits DigitsOf(int64_t value) {
    Digits made;
    made.digits = std::to_string(value);
    made.isNegative = value < 0;
    if (made.isNegative) made.digits.erase(0, 1);
    made.scale = static_cast<int>(made.digits.size());
    made.Trim();
    return made;
}

/// Rounds to the digits that people see, 15 for a double and 7 for a float. The exact binary fraction would round 2.675
/// down.
template <class T>
Digits DigitsOf(T value, int precision) {
    Digits made;
    char buffer[48];
    const auto end = std::to_chars(buffer, std::end(buffer), value, std::chars_format::scientific, precision - 1).ptr;
    std::string_view written(buffer, end);
    made.isNegative = written.starts_with('-');
    if (made.isNegative) written.remove_prefix(1);
    const size_t exponent = written.find('e');
    made.digits = std::string(1, written[0]) + std::string(written.substr(2, exponent - 2));
    made.scale = ParseInt(written.substr(exponent + 1)).value_or(0) + 1;
    made.Trim();
    return made;
}

/// One parsed section of a number format, which has up to three.
struct Section {
    struct Piece {
        char kind;  // '0', '#', '.', or 't' for text
        std::string_view text = {};
    };
    std::vector<Piece> pieces;
    int whole = 0;     // digit places before the point
    int minWhole = 0;  // the minimum number of digits before the point
    int decimals = 0;
    int minDecimals = 0;
    int shift = 0;  // multiplies by 10^shift, for "%" and trailing commas
    bool hasGroups = false;
};

Section ReadSection(std::string_view format) {
    Section section;
    bool isBehindPoint = false;
    int commas = 0;  // the number of commas since the last digit place
    for (size_t at = 0; at < format.size(); ++at) {
        const char c = format[at];
        if (c == '0' || c == '#') {
            section.pieces.push_back({c});
            if (isBehindPoint) {
                ++section.decimals;
                if (c == '0') section.minDecimals = section.decimals;
            } else {
                section.hasGroups |= commas > 0;
                commas = 0;
                ++section.whole;
                if (c == '0' || section.minWhole > 0) ++section.minWhole;
            }
        } else if (c == '.') {
            if (!isBehindPoint) section.pieces.push_back({'.'});
            isBehindPoint = true;
        } else if (c == ',') {
            commas += section.whole > 0 && !isBehindPoint;
        } else if (c == '\'' || c == '"') {
            const size_t end = std::min(format.find(c, at + 1), format.size());
            section.pieces.push_back({'t', format.substr(at + 1, end - at - 1)});
            at = end;
        } else if (c == '\\') {
            section.pieces.push_back({'t', format.substr(std::min(at + 1, format.size()), 1)});
            ++at;
        } else {
            if (c == '%') section.shift += 2;
            section.pieces.push_back({'t', format.substr(at, 1)});
        }
    }
    section.shift -= 3 * commas;
    return section;
}

std::vector<std::string_view> SplitSections(std::string_view format) {
    std::vector<std::string_view> sections;
    size_t start = 0;
    char quote = 0;
    for (size_t at = 0; at < format.size(); ++at) {
        const char c = format[at];
        if (quote)
            quote = c == quote ? 0 : quote;
        else if (c == '\'' || c == '"')
            quote = c;
        else if (c == '\\')
            ++at;
        else if (c == ';') {
            sections.push_back(format.substr(start, at - start));
            start = at + 1;
        }
    }
    sections.push_back(format.substr(start));
    return sections;
}

std::string Write(const Digits& number, const Section& section) {
    std::string text;
    const int shown = std::max(number.digits.empty() ? 0 : number.scale, section.minWhole);  // digits before the point
    const int decimals = std::max(static_cast<int>(number.digits.size()) - number.scale, section.minDecimals);
    int place = std::max(shown, section.whole);  // of the next digit; the first digit place takes all surplus ones
    int toCome = section.whole;                  // the remaining digit places before the point
    int decimal = 0;
    const auto add = [&](int at) {
        text += number.At(at);
        if (section.hasGroups && at > 1 && at % 3 == 1) text += ',';
    };
    for (const Section::Piece& piece : section.pieces) {
        if (piece.kind == 't') {
            text += piece.text;
        } else if (piece.kind == '.') {
            for (; section.whole == 0 && place > 0; --place)  // ".00" still shows the digits before the point
                add(place);
            if (decimals > 0 && section.decimals > 0) text += '.';
        } else if (toCome > 0) {
            --toCome;
            for (; place > toCome; --place)
                if (place <= shown) add(place);
        } else if (decimal++ < decimals) {
            text += number.At(1 - decimal);
        }
    }
    return text;
}

std::string ByPattern(const Digits& number, std::string_view format) {
    const auto sections = SplitSections(format);
    const auto choose = [&](size_t wanted) {
        return wanted < sections.size() && !sections[wanted].empty() ? wanted : 0;
    };
    size_t chosen = choose(number.digits.empty() ? 2 : number.isNegative ? 1 : 0);
    while (true) {
        const Section section = ReadSection(sections[chosen]);
        Digits rounded = number;
        if (!rounded.digits.empty()) {
            rounded.scale += section.shift;
            rounded.Round(rounded.scale + section.decimals);
            if (rounded.digits.empty() && choose(2) != 0 && chosen != 2) {
                chosen = 2;  // a number that rounds to zero uses the section for zero
                continue;
            }
        }
        return (rounded.isNegative && chosen == 0 ? "-" : "") + Write(rounded, section);
    }
}

/// The number in a format such as "F2", or `usual` if there is only a letter.
int DigitCount(std::string_view format, int usual) {
    return format.size() == 1 ? usual : ParseInt(format.substr(1)).value_or(0);
}

bool IsLetterFormat(std::string_view format) {
    const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
    const auto isLetter = [](char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); };
    return format.size() <= 3 && isLetter(format[0]) && std::all_of(format.begin() + 1, format.end(), isDigit);
}

[[noreturn]] void ThrowUnknown(std::string_view format) {
    throw GameError("no such number format: " + std::string(format));
}

template <class T>
std::string NumberText(T value, const Digits& digits, std::string_view format) {
    if (!IsLetterFormat(format)) return ByPattern(digits, format);
    const auto decimals = [&](int usual) {
        const int count = DigitCount(format, usual);
        return count > 0 ? '.' + std::string(count, '0') : std::string();
    };
    switch (format[0] & ~0x20) {
    case 'F':
        return ByPattern(digits, '0' + decimals(2));
    case 'N':
        return ByPattern(digits, "#,##0" + decimals(2));
    case 'P':
        return ByPattern(digits, "#,##0" + decimals(2) + " %");
    case 'G':
        if (format.size() == 1) return ToText(Value(value));
        break;
    case 'R':
        if constexpr (std::is_floating_point_v<T>) return ShortestText(value);
        break;
    case 'D':
        if constexpr (std::is_integral_v<T>)
            return ByPattern(digits, std::string(std::max(DigitCount(format, 1), 1), '0'));
        break;
    case 'X':
        if constexpr (std::is_integral_v<T>) {
            char buffer[16];
            const auto end =
                std::to_chars(buffer, std::end(buffer), static_cast<std::make_unsigned_t<T>>(value), 16).ptr;
            const std::string hex = PadLeft({buffer, end}, DigitCount(format, 1), '0');
            return format[0] == 'X' ? ToUpper(hex) : hex;
        }
        break;
    }
    ThrowUnknown(format);
}

/// Fills the placeholders of a text one after the other.
class FormatReader {
public:
    explicit FormatReader(std::string_view text) : _text(text) {}

    std::string Fill(const Value::List& args) {
        std::string filled;
        filled.reserve(_text.size() + 16 * args.size());
        while (_at < _text.size()) {
            const size_t brace = std::min(_text.find_first_of("{}", _at), _text.size());
            filled += _text.substr(_at, brace - _at);
            _at = brace;
            if (_at == _text.size()) break;
            const char c = _text[_at++];
            if (Next() == c) {
                filled += c;
                ++_at;
            } else if (c == '{') {
                AddPlace(filled, args);
            } else {
                ThrowBroken();
            }
        }
        return filled;
    }

private:
    char Next() const { return _at < _text.size() ? _text[_at] : '\0'; }
    void SkipBlanks() {
        while (Next() == ' ') ++_at;
    }
    bool Take(char c) { return Next() == c && ++_at; }

    int Number() {
        if (Next() < '0' || Next() > '9') ThrowBroken();
        int number = 0;
        for (; Next() >= '0' && Next() <= '9'; ++_at) {
            number = number * 10 + (Next() - '0');
            if (number > maxNumber) ThrowBroken();
        }
        SkipBlanks();
        return number;
    }

    void AddPlace(std::string& filled, const Value::List& args) {
        const size_t index = Number();
        size_t width = 0;
        bool isLeft = false;
        if (Take(',')) {
            SkipBlanks();
            isLeft = Take('-');
            width = Number();
        }
        std::string_view format;
        if (Take(':')) {
            const size_t end = _text.find_first_of("{}", _at);
            if (end == _text.npos || _text[end] == '{') ThrowBroken();
            format = _text.substr(_at, end - _at);
            _at = end;
        }
        if (!Take('}')) ThrowBroken();
        if (index >= args.size())
            throw GameError("argument " + std::to_string(index) + " of " + std::to_string(args.size()) +
                            " for the text: " + std::string(_text));
        const std::string text = ToText(args[index], format);
        const size_t length = width > 0 ? Length(text) : 0;
        const std::string blanks(width > length ? width - length : 0, ' ');
        filled += isLeft ? text + blanks : blanks + text;
    }

    [[noreturn]] void ThrowBroken() const { throw GameError("broken braces in the text: " + std::string(_text)); }

    std::string_view _text;
    size_t _at = 0;
};

}  // namespace

std::string Format(std::string_view format, const Value::List& args) { return FormatReader(format).Fill(args); }

std::string ToText(const Value& value) {
    if (const auto* text = value.Find<std::string>()) return *text;
    if (const auto* whole = value.Find<int>()) return std::to_string(*whole);
    if (const auto* whole = value.Find<int64_t>()) return std::to_string(*whole);
    if (const auto* number = value.Find<float>()) return PlainText(*number);
    if (const auto* number = value.Find<double>()) return PlainText(*number);
    if (const auto* flag = value.Find<bool>()) return *flag ? "True" : "False";
    if (const auto* named = value.Find<Value::Enum>())
        return named->Name().empty() ? std::to_string(named->value) : std::string(named->Name());
    if (const auto* moment = value.Find<DateTime>()) return moment->ToText();
    if (const auto* span = value.Find<TimeSpan>()) return span->ToText();
    if (const auto* thing = value.Find<Value::Thing>())
        return thing->IsThere() ? ReadableName(thing->type->name()) : std::string();
    if (const auto* list = value.Find<Value::List>()) return "a list of " + std::to_string(list->size());
    if (const auto* map = value.Find<Value::Map>()) return "a map of " + std::to_string(map->Count());
    return {};
}

std::string ToText(const Value& value, std::string_view format) {
    if (format.empty()) return ToText(value);
    if (const size_t bar = format.find('|'); bar != format.npos)
        return std::string(ToText(value) == "1" ? format.substr(0, bar) : format.substr(bar + 1));
    if (const auto* whole = value.Find<int>()) return NumberText(*whole, DigitsOf(*whole), format);
    if (const auto* whole = value.Find<int64_t>()) return NumberText(*whole, DigitsOf(*whole), format);
    if (const auto* number = value.Find<float>())
        return std::isfinite(*number) ? NumberText(*number, DigitsOf(*number, 7), format) : PlainText(*number);
    if (const auto* number = value.Find<double>())
        return std::isfinite(*number) ? NumberText(*number, DigitsOf(*number, 15), format) : PlainText(*number);
    return ToText(value);
}

}  // namespace base
