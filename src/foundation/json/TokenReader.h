#pragma once
#include "foundation/json/JsonReader.h"
#include "foundation/json/SValue.h"

namespace Diza {

/// What a JSON document is made of when it is read piece by piece.
enum class ReaderToken {
    None,
    StartObject,
    StartArray,
    StartConstructor,
    PropertyName,
    Comment,
    Raw,
    Integer,
    Float,
    String,
    Boolean,
    Null,
    Undefined,
    EndObject,
    EndArray,
    EndConstructor,
    Date,
    Bytes,
};
ENUM_NAMES(ReaderToken, None, StartObject, StartArray, StartConstructor, PropertyName, Comment, Raw, Integer, Float,
           String, Boolean, Null, Undefined, EndObject, EndArray, EndConstructor, Date, Bytes)

/// Reads JSON from somewhere, one token after another.
class TokenReader {
public:
    virtual ~TokenReader() = default;

    /// False at the end.
    virtual bool Read() = 0;
    ReaderToken TokenType() const { return _token; }
    const SHeld& Value() const { return _value; }
    /// How many containers are open around the token.
    int Depth() const;
    /// "units[2].level"
    std::string Path() const;
    /// Line and position, where they are known.
    virtual std::optional<std::pair<int, int>> LineInfo() const { return std::nullopt; }

    /// Reads on, and gives the value as this type; none for a null or at the end.
    template <class T>
    std::optional<T> ReadAs() {
        return ReadValue() ? SValue(_value).AsOptional<T>() : std::nullopt;
    }

    /// Throws a JsonException that tells where the reader is.
    [[noreturn]] void Fail(const std::string& fault) const;

protected:
    void SetToken(ReaderToken token, SHeld value = {});

private:
    /// False at the end; a container is an error.
    bool ReadValue();

    struct Level {
        bool isObject;
        int index = -1;
        std::string name;
    };
    ReaderToken _token = ReaderToken::None;
    SHeld _value;
    std::vector<Level> _levels;
};

/// Reads a text; comments are tokens. A text that is cut off just ends.
class JsonTextReader final : public TokenReader {
public:
    /// The text must stay as long as the reader.
    explicit JsonTextReader(std::string_view json) : _json(json), _reader(json) {}

    bool Read() override;
    std::optional<std::pair<int, int>> LineInfo() const override;

private:
    bool TakeComment();
    void MoveTo(size_t at);

    std::string_view _json;
    JsonReader _reader;
    size_t _at = 0;  // the end of what has been told
    int _line = 1;
    int _position = 0;
    bool _hasNext = false;
    bool _hasEnded = false;
};

/// Plays a document back as its text would be read. It never leaves the token that it was given.
class STokenReader final : public TokenReader {
public:
    explicit STokenReader(Ptr<SToken> token);

    bool Read() override;
    std::optional<std::pair<int, int>> LineInfo() const override;

private:
    bool Produce(SToken& token);
    bool StepOver(SToken& token);
    bool End(SContainer& container);

    Ptr<SToken> _root;
    SContainer* _parent = nullptr;  // is being read, or has just ended
    SToken* _current = nullptr;
    bool _hasStarted = false;
};

}  // namespace Diza
