#pragma once
#include "base/fields.h"
#include <memory>

namespace engine {

/// A fault in a JSON text, or in what it says. The message names text, line, column and key path.
class JsonError final : public GameError {
public:
    using GameError::GameError;
};

/// What the nodes of one document share.
struct JsonSource {
    /// As simdjson leaves them: the values in the order of the text, a mark in the top byte.
    const uint64_t* words = nullptr;
    const uint8_t* texts = nullptr;
    std::string_view text;
    std::string name;
};

struct JsonMember;

/// One value of a parsed text; as cheap to copy as a pointer, and valid as long as its document. Asking for what it is
/// not gives a JsonError that names its place.
class JsonNode {
public:
    enum class Type : uint8_t { None, Bool, Int, Float, Text, List, Object };

    JsonNode() = default;
    JsonNode(const JsonSource* source, uint32_t at) : _source(source), _at(at) {}

    /// False for a member that was not found. A null of the text is there, and is None.
    explicit operator bool() const { return _source != nullptr; }
    Type GetType() const;
    bool IsNone() const { return !_source || Mark() == 'n'; }
    bool IsText() const { return _source && Mark() == '"'; }
    bool IsList() const { return _source && Mark() == '['; }
    bool IsObject() const { return _source && Mark() == '{'; }

    bool Bool() const;
    /// Takes 5.0 as well. The upper half of an unsigned number comes as a negative one where `isSigned` is false.
    int64_t Int(bool isSigned = true) const;
    /// Null unless it is written as a whole number that fits.
    const int64_t* FindInt() const {
        return _source && Mark() == 'l' ? reinterpret_cast<const int64_t*>(&_source->words[_at + 1]) : nullptr;
    }
    double Float() const;
    std::string_view Text() const;

    /// How many elements or members.
    size_t Count() const;
    /// The member, or nothing.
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

/// Runs over the elements or members of one node.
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

/// A text that was read whole and found in order. Bytes that are no UTF-8, and halves of characters, are replaced.
class JsonDocument {
public:
    /// `name` stands in errors: a file, or what the text is for.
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

/// Puts JSON into described values. As it stands it reads what servers sent and files keep: unknown keys are skipped,
/// absent ones keep their default, and null empties a text, a list or a record and leaves a number alone. Subclasses
/// change what they override.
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

/// Records as JSON, by their FIELDS alone.
class Json {
public:
    /// Compact, in the order of the fields, enumerations as numbers, an absent text as "".
    template <class T>
    static std::string Write(const T& value) {
        return WriteValue(KindOf<T>(), &value);
    }
    /// Any thread. A fault is a JsonError, and the value is left as it was.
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
    /// What stands there may be half read after a fault.
    static void ReadValue(std::string_view text, const Kind& kind, void* value, std::string_view name = {});
    /// The same by the rules of another reader.
    static void ReadValue(std::string_view text, const Kind& kind, void* value, std::string_view name,
                          JsonReader& reader);

    /// In quotes, with what JSON wants escaped; always good UTF-8.
    static void AppendText(std::string& json, std::string_view text);
};

}  // namespace engine
