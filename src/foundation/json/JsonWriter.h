#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Diza {

/// Writes JSON piece by piece, compact and in plain ASCII. A piece out of place is a JsonException.
class JsonWriter {
public:
    JsonWriter() { Reset(); }

    /// Puts each member and element on a line of its own.
    bool pretty_print = false;
    int indent_value = 4;
    char indent_character = ' ';
    /// False lets a value stand alone, without an object or array around it.
    bool validate = true;

    void WriteObjectStart() { Open('{', '}'); }
    void WritePropertyName(std::string_view name);
    void WriteObjectEnd();
    void WriteArrayStart() { Open('[', ']'); }
    void WriteArrayEnd();

    void Write(std::string_view text);
    void Write(const char* text) { Write(std::string_view(text)); }
    void Write(bool value);
    void Write(int value) { Write(static_cast<int64_t>(value)); }
    void Write(int64_t value);
    void Write(uint64_t value);
    /// At most 15 digits, always with a point or an exponent: "2.0", "0.25", "1E+20". It must be finite.
    void Write(double value);
    void WriteNull();

    // Extensions of JSON that only some readers understand

    void WriteConstructorStart(std::string_view name);
    void WriteConstructorEnd();
    void WriteUndefined() { WriteRaw("undefined"); }
    void WriteComment(std::string_view text);
    /// Writes a piece of JSON unchanged.
    void WriteRaw(std::string_view json);

    /// Clears the writer for another document.
    void Reset();
    const std::string& ToString() const { return _text; }
    /// Moves the text out. Call Reset before writing again.
    std::string Take() { return std::move(_text); }

private:
    struct WriterContext {
        char end = 0;  // the closing bracket; 0 for the top level
        bool isFirst = true;
        bool isExpectingValue = false;  // a member's name is written, its value not yet
    };

    void Require(bool fits, const char* fault) const;
    void BeginValue();
    void Open(char start, char end);
    void Close();
    void BeginItem(WriterContext& context);
    void BeginLine(size_t level);
    void AppendText(std::string_view text);

    std::string _text;
    std::vector<WriterContext> _contexts;
    bool _hasReachedEnd = false;
};

}  // namespace Diza
