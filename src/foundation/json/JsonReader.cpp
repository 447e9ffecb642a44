/*
 * Turns JSON text into tokens in two layers. Lexer cuts the text into punctuation, strings,
 * numbers and words; JsonReader checks their order with a single expected state and a stack of
 * closing brackets, and converts scalars. Both keep only a view of the text and go forward through
 * it once. Faults are reported through Lexer::Fail, which puts line and column in front. Plain
 * runs both layers, first to check the document and then to write it again without comments.
 */
#include "foundation/json/JsonReader.h"

#include "base/text.h"
#include "engine/json/Json.h"
#include "foundation/json/JsonException.h"

namespace Diza {

namespace {

constexpr size_t MaxDepth = 200;  // as many as the engine reads

bool IsDigit(char c) { return c >= '0' && c <= '9'; }

// The named tokens start at 65536, above any character code, so a bracket can't be mistaken for
// one of them.
ParserToken Punctuation(char c) { return static_cast<ParserToken>(c); }

JsonReader::Scalar NumberOf(const Lexer& lexer) {
    const std::string_view raw = lexer.Raw();
    const char *first = raw.data(), *last = first + raw.size();
    // A point or an exponent makes it a double, even for a whole value such as 1e2. The copy is
    // needed because strtod wants a terminated string and raw is only a view.
    if (raw.find_first_of(".eE") != raw.npos) {
        const double number = std::strtod(std::string(raw).c_str(), nullptr);
        if (!std::isfinite(number)) lexer.Fail(lexer.Start(), "the number is too big");
        return number;
    }
    int64_t whole = 0;
    uint64_t big = 0;
    if (std::from_chars(first, last, whole).ec == std::errc()) {
        // The cast back and forth tells whether an int is enough: 3000000000 turns into
        // -1294967296, differs, and stays an int64_t.
        const int small = static_cast<int>(whole);
        return small == whole ? JsonReader::Scalar(small) : JsonReader::Scalar(whole);
    }
    // Reached when int64_t is too small. A negative number also fails here, since from_chars takes
    // no minus sign for an unsigned type, and becomes the int 0.
    return std::from_chars(first, last, big).ec == std::errc() ? JsonReader::Scalar(big) : JsonReader::Scalar(0);
}

}  // namespace

// Lexer

bool Lexer::NextToken() {
    SkipBlanks();
    // Set after the blanks, so that Start and Raw cover the token alone. At the end of the text
    // _token keeps its old value; callers must go by the result.
    _start = _at;
    if (_at == _text.size()) return false;
    const char c = _text[_at];
    switch (c) {
    case '{':
    case '}':
    case '[':
    case ']':
    case ',':
    case ':':
        ++_at;
        _token = Punctuation(c);
        break;
    case '\'':
        if (!AllowSingleQuotedStrings) FailHere();
        [[fallthrough]];
    case '"':
        // The opening quote is passed on because only the same one closes the string: 'say "hi"'
        // needs no escapes.
        ReadString(c);
        break;
    case 't':
        ReadWord("true", ParserToken::True);
        break;
    case 'f':
        ReadWord("false", ParserToken::False);
        break;
    case 'n':
        ReadWord("null", ParserToken::Null);
        break;
    default:
        ReadNumber();
    }
    return true;
}

void Lexer::SkipBlanks() {
    if (_at == 0 && _text.starts_with("\xEF\xBB\xBF")) _at = 3;  // editors like to put it there
    for (;;) {
        while (_at < _text.size() && (_text[_at] == ' ' || (_text[_at] >= '\t' && _text[_at] <= '\r'))) ++_at;
        // With comments switched off the slash is left for NextToken, which refuses it as the
        // start of a number.
        if (_at == _text.size() || _text[_at] != '/' || !AllowComments) return;
        ++_at;
        if (Now() == '/') {
            // Without a line break find gives npos, which min turns into the end of the text.
            _at = std::min(_text.find('\n', _at), _text.size());
        } else if (Now() == '*') {
            const size_t end = _text.find("*/", _at + 1);
            _at = end == _text.npos ? _text.size() : end + 2;
        } else {
            FailHere();
        }
    }
}

void Lexer::ReadString(char quote) {
    _string.clear();
    ++_at;
    for (;;) {
        // Plain characters are copied in whole runs; only a quote, a backslash or the end of the
        // text stops a run. At the end Now throws, which is how a string without its closing quote
        // is reported.
        const size_t plain = _at;
        while (_at < _text.size() && _text[_at] != quote && _text[_at] != '\\') ++_at;
        _string.append(_text, plain, _at - plain);
        if (Now() == quote) break;
        ReadEscape();
    }
    ++_at;
    _token = ParserToken::CharSeq;
}

void Lexer::ReadEscape() {
    // The two lists match by position: the letter at an index stands for the character at the same
    // index.
    static constexpr std::string_view letters = "bfnrt", characters = "\b\f\n\r\t";
    ++_at;
    const char c = Now();
    if (c == 'u') {
        char32_t character = ReadUnit();
        if (character >= 0xD800 && character < 0xDC00 && _text.substr(_at + 1, 2) == "\\u") {
            _at += 2;
            const char32_t second = ReadUnit();
            if (second >= 0xDC00 && second < 0xE000) {
                character = 0x10000 + ((character - 0xD800) << 10) + (second - 0xDC00);
            } else {
                AppendCharacter(_string, U'\xFFFD');
                character = second;
            }
        }
        AppendCharacter(_string, character >= 0xD800 && character < 0xE000 ? U'\xFFFD' : character);
    } else if (const size_t letter = letters.find(c); letter != letters.npos) {
        _string += characters[letter];
    } else if (c == '"' || c == '\'' || c == '\\' || c == '/') {
        _string += c;
    } else {
        FailHere();
    }
    ++_at;
}

/// Reads four hexadecimal digits, and stays on the last one.
unsigned Lexer::ReadUnit() {
    unsigned unit = 0;
    for (int i = 0; i < 4; ++i) {
        ++_at;
        const char c = Now();
        // Setting this bit turns A to F into a to f, and no character other than those letters
        // lands in that range.
        const char small = static_cast<char>(c | 0x20);
        if (IsDigit(c))
            unit = unit * 16 + static_cast<unsigned>(c - '0');
        else if (small >= 'a' && small <= 'f')
            unit = unit * 16 + static_cast<unsigned>(small - 'a' + 10);
        else
            FailHere();
    }
    return unit;
}

void Lexer::ReadNumber() {
    // NextToken sends every character it doesn't know here, so a stray letter is refused by
    // ReadDigits.
    if (_text[_at] == '-') ++_at;
    // Nothing but a point or an exponent may continue a leading zero: in 012 the 1 fails the check
    // at the end.
    if (Now() == '0')
        ++_at;
    else
        ReadDigits();
    if (_at < _text.size() && _text[_at] == '.') {
        ++_at;
        ReadDigits();
    }
    if (_at < _text.size() && (_text[_at] == 'e' || _text[_at] == 'E')) {
        ++_at;
        if (Now() == '+' || Now() == '-') ++_at;
        ReadDigits();
    }
    // A number must be followed by a blank, a comma, a closing bracket, the slash of a comment, or
    // the end of the text. So 12abc is one fault at the a and not two tokens.
    if (_at < _text.size() && std::string_view(" \t\n\v\f\r,]}/").find(_text[_at]) == std::string_view::npos)
        FailHere();
    _token = ParserToken::Number;
}

void Lexer::ReadDigits() {
    // At least one digit is required, which refuses "-", "1." and "1e" without more.
    if (!IsDigit(Now())) FailHere();
    while (_at < _text.size() && IsDigit(_text[_at])) ++_at;
}

void Lexer::ReadWord(std::string_view word, ParserToken token) {
    for (const char letter : word) {
        if (Now() != letter) FailHere();
        ++_at;
    }
    _token = token;
}

char Lexer::Now() const {
    // Use this where a character must follow: it reports the end of the text as truncated input.
    // Where the text may end, the callers compare _at with the size first.
    if (_at >= _text.size()) Fail(_text.size(), JsonReader::Truncated);
    return _text[_at];
}

void Lexer::FailHere() const {
    // Takes the whole character, which can be several bytes long, so that the message does not cut
    // it apart.
    size_t end = _at;
    NextCharacter(_text, end);
    Fail(_at, "Invalid character '" + std::string(_text.substr(_at, end - _at)) + "' in input string");
}

void Lexer::Fail(size_t at, std::string_view fault) const {
    const std::string_view before = _text.substr(0, at);
    const auto line = 1 + std::ranges::count(before, '\n');
    const size_t column = 1 + Length(before.substr(before.rfind('\n') + 1));
    const std::string place = "line " + std::to_string(line) + ":" + std::to_string(column);
    JsonException error(place + ": " + std::string(fault));
    error.AddData("place", place);
    throw error;
}

// JsonReader

bool JsonReader::Read() {
    if (_expected == Expected::Nothing) return false;
    // Colons and commas only change the expected state and go round again; other accepted tokens
    // return. {"a":1} gives ObjectStart, PropertyName, Int and ObjectEnd, then false.
    do {
        if (!_lexer.NextToken()) {
            // The text may end only before the document begins; that counts as an empty document.
            if (_expected != Expected::Document) _lexer.Fail(_lexer.End(), JsonReader::Truncated);
            _expected = Expected::Nothing;
            _token = JsonToken::None;
            return false;
        }
        const ParserToken token = _lexer.Token();
        switch (_expected) {
        case Expected::Colon:
            if (token != Punctuation(':')) Refuse();
            _expected = Expected::Value;
            continue;
        case Expected::SeparatorOrEnd:
            if (token == Punctuation(',')) {
                // After a comma the closing bracket is not accepted, so {"a":1,} is refused. Only
                // an opening bracket leads to the states that allow an end.
                _expected = _ends.back() == '}' ? Expected::Name : Expected::Value;
                continue;
            }
            if (token != Punctuation(_ends.back())) Refuse();
            Close(_ends.back() == '}' ? JsonToken::ObjectEnd : JsonToken::ArrayEnd);
            return true;
        case Expected::NameOrEnd:
            if (token == Punctuation('}')) {
                Close(JsonToken::ObjectEnd);
                return true;
            }
            [[fallthrough]];
        case Expected::Name:
            if (token != ParserToken::CharSeq) Refuse();
            _value = _lexer.StringValue();
            _token = JsonToken::PropertyName;
            _expected = Expected::Colon;
            return true;
        case Expected::ValueOrEnd:
            if (token == Punctuation(']')) {
                Close(JsonToken::ArrayEnd);
                return true;
            }
            [[fallthrough]];
        default:
            ReadValue();
            return true;
        }
    } while (true);
}

void JsonReader::Open(char end, JsonToken token, Expected next) {
    // 200 containers may be open at once; the next one is refused.
    if (_ends.size() == MaxDepth) _lexer.Fail(_lexer.Start(), "nested too deep");
    _ends.push_back(end);
    _value = {};
    _token = token;
    _expected = next;
}

void JsonReader::Close(JsonToken token) {
    _ends.pop_back();
    _value = {};
    _token = token;
    // Closing the outermost container ends the document, so Read never looks at the text behind
    // it.
    _expected = _ends.empty() ? Expected::Nothing : Expected::SeparatorOrEnd;
}

void JsonReader::ReadValue() {
    const ParserToken token = _lexer.Token();
    if (token == Punctuation('{')) return Open('}', JsonToken::ObjectStart, Expected::NameOrEnd);
    if (token == Punctuation('[')) return Open(']', JsonToken::ArrayStart, Expected::ValueOrEnd);
    // The top of a document must be an object or an array; a scalar is refused here.
    if (_expected == Expected::Document) Refuse();
    switch (token) {
    case ParserToken::Number:
        _value = NumberOf(_lexer);
        // Long covers both int64_t and uint64_t, so its users must look at which one the value
        // holds.
        _token = std::holds_alternative<int>(_value)      ? JsonToken::Int
                 : std::holds_alternative<double>(_value) ? JsonToken::Double
                                                          : JsonToken::Long;
        break;
    case ParserToken::CharSeq:
        _value = _lexer.StringValue();
        _token = JsonToken::String;
        break;
    case ParserToken::True:
    case ParserToken::False:
        _value = token == ParserToken::True;
        _token = JsonToken::Boolean;
        break;
    case ParserToken::Null:
        _value = {};
        _token = JsonToken::Null;
        break;
    default:
        Refuse();
    }
    _expected = Expected::SeparatorOrEnd;
}

void JsonReader::Refuse() const {
    ParserToken token = _lexer.Token();
    if (token == ParserToken::CharSeq) token = Punctuation('"');  // its first quote is what does not fit
    // Punctuation has no name and appears as its character code: a misplaced comma is reported as
    // token '44'.
    const std::string name(token > ParserToken::None ? NameOf(token) : std::to_string(static_cast<int>(token)));
    _lexer.Fail(_lexer.Start(), "Invalid token '" + name + "' in input string");
}

std::string JsonReader::Plain(std::string_view json) {
    // This pass checks the grammar and finds where the document ends. The loop below uses the
    // lexer alone and relies on that.
    JsonReader reader(json);
    while (reader.Read()) {
    }
    std::string plain;
    plain.reserve(json.size());
    Lexer lexer(json.substr(0, reader.End()));
    size_t at = 0;
    while (lexer.NextToken()) {
        // Blanks and comments become one space per byte, and line breaks stay, so each token keeps
        // its line.
        for (const char c : json.substr(at, lexer.Start() - at)) plain += c == '\n' ? c : ' ';
        at = lexer.End();
        if (lexer.Token() == ParserToken::CharSeq)
            engine::Json::AppendText(plain, lexer.StringValue());
        else if (lexer.Token() == ParserToken::Number && std::holds_alternative<int>(NumberOf(lexer)))
            plain += std::to_string(std::get<int>(NumberOf(lexer)));  // 0 for one that is too long
        else
            plain += lexer.Raw();
    }
    return plain;
}

}  // namespace Diza
