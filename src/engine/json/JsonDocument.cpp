#include "base/Guard.h"
#include "base/text.h"
#include "engine/json/Json.h"
#include <simdjson.h>

// Parsed texts and their nodes.
namespace engine {
namespace {

// Places in a text

/// Scans a text a second time to find the place of a value or the first syntax error. It is used only for errors.
class Tracer {
public:
    /// `word` is the value's index in the parsed document, whose words are in the order of the text.
    Tracer(std::string_view text, uint32_t word) : _text(text), _target(word) {
        _isOver = !Value(0) || _isOver || Rest();
    }

    size_t At() const { return _at; }
    const std::string& Path() const { return _path; }
    /// Empty if there is no syntax error.
    const std::string& Fault() const { return _fault; }

private:
    // These return false when the scan is over, because the place or an error was found.
    bool Value(uint32_t depth) {
        Blanks();
        if (_word == _target) return false;
        if (depth > MaxJsonDepth) return Fail("nested too deep");
        switch (Now()) {
        case '{':
            return Members(depth, '}', "a name in quotes or '}'");
        case '[':
            return Members(depth, ']', "a value or ']'");
        case '"':
            return ++_word, Quoted();
        case 't':
            return ++_word, Plain("true");
        case 'f':
            return ++_word, Plain("false");
        case 'n':
            return ++_word, Plain("null");
        default:
            return Number();
        }
    }

    bool Members(uint32_t depth, char end, const char* wanted) {
        ++_word;
        ++_at;
        Blanks();
        const size_t path = _path.size();
        if (Now() != end)
            for (size_t index = 0;; ++index) {
                Blanks();
                if (end == ']') {
                    _path += '[' + std::to_string(index) + ']';
                } else {
                    const size_t key = _at + 1;
                    if (Now() != '"') return Fail(std::string("expected ") + wanted);
                    if (!Quoted()) return false;
                    _path += (path ? "." : "") + std::string(_text.substr(key, _at - key - 1));
                    if (_word++ == _target) return false;
                    Blanks();
                    if (Now() != ':') return Fail("expected ':'");
                    ++_at;
                }
                if (!Value(depth + 1)) return false;
                _path.resize(path);
                Blanks();
                if (Now() == end) break;
                if (Now() != ',') return Fail(std::string("expected ',' or '") + end + "'");
                ++_at;
            }
        ++_word;
        ++_at;
        return true;
    }

    bool Quoted() {
        for (++_at; _at < _text.size(); ++_at) {
            const char c = _text[_at];
            if (c == '"') return ++_at, true;
            if (static_cast<unsigned char>(c) < ' ') return Fail("a line end or other control character inside a text");
            if (c == '\\' &&
                (++_at >= _text.size() || std::string_view("\"\\/bfnrtu").find(_text[_at]) == std::string_view::npos))
                return Fail("an unknown escape in a text");
        }
        return Fail("a text without an end");
    }

    bool Plain(std::string_view word) {
        if (_text.substr(_at, word.size()) != word) return Fail("expected a value");
        _at += word.size();
        return true;
    }

    bool Number() {
        const size_t start = _at;
        _at = std::min(_text.find_first_not_of("+-.0123456789eE", _at), _text.size());
        if (start == _at) return Fail("expected a value");
        const char *first = _text.data() + start, *last = _text.data() + _at;
        double number = 0;
        const char* digit = first + (*first == '-');
        const bool isGood = digit < last && *digit >= '0' && *digit <= '9' && last[-1] != '.' &&
                            !(*digit == '0' && digit + 1 < last && digit[1] >= '0' && digit[1] <= '9');
        if (!isGood || std::from_chars(first, last, number).ptr != last) {
            _at = start;
            return Fail("a broken number");
        }
        if (IsTooBig(first, last)) {
            _at = start;
            return Fail("the number is too big");
        }
        _word += 2;
        return true;
    }

    static bool IsTooBig(const char* first, const char* last) {
        const std::string text(first, last);
        if (text.find_first_of(".eE") != text.npos) return std::isinf(std::strtod(text.c_str(), nullptr));
        int64_t whole = 0;
        uint64_t big = 0;
        return std::from_chars(first, last, whole).ec != std::errc() &&
               std::from_chars(first, last, big).ec != std::errc();
    }

    bool Rest() {
        Blanks();
        return _at == _text.size() || Fail("something follows the end");
    }

    bool Fail(std::string fault) {
        _fault = _at < _text.size() ? std::move(fault) : "the text ends too early";
        return false;
    }
    void Blanks() { _at = std::min(_text.find_first_not_of(" \t\r\n", _at), _text.size()); }
    char Now() const { return _at < _text.size() ? _text[_at] : '\0'; }

