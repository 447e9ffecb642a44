#pragma once
#include "base/Ptr.h"

namespace Diza {

class SToken;

/// A piece of JSON from the chat server, read forgivingly: whatever is missing is an empty object, text or list.
class ChatJson {
public:
    ChatJson() = default;
    /// Fails on what is no JSON; the empty text gives a missing value.
    static ChatJson Parse(std::string_view text);

    /// False for a missing value and for a null.
    bool Exists() const;
    ChatJson operator[](std::string_view member) const;
    std::vector<std::string> Keys() const;
    std::vector<ChatJson> Elements() const;

    /// Of a text, a number or a flag.
    std::string Text() const;
    /// A number may come as a text of digits. Anything else is an error.
    int64_t Number(int64_t missing = 0) const;
    std::string ToJson() const;

    /// Equal as JSON texts, so the order of members counts.
    bool operator==(const ChatJson& other) const { return ToJson() == other.ToJson(); }

private:
    explicit ChatJson(Ptr<SToken> token) : _token(std::move(token)) {}

    Ptr<SToken> _token;
};

}  // namespace Diza
