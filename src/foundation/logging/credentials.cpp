#include "foundation/logging/credentials.h"

#include <algorithm>
#include <string_view>

namespace Diza {

namespace {

/// Last words of the names that hide something, in small letters: "core-jwt-token", "X-Authorization", "deviceKey".
constexpr std::string_view secretNames[] = {"password",     "passcode",     "secret",     "devicekey",
                                            "token",        "usertoken",    "authtoken",  "accesstoken",
                                            "sessiontoken", "access_token", "auth_token", "authorization"};

char Small(char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; }

bool StartsWith(std::string_view text, size_t at, std::string_view name) {
    return text.size() - at >= name.size() &&
           std::equal(name.begin(), name.end(), text.begin() + at, [](char a, char b) { return a == Small(b); });
}

/// The game has tokens of its own, which hide nothing: "RewardToken", "GUA_1_token".
bool IsGameToken(std::string_view text, size_t at) {
    return at > 0 && (text[at - 1] == '_' || (Small(text[at - 1]) >= 'a' && Small(text[at - 1]) <= 'z'));
}

/// Returns the position after any number of these pieces.
size_t Skip(std::string_view text, size_t at, std::initializer_list<std::string_view> pieces) {
    for (bool hasMoved = true; hasMoved;) {
        hasMoved = false;
        for (const std::string_view piece : pieces) {
            if (at >= text.size() || !StartsWith(text, at, piece)) continue;
            at += piece.size();
            hasMoved = true;
        }
    }
    return at;
}

/// Moves `start` past an opening quote and returns the end of the value.
size_t EndOfValue(std::string_view text, size_t& start, bool isHeader) {
    for (const std::string_view quote : {"\\\"", "\"", "'", "%5c%22", "%22"}) {
        if (!StartsWith(text, start, quote)) continue;
        start += quote.size();
        for (size_t end = start; end < text.size(); ++end)
            if (StartsWith(text, end, quote) && (quote != "\"" || text[end - 1] != '\\')) return end;
        return text.size();
    }
    // "Authorization: TKV 5:abc=" goes on to the end of its line.
    return std::min(text.find_first_of(isHeader ? "\r\n\"'}" : " \t\r\n&,;\"'}])", start), text.size());
}

}  // namespace

std::string WithoutCredentials(std::string text) {
    for (size_t at = 0; at < text.size(); ++at) {
        for (const std::string_view name : secretNames) {
            if (Small(text[at]) != name[0] || !StartsWith(text, at, name)) continue;
            if (name == "token" && IsGameToken(text, at)) continue;
            const size_t behindName = Skip(text, at + name.size(), {" ", "\\", "\"", "'", "]", "%22", "%5c"});
            size_t value = Skip(text, behindName, {":", "=", " ", "%3a", "%3d", "%20"});
            if (value == behindName) break;  // the word alone, without a value
            const size_t end = EndOfValue(text, value, name == "authorization");
            if (end > value) text.replace(value, end - value, "***");
            at = value;
            break;
        }
    }
    return text;
}

}  // namespace Diza