    std::string_view _text;
    uint32_t _target;
    size_t _at = 0;
    uint32_t _word = 1;
    bool _isOver = false;
    std::string _path;
    std::string _fault;
};

std::string PlaceText(const JsonSource& source, const Tracer& search) {
    const std::string_view before = source.text.substr(0, search.At());
    const size_t line = 1 + static_cast<size_t>(std::ranges::count(before, '\n'));
    const size_t column = 1 + Length(before.substr(before.rfind('\n') + 1));
    std::string place =
        (source.name.empty() ? "line " : source.name + ":") + std::to_string(line) + ":" + std::to_string(column);
    return search.Path().empty() ? place : place + ": " + search.Path();
}

[[noreturn]] void Throw(const JsonSource& source, const Tracer& search, std::string_view fault) {
    const std::string place = PlaceText(source, search);
    JsonError error(place + ": " + std::string(fault));
    error.AddData("place", place);
    throw error;
}

// Parsing

/// Replaces invalid UTF-8 and incomplete surrogate pairs. Servers may cut a player's name within a character, and this
/// must not make the whole answer unreadable.
std::string Repaired(std::string_view text) {
    std::string good;
    good.reserve(text.size() + 16);
    const auto unit = [&](size_t at) {  // the value of an escape such as \ud83d, or 0
        unsigned value = 0;
        if (text.size() < at + 6 || text[at] != '\\' || text[at + 1] != 'u' ||
            std::from_chars(text.data() + at + 2, text.data() + at + 6, value, 16).ptr != text.data() + at + 6)
            return 0u;
        return value;
    };
    for (size_t at = 0; at < text.size();) {
        const char c = text[at];
        if (c == '\\') {
            const unsigned first = unit(at), second = unit(at + 6);
            if (first >= 0xD800 && first < 0xDC00 && second >= 0xDC00 && second < 0xE000) {
                good += text.substr(at, 12);
                at += 12;
            } else if (first >= 0xD800 && first < 0xE000) {
                good += "\\uFFFD";
                at += 6;
            } else {
                good += text.substr(at, 2);
                at += 2;
            }
        } else if (static_cast<signed char>(c) >= 0) {
            good += c;
            ++at;
        } else {
            AppendCharacter(good, NextCharacter(text, at));
        }
    }
    return good;
}

/// Each thread keeps its parser, because allocating the parser's memory is expensive.
class Parser {
public:
    static Parser& OfThread() {
        thread_local Parser parser;
        return parser;
    }

    /// The thread's own document, for texts that are needed only briefly. Returns null while it is in use.
    simdjson::dom::document* Take() { return std::exchange(_isTaken, true) ? nullptr : &_parser.doc; }
    void GiveBack() {
        _isTaken = false;
        if (_parser.capacity() > Much) _parser = simdjson::dom::parser();
    }

    /// Repairs the text if necessary. The text must outlive the source.
    void Parse(std::string_view text, std::string& repaired, simdjson::dom::document& into, JsonSource& source) {
        if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);  // a byte order mark, which some editors add
        if (text.empty()) text = "";                                  // the parser needs an address that isn't null
        auto fault = Parse(text, into);
        if (fault == simdjson::UTF8_ERROR || fault == simdjson::STRING_ERROR) {
            repaired = Repaired(text);
            text = repaired;
            fault = Parse(text, into);
        }
        source.text = text;
        if (fault == simdjson::SUCCESS) {
            source.words = into.tape.get();
            source.texts = into.string_buf.get();
            return;
        }
        const Tracer search(text, UINT32_MAX);
        if (search.Fault().empty()) Throw(source, Tracer(text, 1), simdjson::error_message(fault));
        Throw(source, search, search.Fault());
    }

private:
    static constexpr size_t Much = 64 << 20;

    simdjson::error_code Parse(std::string_view text, simdjson::dom::document& into) {
        if (_parser.capacity() < text.size() || _parser.max_depth() != MaxJsonDepth)
            if (const auto fault = _parser.allocate(std::bit_ceil(std::max<size_t>(text.size(), 4096)), MaxJsonDepth))
                return fault;
        // The parser reads slightly past the end. The text need not be copied if those bytes are on the same page of
        // memory.
        constexpr uintptr_t page = 4096;
        const uintptr_t end = reinterpret_cast<uintptr_t>(text.data()) + text.size();
        const bool wantsCopy = text.empty() || (end - 1) % page + simdjson::SIMDJSON_PADDING >= page;
        return _parser.parse_into_document(into, text.data(), text.size(), wantsCopy).error();
    }

    simdjson::dom::parser _parser;
    bool _isTaken = false;
};

}  // namespace

// JsonNode

