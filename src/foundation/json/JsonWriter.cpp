/*
 * Builds JSON in one string while a stack of contexts tracks the open containers. Values go
 * through BeginValue and names through BeginItem, which put in the commas and line breaks, so
 * callers only name the pieces in order. The bottom context stands for the top level and stays
 * until Reset. Once the outermost container is closed, further pieces that pass through Require
 * are refused until Reset is called.
 */
#include "foundation/json/JsonWriter.h"

#include "base/text.h"
#include "foundation/json/JsonException.h"

namespace Diza {

namespace {

constexpr std::array<bool, 256> PlainCharacters() {
    std::array<bool, 256> isPlain{};
    // Printable ASCII except the quote and the backslash can be copied as it is; AppendText
    // escapes the rest.
    for (int c = ' '; c <= '~'; ++c) isPlain[static_cast<size_t>(c)] = c != '"' && c != '\\';
    return isPlain;
}
constexpr auto isPlain = PlainCharacters();

void AppendUnit(std::string& json, char16_t unit) {
    static constexpr char digits[] = "0123456789ABCDEF";
    json += {'\\', 'u', digits[unit >> 12], digits[unit >> 8 & 15], digits[unit >> 4 & 15], digits[unit & 15]};
}

template <class T>
void AppendWhole(std::string& json, T number) {
    // The longest 64-bit number takes 20 characters, sign included, so to_chars can't run out of
    // room.
    char digits[24];
    json.append(digits, std::to_chars(digits, digits + sizeof digits, number).ptr);
}

/// As "%.15G" gives it, and ".0" behind what would look like a whole number.
void AppendDouble(std::string& json, double number) {
    constexpr int digits = 15;
    // Below 1e15 a whole number fits int64_t exactly. The sign is written apart so that negative
    // zero comes out as -0.0.
    if (std::abs(number) < 1e15 && number == std::trunc(number)) {
        if (std::signbit(number)) json += '-';
        AppendWhole(json, static_cast<int64_t>(std::abs(number)));
        json += ".0";
        return;
    }
    // "1.2345e-07": the shortest form is the one wanted, unless it is too long.
    char text[40];
    char* end = std::to_chars(text, text + sizeof text, number, std::chars_format::scientific).ptr;
    const char* exponentMark = std::find(text, end, 'e');
    // 15 digits, a point and perhaps a minus are allowed. 0.1 + 0.2 gives 3.0000000000000004e-01,
    // which is longer, is rounded to 3.00000000000000e-01 and ends as 0.3.
    if (exponentMark - text > digits + 1 + (text[0] == '-')) {
        end = std::to_chars(text, text + sizeof text, number, std::chars_format::scientific, digits - 1).ptr;
        exponentMark = std::find(text, end, 'e');
    }
    int exponent = 0;
    // from_chars accepts a minus sign but no plus, so the plus is skipped.
    std::from_chars(exponentMark + 1 + (exponentMark[1] == '+'), end, exponent);
    const char* first = text;
    if (*first == '-') json += *first++;
    std::string mantissa(1, *first);  // its digits alone
    if (exponentMark - first > 2) mantissa.append(first + 2, exponentMark);
    // Zero was dealt with above, so the first digit is not 0 and at least one digit remains.
    mantissa.resize(mantissa.find_last_not_of('0') + 1);

    // Very small and very large numbers keep an exponent of at least two digits: 1.5e-7 becomes
    // 1.5E-07.
    if (exponent < -4 || exponent >= digits) {
        json += mantissa[0];
        if (mantissa.size() > 1) json.append(1, '.').append(mantissa, 1);
        json += exponent < 0 ? "E-" : "E+";
        if (std::abs(exponent) < 10) json += '0';
        AppendWhole(json, std::abs(exponent));
    } else if (exponent < 0) {
        // For 0.0025 the exponent is -3: two zeros go between the point and the digits 25.
        json.append("0.").append(static_cast<size_t>(-exponent - 1), '0').append(mantissa);
    } else {
        const size_t whole = static_cast<size_t>(exponent) + 1;
        // Rounding can leave fewer digits than the whole part needs. 100.00000000000001 is cut to
        // the digit 1 with exponent 2, padded to 1000 and written as 100.0.
        if (mantissa.size() <= whole) mantissa.resize(whole + 1, '0');
        json.append(mantissa, 0, whole).append(1, '.').append(mantissa, whole);
    }
}

}  // namespace

void JsonWriter::Reset() {
    _text.clear();
    // One context always remains, so back() is valid everywhere. The settings are not touched.
    _contexts.assign(1, {});
    _hasReachedEnd = false;
}

void JsonWriter::Require(bool fits, const char* fault) const {
    if (_hasReachedEnd) throw JsonException("A complete JSON symbol has already been written");
    if (!fits) throw JsonException(fault);
}

void JsonWriter::BeginValue() {
    WriterContext& context = _contexts.back();
    // The value of a member follows its name directly, without comma or line break.
    if (std::exchange(context.isExpectingValue, false)) return;
    const bool isElement = context.end == ']' || context.end == ')';
    // Switching validate off loosens this check alone; names and brackets are still checked.
    if (validate) Require(isElement, "Can't add a value here");
    if (isElement) BeginItem(context);
}

void JsonWriter::BeginItem(WriterContext& context) {
    if (!std::exchange(context.isFirst, false)) _text += ',';
    if (pretty_print) BeginLine(_contexts.size() - 1);
}

void JsonWriter::BeginLine(size_t level) {
    _text += '\n';
    _text.append(level * static_cast<size_t>(std::max(indent_value, 0)), indent_character);
}

void JsonWriter::Open(char start, char end) {
    const WriterContext& context = _contexts.back();
    // The reference must not be used after the push_back below, which may move the contexts.
    Require(context.end != '}' || context.isExpectingValue, "Expected a property");
    // The top level is neither an array nor a constructor, so BeginValue would refuse the
    // outermost container.
    if (context.end != 0) BeginValue();
    _text += start;
    _contexts.push_back({end});
}

void JsonWriter::Close() {
    // An empty container stays on one line. The container is still on the stack here, so its own
    // level is the size less 2.
    if (pretty_print && !_contexts.back().isFirst) BeginLine(_contexts.size() - 2);
    _text += _contexts.back().end;
    _contexts.pop_back();
    _hasReachedEnd = _contexts.size() == 1;
}

void JsonWriter::WriteObjectEnd() {
    Require(_contexts.back().end == '}' && !_contexts.back().isExpectingValue, "Can't close an object here");
    Close();
}

void JsonWriter::WriteArrayEnd() {
    Require(_contexts.back().end == ']', "Can't close an array here");
    Close();
}

void JsonWriter::WritePropertyName(std::string_view name) {
    WriterContext& context = _contexts.back();
    Require(context.end == '}' && !context.isExpectingValue, "Can't add a property here");
    BeginItem(context);
    AppendText(name);
    _text += pretty_print ? ": " : ":";
    // Lets the next value through BeginValue and keeps the object from being closed before it is
    // written.
    context.isExpectingValue = true;
}

void JsonWriter::Write(std::string_view text) {
    BeginValue();
    AppendText(text);
}

void JsonWriter::Write(bool value) {
    BeginValue();
    _text += value ? "true" : "false";
}

void JsonWriter::Write(int64_t value) {
    BeginValue();
    AppendWhole(_text, value);
}

void JsonWriter::Write(uint64_t value) {
    BeginValue();
    AppendWhole(_text, value);
}

void JsonWriter::Write(double value) {
    // Checked before BeginValue, so a refused number leaves no comma behind.
    if (!std::isfinite(value)) throw JsonException("JSON has no word for a number that is not finite");
    BeginValue();
    AppendDouble(_text, value);
}

void JsonWriter::WriteNull() { WriteRaw("null"); }

void JsonWriter::WriteRaw(std::string_view json) {
    // The piece counts as one value for the commas, whatever it contains; its text is not checked.
    BeginValue();
    _text += json;
}

void JsonWriter::WriteConstructorStart(std::string_view name) {
    BeginValue();
    _text.append("new ").append(name) += '(';
    // Arguments are separated like array elements, because BeginValue treats this bracket as it
    // does ']'.
    _contexts.push_back({')'});
}

void JsonWriter::WriteConstructorEnd() {
    Require(_contexts.back().end == ')', "Can't close a constructor here");
    Close();
}

void JsonWriter::WriteComment(std::string_view text) {
    // The context stays as it is, so a comment does not affect where commas go.
    if (pretty_print) BeginLine(_contexts.size() - 1);
    _text += "/*" + ReplaceAll(text, "*/", "* /") + "*/";  // or it would end in the middle
}

void JsonWriter::AppendText(std::string_view text) {
    // The two lists match by position: the character at an index is written as a backslash and the
    // letter at the same index.
    static constexpr std::string_view escaped = "\"\\\b\t\n\f\r", letters = "\"\\btnfr";
    _text += '"';
    for (size_t at = 0; at < text.size();) {
        const size_t plain = at;
        while (at < text.size() && isPlain[static_cast<unsigned char>(text[at])]) ++at;
        _text.append(text.data() + plain, at - plain);
        if (at == text.size()) break;
        if (const size_t letter = escaped.find(text[at]); letter != escaped.npos) {
            _text += {'\\', letters[letter]};
            ++at;
            continue;
        }
        // Moves at past the whole character, which may take several bytes.
        const char32_t character = NextCharacter(text, at);
        if (character >= 0x10000) {
            AppendUnit(_text, static_cast<char16_t>(0xD800 + ((character - 0x10000) >> 10)));
            AppendUnit(_text, static_cast<char16_t>(0xDC00 + ((character - 0x10000) & 0x3FF)));
        } else {
            AppendUnit(_text, static_cast<char16_t>(character));
        }
    }
    _text += '"';
}

}  // namespace Diza
