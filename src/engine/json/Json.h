#pragma once
#include "base/fields.h"
#include <memory>

namespace engine {

/// An error in a JSON text or in its content. The message names the text, line, column and key path.
class JsonError final : public GameError {
public:
    using GameError::GameError;
};

/// How deep lists and objects may lie in each other, in a text or a written record, so that the stack suffices.
constexpr uint32_t MaxJsonDepth = 200;

/// The data that all nodes of one document share.
struct JsonSource {
    /// simdjson's tape: the values in the order of the text, with the type in the top byte.
    const uint64_t* words = nullptr;
    const uint8_t* texts = nullptr;
    std::string_view text;
    std::string name;
};

struct JsonMember;

/// One value of a parsed text. It is as cheap to copy as a pointer, and valid as long as its document. Reading it as
/// another type throws a JsonError that names its place.
class JsonNode {
public:
    enum class Type : uint8_t { None, Bool, Int, Float, Text, List, Object };

    JsonNode() = default;
    JsonNode(const JsonSource* source, uint32_t at) : _source(source), _at(at) {}

    /// Returns false for a member that wasn't found. A null in the text counts as found, and its type is None.
    explicit operator bool() const { return _source != nullptr; }
    Type GetType() const;
    bool IsNone() const { return !_source || Mark() == 'n'; }
    bool IsText() const { return _source && Mark() == '"'; }
    bool IsList() const { return _source && Mark() == '['; }
    bool IsObject() const { return _source && Mark() == '{'; }

    bool Bool() const;
    /// Also accepts 5.0. If `isSigned` is false, numbers above INT64_MAX are returned as negative ones.
    int64_t Int(bool isSigned = true) const;
    /// Returns null unless the value is a whole number that fits.
    const int64_t* FindInt() const {
        return _source && Mark() == 'l' ? reinterpret_cast<const int64_t*>(&_source->words[_at + 1]) : nullptr;
    }
    double Float() const;
    std::string_view Text() const;

    /// The number of elements or members.
    size_t Count() const;
    /// Returns the member, or an empty node if there is none.
    JsonNode Find(std::string_view key) const;

    /// for (JsonNode element : list.Elements())
    auto Elements() const;
    /// for (const auto& [key, value] : object.Members())
    auto Members() const;

    /// "content/ui/Label.json:12:7: components[1].width"
    std::string Place() const;
    [[noreturn]] void Fail(std::string_view fault) const;

private:
    friend struct JsonMember;
    template <class T>
    friend class JsonWalk;

    uint64_t Word() const { return _source->words[_at]; }
    char Mark() const { return static_cast<char>(Word() >> 56); }
    uint32_t After() const;
    std::string_view RawText() const {
        const uint8_t* at = _source->texts + (Word() & 0xFFFFFFFFFFFFFF);
        uint32_t size;
        __builtin_memcpy(&size, at, sizeof size);
        return {reinterpret_cast<const char*>(at + sizeof size), size};
    }
    void Want(char mark, std::string_view what) const;
    [[noreturn]] void FailAs(std::string_view wanted) const;

    const JsonSource* _source = nullptr;
    uint32_t _at = 0;
};

struct JsonMember {
    std::string_view key;
    JsonNode value;
};

/// Iterates over the elements or members of one node.
template <class T>
class JsonWalk {
public:
    JsonWalk(const JsonSource* source, uint32_t at) : _source(source), _at(at) {}
    JsonWalk begin() const { return *this; }
    std::default_sentinel_t end() const { return {}; }

    T operator*() const {
        if constexpr (std::is_same_v<T, JsonMember>)
            return {JsonNode(_source, _at).RawText(), JsonNode(_source, _at + 1)};
        else
            return JsonNode(_source, _at);
    }
    JsonWalk& operator++() {
        _at = JsonNode(_source, std::is_same_v<T, JsonMember> ? _at + 1 : _at).After();
        return *this;
    }
    bool operator!=(std::default_sentinel_t) const {
        const char mark = JsonNode(_source, _at).Mark();
        return mark != ']' && mark != '}';
    }

private:
    const JsonSource* _source;
    uint32_t _at;
};

inline auto JsonNode::Elements() const {
    Want('[', "a list");
    return JsonWalk<JsonNode>(_source, _at + 1);
}
inline auto JsonNode::Members() const {
    Want('{', "an object");
    return JsonWalk<JsonMember>(_source, _at + 1);
}
inline uint32_t JsonNode::After() const {
    const uint64_t word = Word();
    switch (static_cast<char>(word >> 56)) {
    case '{':
    case '[':
        return static_cast<uint32_t>(word);
    case 'l':
    case 'u':
    case 'd':
        return _at + 2;
    default:
        return _at + 1;
    }
}

/// A parsed JSON text. Invalid UTF-8 and incomplete surrogate pairs are replaced.
class JsonDocument {
public:
    /// `name` appears in errors. It is a file name or says what the text is for.
    explicit JsonDocument(std::string text, std::string name = {});
    JsonDocument(JsonDocument&&) noexcept;
    ~JsonDocument();

    JsonNode Root() const { return JsonNode(_source.get(), 1); }

private:
    struct Parsed;
    std::string _text;
    std::unique_ptr<JsonSource> _source;
    std::unique_ptr<Parsed> _parsed;
};

/// Reads JSON into described values. By default it follows the rules for server answers and stored files: unknown keys
/// are skipped, missing ones keep their default, and null empties a text, a list or a record but leaves a number
/// unchanged. Subclasses change these rules.
class JsonReader {
public:
    virtual ~JsonReader() = default;

    virtual void Read(JsonNode node, const Kind& kind, void* to);
    void ReadMembers(JsonNode node, const std::vector<Field>& fields, void* record);

protected:
    virtual void ReadRecord(JsonNode node, const Kind& kind, void* to) { ReadMembers(node, kind.fields(), to); }
    virtual void ReadText(JsonNode node, std::string& to) { to.assign(node.Text()); }
    virtual void ReadReference(JsonNode node, const Kind& kind, void* to);
    virtual void ReadUnknown([[maybe_unused]] std::string_view key, [[maybe_unused]] JsonNode node) {}

private:
    void ReadMap(JsonNode node, const Kind& kind, void* to);
};

/// Converts records to JSON and back by their FIELDS.
class Json {
public:
    /// Writes compact JSON in the order of the fields. Enumerations are written as numbers, and an absent text as "".
    template <class T>
    static std::string Write(const T& value) {
        return WriteValue(KindOf<T>(), &value);
    }
    /// Any thread. Throws a JsonError for a faulty text, and leaves the value unchanged.
    template <class T>
    static void Read(std::string_view text, T& value, std::string_view name = {}) {
        T read = value;
        ReadValue(text, KindOf<T>(), &read, name);
        value = std::move(read);
    }
    template <class T>
    static T Read(std::string_view text, std::string_view name = {}) {
        T read{};
        ReadValue(text, KindOf<T>(), &read, name);
        return read;
    }

    static std::string WriteValue(const Kind& kind, const void* value);
    /// Unlike Read, this may leave a half-read value after an error.
    static void ReadValue(std::string_view text, const Kind& kind, void* value, std::string_view name = {});
    /// Like above, with the rules of another reader.
    static void ReadValue(std::string_view text, const Kind& kind, void* value, std::string_view name,
                          JsonReader& reader);

    /// Appends a text in quotes, with the necessary escapes. The result is always valid UTF-8.
    static void AppendText(std::string& json, std::string_view text);
};

}  // namespace engine
