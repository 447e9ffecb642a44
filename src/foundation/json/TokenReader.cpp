/*
 * Turns JSON into a stream of tokens, either from text or from a tree of SToken. Both readers hand
 * what they find to SetToken, which keeps a stack of open containers; Depth, Path and the error
 * texts are derived from it. JsonTextReader looks one token ahead, so that comments in front of
 * that token come out first. STokenReader needs no stack to walk the tree: it follows the links to
 * the first child, the next sibling and the parent.
 */
#include "foundation/json/TokenReader.h"

#include "base/text.h"
#include "foundation/argumentErrors.h"
#include "foundation/json/JsonException.h"
#include "foundation/json/SObject.h"
#include "foundation/json/SValue.h"

namespace Diza {

namespace {

bool IsStart(ReaderToken token) {
    return token == ReaderToken::StartObject || token == ReaderToken::StartArray ||
           token == ReaderToken::StartConstructor;
}

bool IsEnd(ReaderToken token) {
    return token == ReaderToken::EndObject || token == ReaderToken::EndArray || token == ReaderToken::EndConstructor;
}

}  // namespace

// TokenReader

void TokenReader::SetToken(ReaderToken token, SHeld value) {
    // An end token closes the innermost level, and a property name is noted there. A value or
    // start token counts as an entry of the enclosing level, so the index must rise before a start
    // token pushes its own level. Comments leave the stack alone.
    if (IsEnd(token) && !_levels.empty()) {
        _levels.pop_back();
    } else if (token == ReaderToken::PropertyName && !_levels.empty()) {
        _levels.back().name = std::get<std::string>(value);
    } else if (token != ReaderToken::None && token != ReaderToken::Comment) {
        if (!_levels.empty()) ++_levels.back().index;
        if (IsStart(token)) _levels.push_back({token == ReaderToken::StartObject});
    }
    _token = token;
    _value = std::move(value);
}

// Nulls and property names pass. The check comes after Read, so the reader already stands on the
// container when this throws.
bool TokenReader::ReadValue() {
    if (!Read()) return false;
    if (IsStart(_token) || IsEnd(_token))
        Fail("A value was expected. Current JsonReader item is " + std::string(NameOf(_token)) + ".");
    return true;
}

// A start token has already pushed its own level, which isn't around it, so it is taken off again.
int TokenReader::Depth() const { return static_cast<int>(_levels.size()) - IsStart(_token); }

// At the 5 of {"units":[1,2,{"level":5}]} the levels are the name units, index 2 and the name
// level, which gives "units[2].level". Before an array's first entry the index is -1 and shows as
// 0.
std::string TokenReader::Path() const {
    std::string path;
    for (const Level& level : std::span(_levels).first(static_cast<size_t>(Depth())))
        if (!level.isObject)
            path += "[" + std::to_string(std::max(level.index, 0)) + "]";
        else if (!level.name.empty())
            path += (path.empty() ? "" : ".") + level.name;
    return path;
}

void TokenReader::Fail(const std::string& fault) const {
    std::string text = fault + " Path '" + Path() + "'";
    if (const auto place = LineInfo())
        text += ", line " + std::to_string(place->first) + ", position " + std::to_string(place->second);
    throw JsonException(text + ".");
}

// JsonTextReader

bool JsonTextReader::Read() {
    if (!_hasNext) {
        try {
            _hasNext = !_hasEnded && _reader.Read();
        } catch (const JsonException& fault) {
            // Truncated text counts as the end; other faults go on to the caller. _hasNext is
            // still false here, so _hasEnded gets set and the inner reader isn't asked again.
            if (!fault.Message().ends_with(JsonReader::Truncated)) throw;
        }
        _hasEnded = !_hasNext;
    }
    if (!_hasNext) {
        SetToken(ReaderToken::None);
        return false;
    }
    // _hasNext stays true after a comment, so the next call looks for another one before the same
    // pending token.
    if (TakeComment()) return true;
    _hasNext = false;
    MoveTo(_reader.End());

    // In the order of JsonToken.
    static constexpr ReaderToken tokens[] = {
        ReaderToken::None,       ReaderToken::StartObject, ReaderToken::PropertyName, ReaderToken::EndObject,
        ReaderToken::StartArray, ReaderToken::EndArray,    ReaderToken::Integer,      ReaderToken::Integer,
        ReaderToken::Float,      ReaderToken::String,      ReaderToken::Boolean,      ReaderToken::Null};
    SetToken(tokens[static_cast<size_t>(_reader.Token())],
             std::visit([](const auto& value) { return Hold(value); }, _reader.Value()));
    // "0" and "-0" have at most 2 characters, so a zero from a longer token means that the number
    // didn't fit.
    if (_reader.Token() == JsonToken::Int && _reader.End() - _reader.Start() > 2 &&
        _reader.Value() == JsonReader::Scalar(0))
        Fail("The whole number is too big.");  // it would read as 0
    return true;
}

void JsonTextReader::MoveTo(size_t at) {
    std::string_view passed = _json.substr(_at, at - _at);
    if (const auto lines = static_cast<int>(std::ranges::count(passed, '\n'))) {
        _line += lines;
        _position = 0;
        passed.remove_prefix(passed.rfind('\n') + 1);
    }
    _position += static_cast<int>(Length(passed));
    _at = at;
}

/// Between two tokens there is nothing but blanks, comments, commas and colons.
bool JsonTextReader::TakeComment() {
    const std::string_view between = _json.substr(_at, _reader.Start() - _at);
    const size_t start = between.find('/');
    if (start == between.npos) return false;
    const bool isLine = between[start + 1] == '/';
    const size_t end = between.find(isLine ? "\n" : "*/", start + 2);
    SetToken(ReaderToken::Comment, std::string(between.substr(start + 2, end - start - 2)));
    MoveTo(_at + end + (isLine ? 1 : 2));
    return true;
}

std::optional<std::pair<int, int>> JsonTextReader::LineInfo() const { return std::pair(_line, _position); }

// STokenReader

STokenReader::STokenReader(Ptr<SToken> token) : _root(std::move(token)) {
    if (!_root) throw ArgumentNullException("token");
}

bool STokenReader::Read() {
    if (!std::exchange(_hasStarted, true)) return Produce(*_root);
    if (!_current) return false;
    auto* container = dynamic_cast<SContainer*>(_current);
    // A container equal to _parent has already ended, so the walk goes past it. Without this check
    // it would be entered again.
    if (!container || container == _parent) return StepOver(*_current);
    const Ptr<SToken> first = container->First();
    // An empty container ends at once. End makes it the _parent, so the next call steps over it.
    if (!first) return End(*container);
    _parent = container;
    return Produce(*first);
}

bool STokenReader::StepOver(SToken& token) {
    // The root may be part of a larger document; its siblings and parent are left alone.
    if (&token != _root.Get()) {
        if (token.Next()) return Produce(*token.Next());
        if (token.Parent()) return End(*token.Parent());
    }
    _current = nullptr;
    SetToken(ReaderToken::None);
    return false;
}

bool STokenReader::End(SContainer& container) {
    switch (container.Type()) {
    case STokenType::Property:
        // A property has no end token. After the 1 in {"a":1} the walk goes through the property
        // straight to EndObject.
        return StepOver(container);
    case STokenType::Object:
        SetToken(ReaderToken::EndObject);
        break;
    case STokenType::Array:
        SetToken(ReaderToken::EndArray);
        break;
    default:
        SetToken(ReaderToken::EndConstructor);
    }
    _current = _parent = &container;
    return true;
}

bool STokenReader::Produce(SToken& token) {
    // In the order of STokenType. What the text of a document has no kind for comes as a text.
    static constexpr ReaderToken tokens[] = {
        ReaderToken::None,         ReaderToken::StartObject, ReaderToken::StartArray, ReaderToken::StartConstructor,
        ReaderToken::PropertyName, ReaderToken::Comment,     ReaderToken::Integer,    ReaderToken::Float,
        ReaderToken::String,       ReaderToken::Boolean,     ReaderToken::Null,       ReaderToken::Undefined,
        ReaderToken::Date,         ReaderToken::Raw,         ReaderToken::Bytes,      ReaderToken::String,
        ReaderToken::String,       ReaderToken::String};
    const STokenType type = token.Type();
    if (type == STokenType::None)
        throw ArgumentOutOfRangeException("Type", "Unexpected STokenType.\nActual value was None.");
    SHeld held;
    if (type == STokenType::Constructor) {
        held = static_cast<const SConstructor&>(token).Name();
    } else if (type == STokenType::Property) {
        held = static_cast<const SProperty&>(token).Name();
    } else if (const auto* value = dynamic_cast<const SValue*>(&token)) {
        const bool isText = type == STokenType::Guid || type == STokenType::Uri || type == STokenType::TimeSpan;
        // Index 0 is what a default SHeld holds. It is passed on as it is, because ToString would
        // turn it into an empty text.
        held = isText && value->Value().index() ? SHeld(value->ToString()) : value->Value();
    }
    _current = &token;
    SetToken(tokens[static_cast<size_t>(type)], std::move(held));
    return true;
}

std::optional<std::pair<int, int>> STokenReader::LineInfo() const {
    // _current is null before the first Read and after the end. At an end token it is the
    // container, whose own place is given.
    if (!_current || !_current->HasLineInfo()) return std::nullopt;
    return std::pair(_current->LineNumber(), _current->LinePosition());
}

}  // namespace Diza
