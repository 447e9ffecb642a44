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

/// The base of readers that deliver JSON one token after another.
class TokenReader {
public:
    virtual ~TokenReader() = default;

    /// Reads the next token. Returns false at the end.
    virtual bool Read() = 0;
    ReaderToken TokenType() const { return _token; }
    const SHeld& Value() const { return _value; }
    /// How many containers are open around the token.
    int Depth() const;
    /// "units[2].level"
    std::string Path() const;
    /// Line and position, where they are known.
    virtual std::optional<std::pair<int, int>> LineInfo() const { return std::nullopt; }

    /// Reads the next token and converts its value to T. Returns nothing for a null and at the end.
    template <class T>
    std::optional<T> ReadAs() {
        return ReadValue() ? SValue(_value).AsOptional<T>() : std::nullopt;
    }

    /// Throws a JsonException that tells where the reader is.
    [[noreturn]] void Fail(const std::string& fault) const;

protected:
    void SetToken(ReaderToken token, SHeld value = {});

private:
    /// Reads the next token. Returns false at the end, and throws for a container.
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

/// Reads tokens from a text, comments included. A text that is cut off ends without an error.
class JsonTextReader final : public TokenReader {
public:
    /// The text must outlive the reader.
    explicit JsonTextReader(std::string_view json) : _json(json), _reader(json) {}

    bool Read() override;
    std::optional<std::pair<int, int>> LineInfo() const override;

private:
    bool TakeComment();
    void MoveTo(size_t at);

    std::string_view _json;
    JsonReader _reader;
    size_t _at = 0;  // the end of the last token that was delivered
    int _line = 1;
    int _position = 0;
    bool _hasNext = false;
    bool _hasEnded = false;
};

/// Reads tokens from a document, as if from its text. It stays within the token that it was given.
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
    SContainer* _parent = nullptr;  // the container that is being read, or has just ended
    SToken* _current = nullptr;
    bool _hasStarted = false;
};

}  // namespace Diza
