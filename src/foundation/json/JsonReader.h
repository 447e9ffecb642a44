#pragma once
#include "base/enums.h"
#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Diza {

enum class JsonToken {
    None,
    ObjectStart,
    PropertyName,
    ObjectEnd,
    ArrayStart,
    ArrayEnd,
    Int,
    Long,
    Double,
    String,
    Boolean,
    Null,
};
ENUM_NAMES(JsonToken, None, ObjectStart, PropertyName, ObjectEnd, ArrayStart, ArrayEnd, Int, Long, Double, String,
           Boolean, Null)

/// The tokens of a JSON text, as error messages name them. Punctuation is given as its own character code.
enum class ParserToken {
    None = 65536,
    Number,
    True,
    False,
    Null,
    CharSeq,
    Char,
    Text,
    Object,
    ObjectPrime,
    Pair,
    PairRest,
    Array,
    ArrayPrime,
    Value,
    ValueRest,
    String,
    End,
    Epsilon,
};
ENUM_NAMES(ParserToken, None, Number, True, False, Null, CharSeq, Char, Text, Object, ObjectPrime, Pair, PairRest,
           Array, ArrayPrime, Value, ValueRest, String, End, Epsilon)

/// Splits a JSON text into tokens. It accepts comments and single quotes, which hand-written files have.
class Lexer {
public:
    /// The text must outlive the lexer.
    explicit Lexer(std::string_view text) : _text(text) {}

    bool AllowComments = true;
    bool AllowSingleQuotedStrings = true;

    /// Reads the next token. Returns false at the end of the text.
    bool NextToken();

    /// A text in quotes is one CharSeq.
    ParserToken Token() const { return _token; }
    /// The text of a CharSeq token, with its escapes resolved.
    const std::string& StringValue() const { return _string; }
    /// The token as it stands in the text.
    std::string_view Raw() const { return _text.substr(_start, _at - _start); }
    size_t Start() const { return _start; }
    size_t End() const { return _at; }

    /// Throws a JsonException whose message begins with the position in the text.
    [[noreturn]] void Fail(size_t at, std::string_view fault) const;

private:
    void SkipBlanks();
    void ReadString(char quote);
    void ReadEscape();
    unsigned ReadUnit();
    void ReadNumber();
    void ReadDigits();
    void ReadWord(std::string_view word, ParserToken token);
    char Now() const;
    [[noreturn]] void FailHere() const;

    std::string_view _text;
    size_t _at = 0;
    size_t _start = 0;
    ParserToken _token = ParserToken::None;
    std::string _string;
};

/// One JSON document, token by token. Its top is an object or an array; what follows its end is not read.
class JsonReader {
public:
    using Scalar = std::variant<std::monostate, bool, int, int64_t, uint64_t, double, std::string>;

    /// The text must outlive the reader.
    explicit JsonReader(std::string_view json) : _lexer(json) {}

    /// Reads the next token. Returns false at the end of the document, or for an empty one. Bad JSON throws a
    /// JsonException.
    bool Read();

    JsonToken Token() const { return _token; }
    /// The current value or name. An integer has the first of int, int64_t and uint64_t that holds it, and is 0 if none
    /// does.
    const Scalar& Value() const { return _value; }
    /// Where the token stands in the text.
    size_t Start() const { return _lexer.Start(); }
    size_t End() const { return _lexer.End(); }

    /// The error message for a text that ends too early.
    static constexpr std::string_view Truncated = "Input doesn't evaluate to proper JSON text";

    /// The document in plain JSON: without comments and single quotes, line by line as it was.
    static std::string Plain(std::string_view json);

private:
    enum class Expected { Document, Value, ValueOrEnd, Name, NameOrEnd, Colon, SeparatorOrEnd, Nothing };

    void Open(char end, JsonToken token, Expected next);
    void Close(JsonToken token);
    void ReadValue();
    [[noreturn]] void Refuse() const;

    Lexer _lexer;
    Expected _expected = Expected::Document;
    std::vector<char> _ends;  // the closing brackets of the open containers
    JsonToken _token = JsonToken::None;
    Scalar _value;
};

}  // namespace Diza
