#pragma once
#include "base/Ptr.h"

namespace Diza {

class SToken;

/// A JSON value from the chat server. Reading is tolerant: missing values are empty objects, texts or lists.
class ChatJson {
public:
    ChatJson() = default;
    /// Throws for invalid JSON. An empty text is a missing value.
    static ChatJson Parse(std::string_view text);

    /// Returns false for a missing value and for null.
    bool Exists() const;
    ChatJson operator[](std::string_view member) const;
    std::vector<std::string> Keys() const;
    std::vector<ChatJson> Elements() const;

    /// Converts a text, a number or a flag to text.
    std::string Text() const;
    /// Accepts a number or a text of digits. Throws for anything else.
    int64_t Number(int64_t missing = 0) const;
    std::string ToJson() const;

    /// Compares the JSON texts, so the order of members matters.
    bool operator==(const ChatJson& other) const { return ToJson() == other.ToJson(); }

private:
    explicit ChatJson(Ptr<SToken> token) : _token(std::move(token)) {}

    Ptr<SToken> _token;
};

}  // namespace Diza
