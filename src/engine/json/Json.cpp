#include "engine/json/Json.h"
#include "base/Guard.h"
#include "base/numbers.h"
#include "base/text.h"
#include "engine/content/Assets.h"
#include <charconv>
#include <simdjson.h>

namespace engine {
namespace {

constexpr uint32_t MaxDepth = 200;  // of lists and objects; deeper nesting could overflow the stack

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
        if (depth > MaxDepth) return Fail("nested too deep");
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
        if (_parser.capacity() < text.size() || _parser.max_depth() != MaxDepth)
            if (const auto fault = _parser.allocate(std::bit_ceil(std::max<size_t>(text.size(), 4096)), MaxDepth))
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

// Values

std::string KindName(const Kind& kind) { return kind.type ? ReadableName(kind.type->name()) : "a record"; }

void ReadNumbers(JsonNode node, std::span<float> numbers) {
    if (!node.IsList() || node.Count() != numbers.size())
        node.Fail("expected " + std::to_string(numbers.size()) + " numbers in brackets");
    size_t place = 0;
    for (const JsonNode element : node.Elements()) numbers[place++] = static_cast<float>(element.Float());
}

Quat ReadQuat(JsonNode node) {
    float n[4] = {};
    if (node.IsList() && node.Count() == 3) {  // Euler angles in degrees, as authors write them
        ReadNumbers(node, std::span(n).first(3));
        return Quat::Euler({n[0], n[1], n[2]});
    }
    ReadNumbers(node, n);
    return Quat(n[0], n[1], n[2], n[3]);
}

Color ReadColor(JsonNode node) {
    Color color;
    if (!node.IsText() || !Color::TryParseHtml(node.Text(), color))
        node.Fail("expected a colour such as \"#FF8000\" or \"#FF800080\"");
    return color;
}

constexpr std::string_view Hold = "hold";  // an infinite slope, which keeps the value until the next key

/// Reads [[time, value], …] as a smooth curve. Keys of the form [time, value, in, out] also set the slopes.
Curve ReadCurve(JsonNode node) {
    std::vector<CurveKey> keys;
    std::vector<bool> hasSlopes;
    for (const JsonNode element : node.Elements()) {
        if (!element.IsList() || (element.Count() != 2 && element.Count() != 4))
            element.Fail("expected a key: [time, value] or [time, value, slope before, slope after]");
        float n[4] = {};
        size_t place = 0;
        for (const JsonNode number : element.Elements()) {
            const bool holds = place > 1 && number.IsText() && number.Text() == Hold;
            n[place++] = holds ? std::numeric_limits<float>::infinity() : static_cast<float>(number.Float());
        }
        if (!keys.empty() && n[0] < keys.back().time)
            element.Fail("the keys of a curve stand in the order of their time");
        keys.push_back({n[0], n[1], n[2], n[3]});
        hasSlopes.push_back(place == 4);
    }
    Curve curve(keys);
    curve.EvenTangents();
    for (size_t i = 0; i < keys.size(); ++i)
        if (hasSlopes[i]) curve.keys[i] = keys[i];
    return curve;
}

/// Reads {"colors": [[time, "#RRGGBB"], …], "alphas": [[time, alpha], …]}.
Gradient ReadGradient(JsonNode node) {
    Gradient gradient;
    for (const auto& [key, list] : node.Members()) {
        if (key != "colors" && key != "alphas") list.Fail("a gradient has \"colors\" and \"alphas\"");
        for (const JsonNode element : list.Elements()) {
            if (!element.IsList() || element.Count() != 2) element.Fail("expected a key: [time, value]");
            auto pair = element.Elements();
            const auto time = static_cast<float>((*pair).Float());
            const JsonNode value = *++pair;
            if (key == "colors")
                gradient.colors.push_back({ReadColor(value), time});
            else
                gradient.alphas.push_back({static_cast<float>(value.Float()), time});
        }
    }
    return gradient;
}

Value ReadAny(JsonNode node) {
    switch (node.GetType()) {
    case JsonNode::Type::None:
        return {};
    case JsonNode::Type::Bool:
        return node.Bool();
    case JsonNode::Type::Int: {
        if (node.Float() >= 0x1p63) return node.Float();
        const int64_t number = node.Int();
        const int small = static_cast<int>(number);
        return small == number ? Value(small) : Value(number);
    }
    case JsonNode::Type::Float:
        return node.Float();
    case JsonNode::Type::Text:
        return node.Text();
    case JsonNode::Type::List: {
        Value::List list;
        for (const JsonNode element : node.Elements()) list.push_back(ReadAny(element));
        return list;
    }
    case JsonNode::Type::Object: {
        Value::Map map;
        for (const auto& [key, value] : node.Members()) map.Set(key, ReadAny(value));
        return map;
    }
    }
    return {};
}

void ReadEnum(JsonNode node, std::string_view name, const Kind& kind, void* to) {
    const auto value = kind.names ? kind.names->ValueOf(name) : std::nullopt;
    if (!value) node.Fail(KindName(kind) + " has no value \"" + std::string(name) + "\"");
    WriteInt(kind, to, *value);
}

/// A fast path for an int in an int field, which all readers treat alike. Returns false for anything else.
inline bool ReadPlainInt(JsonNode node, const Kind& kind, void* to) {
    if (kind.form != Form::Int || kind.size != sizeof(int) || !kind.isSigned) return false;
    const int64_t* plain = node.FindInt();
    if (!plain || static_cast<int>(*plain) != *plain) return false;
    *static_cast<int*>(to) = static_cast<int>(*plain);
    return true;
}

void ReadInt(JsonNode node, const Kind& kind, void* to) {
    if (!WriteInt(kind, to, node.Int(kind.isSigned))) node.Fail("the number does not fit " + KindName(kind));
}

void ReadKey(std::string_view text, JsonNode node, const Kind& kind, void* to) {
    if (kind.form == Form::Text) {
        static_cast<std::string*>(to)->assign(text);
        return;
    }
    int64_t number = 0;
    const char* end = text.data() + text.size();
    const bool isNumber = !text.empty() && std::from_chars(text.data(), end, number).ptr == end;
    if (kind.form == Form::Enum && !isNumber)
        ReadEnum(node, text, kind, to);
    else if ((kind.form != Form::Enum && kind.form != Form::Int) || !isNumber || !WriteInt(kind, to, number))
        node.Fail("the key is no " + KindName(kind));
}

// Writing

template <class T>
void AppendNumber(std::string& json, T number) {
    char digits[32];
    json.append(digits, std::to_chars(digits, digits + sizeof digits, number).ptr);
}

void AppendFloat(std::string& json, double number, bool isSingle = true) {
    if (!std::isfinite(number))
        json += "null";  // JSON has no infinity or not-a-number; reading null leaves the default
    else if (isSingle)
        AppendNumber(json, static_cast<float>(number));
    else
        AppendNumber(json, number);
}

void AppendNumbers(std::string& json, std::initializer_list<float> numbers) {
    char before = '[';
    for (const float number : numbers) {
        json += std::exchange(before, ',');
        AppendFloat(json, number);
    }
    json += ']';
}

void AppendCurve(std::string& json, const Curve& curve) {
    json += '[';
    for (const CurveKey& key : curve.keys) {
        json += json.back() == '[' ? "[" : ",[";
        AppendFloat(json, key.time);
        json += ',';
        AppendFloat(json, key.value);
        for (const float slope : {key.in, key.out}) {
            json += ',';
            if (std::isinf(slope))
                Json::AppendText(json, Hold);
            else
                AppendFloat(json, slope);
        }
        json += ']';
    }
    json += ']';
}

void AppendGradient(std::string& json, const Gradient& gradient) {
    json += "{\"colors\":[";
    for (const auto& key : gradient.colors) {
        json += json.back() == '[' ? "[" : ",[";
        AppendFloat(json, key.time);
        json += ",\"#" + key.color.ToHtml() + "\"]";
    }
    json += "],\"alphas\":[";
    for (const auto& key : gradient.alphas) {
        json += json.back() == '[' ? "" : ",";
        AppendNumbers(json, {key.time, key.alpha});
    }
    json += "]}";
}

void CheckDepth(uint32_t depth) {
    if (depth > MaxDepth) throw JsonError("a record can't be written: it is nested too deep, or holds itself");
}

void AppendAny(std::string& json, const Value& value, uint32_t depth) {
    CheckDepth(depth);
    if (const auto* flag = value.Find<bool>())
        json += *flag ? "true" : "false";
    else if (const auto* integer = value.Find<int>())
        AppendNumber(json, *integer);
    else if (const auto* big = value.Find<int64_t>())
        AppendNumber(json, *big);
    else if (const auto* single = value.Find<float>())
        AppendFloat(json, *single);
    else if (const auto* number = value.Find<double>())
        AppendFloat(json, *number, false);
    else if (const auto* text = value.Find<std::string>())
        Json::AppendText(json, *text);
    else if (const auto* moment = value.Find<DateTime>())
        AppendNumber(json, moment->Ticks());
    else if (const auto* span = value.Find<TimeSpan>())
        AppendNumber(json, span->Ticks());
    else if (const auto* named = value.Find<Value::Enum>())
        AppendNumber(json, named->value);
    else if (const auto* list = value.Find<Value::List>()) {
        char before = '[';
        for (const Value& element : *list) {
            json += std::exchange(before, ',');
            AppendAny(json, element, depth + 1);
        }
        json += list->empty() ? "[]" : "]";
    } else if (const auto* map = value.Find<Value::Map>()) {
        char before = '{';
        for (const auto& [key, element] : *map) {
            json += std::exchange(before, ',');
            Json::AppendText(json, key);
            json += ':';
            AppendAny(json, element, depth + 1);
        }
        json += map->IsEmpty() ? "{}" : "}";
    } else if (value.IsNone())
        json += "null";
    else
        throw JsonError("a record can't be written as part of a value without a class");
}

void AppendKey(std::string& json, const Kind& kind, const void* key) {
    if (kind.form == Form::Text) return Json::AppendText(json, *static_cast<const std::string*>(key));
    if (kind.form != Form::Int && kind.form != Form::Enum)
        throw JsonError("a map can't be written: its key is a " + KindName(kind));
    json += '"';
    AppendNumber(json, ReadInt(kind, key));
    json += '"';
}

void Append(std::string& json, const Kind& kind, const void* at, uint32_t depth) {
    CheckDepth(depth);
    void* const holder = const_cast<void*>(at);  // Kind::at needs a non-const address, but nothing is changed here
    switch (kind.form) {
    case Form::Bool:
        json += *static_cast<const bool*>(at) ? "true" : "false";
        break;
    case Form::Int:
        if (!kind.isSigned && kind.size == 8)
            AppendNumber(json, *static_cast<const uint64_t*>(at));
        else
            AppendNumber(json, ReadInt(kind, at));
        break;
    case Form::Enum:
        AppendNumber(json, ReadInt(kind, at));
        break;
    case Form::Float:
        AppendFloat(json, ReadFloat(kind, at), kind.size == sizeof(float));
        break;
    case Form::Text:
        Json::AppendText(json, *static_cast<const std::string*>(at));
        break;
    case Form::Vec2: {
        const auto& v = *static_cast<const Vec2*>(at);
        AppendNumbers(json, {v.x, v.y});
        break;
    }
    case Form::Vec3: {
        const auto& v = *static_cast<const Vec3*>(at);
        AppendNumbers(json, {v.x, v.y, v.z});
        break;
    }
    case Form::Quat: {
        const auto& q = *static_cast<const Quat*>(at);
        AppendNumbers(json, {q.x, q.y, q.z, q.w});
        break;
    }
    case Form::Color:
        json += "\"#" + static_cast<const Color*>(at)->ToHtml() + "\"";
        break;
    case Form::Curve:
        AppendCurve(json, *static_cast<const Curve*>(at));
        break;
    case Form::Gradient:
        AppendGradient(json, *static_cast<const Gradient*>(at));
        break;
    case Form::DateTime:
        AppendNumber(json, static_cast<const DateTime*>(at)->Ticks());
        break;
    case Form::TimeSpan:
        AppendNumber(json, static_cast<const TimeSpan*>(at)->Ticks());
        break;
    case Form::Any:
        AppendAny(json, *static_cast<const Value*>(at), depth);
        break;
    case Form::Record: {
        json += '{';
        bool isFirst = true;
        for (const Field& field : kind.fields()) {
            json += std::exchange(isFirst, false) ? "\"" : ",\"";
            json.append(field.name).append("\":");
            Append(json, field.kind(), field.In(at), depth + 1);
        }
        json += '}';
        break;
    }
    case Form::List: {
        const Kind& element = kind.element();
        const size_t count = kind.count(at);
        json += '[';
        for (size_t place = 0; place < count; ++place) {
            if (place) json += ',';
            Append(json, element, kind.at(holder, place), depth + 1);
        }
        json += ']';
        break;
    }
    case Form::Map: {
        const Kind& element = kind.element();
        const size_t count = kind.count(at);
        json += '{';
        for (size_t place = 0; place < count; ++place) {
            if (place) json += ',';
            AppendKey(json, kind.key(), kind.keyAt(at, place));
            json += ':';
            Append(json, element, kind.at(holder, place), depth + 1);
        }
        json += '}';
        break;
    }
    case Form::Optional:
    case Form::Shared:
        if (kind.count(at))
            Append(json, kind.element(), kind.at(holder, 0), depth + 1);
        else
            json += kind.element().form == Form::Text ? "\"\"" : "null";
        break;
    case Form::Reference:
        Json::AppendText(json, Assets::ReferenceTo(kind.get(at)));
        break;
    }
}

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

// JsonReader

void JsonReader::Read(JsonNode node, const Kind& kind, void* to) {
    if (node.IsNone()) {
        if (kind.clear)
            kind.clear(to);
        else if (kind.form == Form::Text)
            static_cast<std::string*>(to)->clear();
        else if (kind.form == Form::Any)
            *static_cast<Value*>(to) = Value();
        else if (kind.form == Form::Reference)
            kind.set(to, nullptr);
        return;
    }
    switch (kind.form) {
    case Form::Bool:
        *static_cast<bool*>(to) = node.Bool();
        break;
    case Form::Int:
        ReadInt(node, kind, to);
        break;
    case Form::Float:
        WriteFloat(kind, to, node.Float());
        break;
    case Form::Text:
        ReadText(node, *static_cast<std::string*>(to));
        break;
    case Form::Enum:
        if (node.IsText())
            ReadEnum(node, node.Text(), kind, to);
        else
            ReadInt(node, kind, to);
        break;
    case Form::Vec2: {
        float n[2];
        ReadNumbers(node, n);
        *static_cast<Vec2*>(to) = {n[0], n[1]};
        break;
    }
    case Form::Vec3: {
        float n[3];
        ReadNumbers(node, n);
        *static_cast<Vec3*>(to) = {n[0], n[1], n[2]};
        break;
    }
    case Form::Quat:
        *static_cast<Quat*>(to) = ReadQuat(node);
        break;
    case Form::Color:
        *static_cast<Color*>(to) = ReadColor(node);
        break;
    case Form::Curve:
        *static_cast<Curve*>(to) = ReadCurve(node);
        break;
    case Form::Gradient:
        *static_cast<Gradient*>(to) = ReadGradient(node);
        break;
    case Form::DateTime:
        if (node.IsText()) {
            const auto moment = DateTime::ParseIso(node.Text());
            if (!moment) node.Fail("expected a date such as \"2019-03-01T12:00:00Z\"");
            *static_cast<DateTime*>(to) = *moment;
        } else {
            *static_cast<DateTime*>(to) = DateTime::FromTicks(node.Int());
        }
        break;
    case Form::TimeSpan:
        *static_cast<TimeSpan*>(to) = TimeSpan::FromTicks(node.Int());
        break;
    case Form::Any:
        *static_cast<Value*>(to) = ReadAny(node);
        break;
    case Form::Record:
        ReadRecord(node, kind, to);
        break;
    case Form::List: {
        const Kind& element = kind.element();
        const auto elements = node.Elements();
        kind.clear(to);
        kind.reserve(to, node.Count());
        for (const JsonNode one : elements) {
            void* const place = kind.add(to, nullptr);
            if (!ReadPlainInt(one, element, place)) Read(one, element, place);
        }
        break;
    }
    case Form::Map:
        ReadMap(node, kind, to);
        break;
    case Form::Optional:
        Read(node, kind.element(), kind.add(to, nullptr));
        break;
    case Form::Shared:
        if (!kind.add) node.Fail(KindName(kind.element()) + " can't be made here");
        Read(node, kind.element(), kind.add(to, nullptr));
        break;
    case Form::Reference:
        ReadReference(node, kind, to);
        break;
    }
}

/// Compares two short texts, which are nearly always equal.
static inline bool IsSame(std::string_view a, std::string_view b) {
    const size_t size = a.size();
    if (size != b.size()) return false;
    const auto same = [&]<class Part>(Part) {  // compares the first and the last bytes, which may overlap
        Part first, last, otherFirst, otherLast;
        __builtin_memcpy(&first, a.data(), sizeof first);
        __builtin_memcpy(&otherFirst, b.data(), sizeof first);
        __builtin_memcpy(&last, a.data() + size - sizeof last, sizeof last);
        __builtin_memcpy(&otherLast, b.data() + size - sizeof last, sizeof last);
        return first == otherFirst && last == otherLast;
    };
    if (size > 16 || size < 2) return a == b;
    return size >= 8 ? same(uint64_t()) : size >= 4 ? same(uint32_t()) : same(uint16_t());
}

void JsonReader::ReadMembers(JsonNode node, const std::vector<Field>& fields, void* record) {
    const size_t count = fields.size();
    size_t next = 0;  // keys are mostly in the order of the fields
    for (const auto& [key, value] : node.Members()) {
        size_t place = next, tried = 0;
        for (; tried < count && !IsSame(fields[place].name, key); ++tried) place = place + 1 == count ? 0 : place + 1;
        if (tried == count) {
            ReadUnknown(key, value);
            continue;
        }
        const Kind& kind = fields[place].kind();
        void* const to = fields[place].In(record);
        if (!ReadPlainInt(value, kind, to)) Read(value, kind, to);
        next = place + 1 == count ? 0 : place + 1;
    }
}

void JsonReader::ReadMap(JsonNode node, const Kind& kind, void* to) {
    const Kind& element = kind.element();
    const Kind& keyKind = kind.key();
    const auto members = node.Members();
    kind.clear(to);
    kind.reserve(to, node.Count());
    std::string text;
    int64_t number = 0;  // large enough for integers and enumerations of every size
    void* const key = keyKind.form == Form::Text ? static_cast<void*>(&text) : &number;
    for (const auto& [name, value] : members) {
        ReadKey(name, value, keyKind, key);
        Read(value, element, kind.add(to, key));
    }
}

void JsonReader::ReadReference(JsonNode node, const Kind& kind, void* to) {
    const std::string_view name = node.Text();
    if (name.empty())
        kind.set(to, nullptr);
    else if (!Assets::Join(name, kind, to))
        node.Fail("there is no " + KindName(kind.element()) + " \"" + std::string(name) + "\"");
}

// Json

std::string Json::WriteValue(const Kind& kind, const void* value) {
    std::string json;
    Append(json, kind, value, 0);
    return json;
}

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

void Json::AppendText(std::string& json, std::string_view text) {
    static constexpr std::string_view digits = "0123456789abcdef";
    std::string repaired;
    if (!simdjson::validate_utf8(text.data(), text.size())) {
        for (size_t at = 0; at < text.size();) AppendCharacter(repaired, NextCharacter(text, at));
        text = repaired;
    }
    json += '"';
    size_t plain = 0;  // the start of the characters that need no escape
    for (size_t at = 0; at < text.size(); ++at) {
        const char c = text[at];
        if (c != '"' && c != '\\' && static_cast<unsigned char>(c) >= ' ') continue;
        json.append(text, plain, at - plain);
        plain = at + 1;
        switch (c) {
        case '"':
            json += "\\\"";
            break;
        case '\\':
            json += "\\\\";
            break;
        case '\n':
            json += "\\n";
            break;
        case '\r':
            json += "\\r";
            break;
        case '\t':
            json += "\\t";
            break;
        default:
            (json += "\\u00") += {digits[c >> 4 & 15], digits[c & 15]};
        }
    }
    json.append(text, plain);
    json += '"';
}

}  // namespace engine