JsonNode::Type JsonNode::GetType() const {
    if (!_source) return Type::None;
    switch (Mark()) {
    case 't':
    case 'f':
        return Type::Bool;
    case 'l':
    case 'u':
        return Type::Int;
    case 'd':
        return Type::Float;
    case '"':
        return Type::Text;
    case '[':
        return Type::List;
    case '{':
        return Type::Object;
    default:
        return Type::None;
    }
}

bool JsonNode::Bool() const {
    if (GetType() != Type::Bool) FailAs("true or false");
    return Mark() == 't';
}

int64_t JsonNode::Int(bool isSigned) const {
    const Type type = GetType();
    if (type == Type::Float) {
        const double number = Float();
        if (number != std::trunc(number) || std::abs(number) >= 0x1p63 || (number < 0 && !isSigned))
            FailAs(isSigned ? "a whole number" : "a whole number from 0 on");
        return static_cast<int64_t>(number);
    }
    if (type != Type::Int) FailAs("a whole number");
    const auto number = static_cast<int64_t>(_source->words[_at + 1]);
    if (Mark() == 'u' && isSigned) Fail("the number is too big");
    if (Mark() == 'l' && number < 0 && !isSigned) Fail("the number can't be negative");
    return number;
}

double JsonNode::Float() const {
    switch (_source ? Mark() : '\0') {
    case 'd':
        return std::bit_cast<double>(_source->words[_at + 1]);
    case 'l':
        return static_cast<double>(static_cast<int64_t>(_source->words[_at + 1]));
    case 'u':
        return static_cast<double>(_source->words[_at + 1]);
    default:
        FailAs("a number");
    }
}

std::string_view JsonNode::Text() const {
    if (!IsText()) FailAs("a text");
    return RawText();
}

size_t JsonNode::Count() const {
    if (!IsList() && !IsObject()) FailAs("a list or an object");
    constexpr uint64_t countless = 0xFFFFFF;
    const uint64_t count = Word() >> 32 & countless;
    if (count < countless) return count;
    size_t counted = 0;
    if (IsList())
        for ([[maybe_unused]] const JsonNode element : Elements()) ++counted;
    else
        for ([[maybe_unused]] const auto& member : Members()) ++counted;
    return counted;
}

JsonNode JsonNode::Find(std::string_view wanted) const {
    if (IsObject())
        for (const auto& [key, value] : Members())
            if (key == wanted) return value;
    return {};
}

std::string JsonNode::Place() const { return _source ? PlaceText(*_source, Tracer(_source->text, _at)) : "nowhere"; }

void JsonNode::Fail(std::string_view fault) const {
    if (!_source) throw JsonError(std::string(fault));
    Throw(*_source, Tracer(_source->text, _at), fault);
}

void JsonNode::Want(char mark, std::string_view what) const {
    if (!_source || Mark() != mark) FailAs(what);
}

void JsonNode::FailAs(std::string_view wanted) const {
    static constexpr std::string_view names[] = {"nothing", "true or false", "a whole number", "a number",
                                                 "a text",  "a list",        "an object"};
    Fail("expected " + std::string(wanted) + ", found " + std::string(names[static_cast<size_t>(GetType())]));
}

// JsonDocument

struct JsonDocument::Parsed {
    simdjson::dom::document document;
    std::string repaired;
};

JsonDocument::JsonDocument(std::string text, std::string name)
    : _text(std::move(text)), _source(std::make_unique<JsonSource>()), _parsed(std::make_unique<Parsed>()) {
    _source->name = std::move(name);
    Parser::OfThread().Parse(_text, _parsed->repaired, _parsed->document, *_source);
}

JsonDocument::JsonDocument(JsonDocument&& other) noexcept
    : _source(std::move(other._source)), _parsed(std::move(other._parsed)) {
    const size_t start = _source ? static_cast<size_t>(_source->text.data() - other._text.data()) : 0;
    const bool isOwn = _source && _parsed->repaired.empty();
    _text = std::move(other._text);
    if (isOwn) _source->text = std::string_view(_text).substr(start);  // moving a short string changes its address
}

JsonDocument::~JsonDocument() = default;
// Json

void Json::ReadValue(std::string_view text, const Kind& kind, void* value, std::string_view name) {
    JsonReader reader;
    ReadValue(text, kind, value, name, reader);
}

void Json::ReadValue(std::string_view text, const Kind& kind, void* value, std::string_view name, JsonReader& reader) {
    Parser& parser = Parser::OfThread();
    simdjson::dom::document own;
    simdjson::dom::document* document = parser.Take();
    const Scope giveBack([&, isShared = document != nullptr] {
        if (isShared) parser.GiveBack();
    });
    JsonSource source;
    source.name = name;
    std::string repaired;
    parser.Parse(text, repaired, document ? *document : own, source);
    reader.Read(JsonNode(&source, 1), kind, value);
}
}  // namespace engine
