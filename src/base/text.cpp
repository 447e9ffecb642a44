#include "base/text.h"

#include <algorithm>
#include <cstdint>
#include <iterator>

namespace base {

namespace {

constexpr char32_t unreadable = 0xFFFD;

constexpr bool IsSurrogate(char32_t c) { return c >= 0xD800 && c < 0xE000; }

constexpr std::size_t Units(char32_t c) { return c > 0xFFFF ? 2 : 1; }

/// Every `step`th character from `first` to `last` is a capital letter. Its small letter is `distance` code points
/// later.
struct CaseRange {
    char32_t first;
    char32_t last;
    int distance;
    int step = 1;
};

constexpr CaseRange caseRanges[] = {
    {0xC0, 0xD6, 32},
    {0xD8, 0xDE, 32},
    {0x100, 0x12E, 1, 2},
    {0x132, 0x136, 1, 2},
    {0x139, 0x147, 1, 2},
    {0x14A, 0x176, 1, 2},
    {0x178, 0x178, -121},
    {0x179, 0x17D, 1, 2},
    // Greek
    {0x386, 0x386, 38},
    {0x388, 0x38A, 37},
    {0x38C, 0x38C, 64},
    {0x38E, 0x38F, 63},
    {0x391, 0x3A1, 32},
    {0x3A3, 0x3AB, 32},
    // Cyrillic
    {0x400, 0x40F, 80},
    {0x410, 0x42F, 32},
    {0x460, 0x480, 1, 2},
    {0x48A, 0x4BE, 1, 2},
    {0x4C0, 0x4C0, 15},
    {0x4C1, 0x4CD, 1, 2},
    {0x4D0, 0x52E, 1, 2},
    // Vietnamese and the like
    {0x1E00, 0x1E94, 1, 2},
    {0x1EA0, 0x1EFE, 1, 2},
};

/// Whether the range contains this capital letter.
constexpr bool Holds(const CaseRange& range, char32_t c) {
    return c >= range.first && c <= range.last && (c - range.first) % range.step == 0;
}

template <class Change>
std::string Changed(std::string_view text, Change change) {
    std::string result;
    result.reserve(text.size());
    for (std::size_t i = 0; i < text.size();) AppendCharacter(result, change(NextCharacter(text, i)));
    return result;
}

constexpr std::string_view base64Digits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

int HexDigit(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    const char small = static_cast<char>(c | 32);
    return small >= 'a' && small <= 'f' ? small - 'a' + 10 : -1;
}

}  // namespace

char32_t NextCharacter(std::string_view text, std::size_t& position) {
    const auto lead = static_cast<unsigned char>(text[position++]);
    if (lead < 0x80) return lead;
    const int more = lead >= 0xC2 && lead < 0xE0   ? 1
                     : lead >= 0xE0 && lead < 0xF0 ? 2
                     : lead >= 0xF0 && lead < 0xF5 ? 3
                                                   : 0;
    if (more == 0 || text.size() - position < static_cast<std::size_t>(more)) return unreadable;

    char32_t character = lead & (0x3F >> more);
    for (int i = 0; i < more; ++i) {
        const auto byte = static_cast<unsigned char>(text[position + i]);
        if ((byte & 0xC0) != 0x80) return unreadable;
        character = character << 6 | (byte & 0x3F);
    }
    constexpr char32_t lowest[] = {0, 0x80, 0x800, 0x10000};
    if (character < lowest[more] || character > 0x10FFFF || IsSurrogate(character)) return unreadable;
    position += more;
    return character;
}

void AppendCharacter(std::string& text, char32_t c) {
    if (c > 0x10FFFF || IsSurrogate(c)) c = unreadable;
    const auto add = [&text](char32_t byte) { text += static_cast<char>(byte); };
    if (c < 0x80) return add(c);
    if (c < 0x800) {
        add(0xC0 | c >> 6);
    } else {
        if (c < 0x10000) {
            add(0xE0 | c >> 12);
        } else {
            add(0xF0 | c >> 18);
            add(0x80 | (c >> 12 & 0x3F));
        }
        add(0x80 | (c >> 6 & 0x3F));
    }
    add(0x80 | (c & 0x3F));
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string result;
    result.reserve(text.size());
    for (std::size_t i = 0; i < text.size();) {
        char32_t c = NextCharacter(text, i);
        if (Units(c) == 2) {
            c -= 0x10000;
            result += static_cast<char16_t>(0xD800 + (c >> 10));
            c = 0xDC00 + (c & 0x3FF);
        }
        result += static_cast<char16_t>(c);
    }
    return result;
}

std::string ToUtf8(std::u16string_view text) {
    std::string result;
    result.reserve(text.size());
    for (std::size_t i = 0; i < text.size(); ++i) {
        char32_t c = text[i];
        const char32_t next = i + 1 < text.size() ? text[i + 1] : 0;
        if (c >= 0xD800 && c < 0xDC00 && next >= 0xDC00 && next < 0xE000) {
            c = 0x10000 + ((c - 0xD800) << 10) + (next - 0xDC00);
            ++i;
        }
        AppendCharacter(result, c);
    }
    return result;
}

std::u32string ToCharacters(std::string_view text) {
    std::u32string result;
    result.reserve(text.size());
    for (std::size_t i = 0; i < text.size();) result += NextCharacter(text, i);
    return result;
}

std::size_t Length(std::string_view text) {
    std::size_t length = 0;
    for (std::size_t i = 0; i < text.size();) length += Units(NextCharacter(text, i));
    return length;
}

std::string_view Cut(std::string_view text, std::size_t length) {
    std::size_t end = 0;
    while (end < text.size()) {
        std::size_t next = end;
        const std::size_t units = Units(NextCharacter(text, next));
        if (units > length) break;
        length -= units;
        end = next;
    }
    return text.substr(0, end);
}

char32_t ToLower(char32_t c) {
    if (c < 0x80) return c >= 'A' && c <= 'Z' ? c + 32 : c;
    for (const auto& range : caseRanges)
        if (Holds(range, c)) return c + range.distance;
    return c;
}

char32_t ToUpper(char32_t c) {
    if (c < 0x80) return c >= 'a' && c <= 'z' ? c - 32 : c;
    if (c == 0x3C2)  // the form of sigma at the end of a word
        return 0x3A3;
    for (const auto& range : caseRanges)
        if (Holds(range, c - range.distance)) return c - range.distance;
    return c;
}

std::string ToLower(std::string_view text) {
    return Changed(text, [](char32_t c) { return ToLower(c); });
}

std::string ToUpper(std::string_view text) {
    return Changed(text, [](char32_t c) { return ToUpper(c); });
}

bool EqualsIgnoringCase(std::string_view a, std::string_view b) {
    std::size_t i = 0, j = 0;
    while (i < a.size() && j < b.size())
        if (ToUpper(NextCharacter(a, i)) != ToUpper(NextCharacter(b, j))) return false;
    return i == a.size() && j == b.size();
}

int CompareOrdinal(std::string_view a, std::string_view b) {
    const auto [x, y] = std::mismatch(a.begin(), a.end(), b.begin(), b.end());
    if (x == a.end() || y == b.end()) return (x != a.end()) - (y != b.end());
    const auto left = static_cast<unsigned char>(*x), right = static_cast<unsigned char>(*y);
    // UTF-16 sorts characters of two units (lead bytes from F0) before the last ones of a single unit (lead bytes EE
    // and EF).
    const bool swapped = left >= 0xEE && right >= 0xEE && (left >= 0xF0) != (right >= 0xF0);
    return (left < right) != swapped ? -1 : 1;
}

std::string_view TrimStart(std::string_view text, std::string_view characters) {
    return text.substr(std::min(text.find_first_not_of(characters), text.size()));
}

std::string_view TrimEnd(std::string_view text, std::string_view characters) {
    return text.substr(0, text.find_last_not_of(characters) + 1);  // npos + 1 is 0
}

std::string_view Trim(std::string_view text) { return TrimEnd(TrimStart(text)); }

std::vector<std::string> Split(std::string_view text, char separator) {
    return Split(text, std::string_view(&separator, 1));
}

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
    std::vector<std::string> pieces;
    while (!separator.empty()) {
        const auto end = text.find(separator);
        if (end == text.npos) break;
        pieces.emplace_back(text.substr(0, end));
        text.remove_prefix(end + separator.size());
    }
    pieces.emplace_back(text);
    return pieces;
}

std::string Join(const std::vector<std::string>& pieces, std::string_view separator) {
    std::string text;
    for (std::size_t i = 0; i < pieces.size(); ++i) {
        if (i > 0) text += separator;
        text += pieces[i];
    }
    return text;
}

std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to) {
    return Join(Split(text, from), to);
}

std::string PadLeft(std::string_view text, std::size_t length, char fill) {
    const std::size_t present = Length(text);
    return std::string(length > present ? length - present : 0, fill).append(text);
}

std::string Hex(std::string_view bytes) {
    std::string text;
    text.reserve(bytes.size() * 2);
    for (const unsigned char byte : bytes) {
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}

std::optional<std::string> FromHex(std::string_view text) {
    if (text.size() % 2 != 0) return std::nullopt;
    std::string bytes;
    bytes.reserve(text.size() / 2);
    for (std::size_t i = 0; i < text.size(); i += 2) {
        const int high = HexDigit(text[i]), low = HexDigit(text[i + 1]);
        if (high < 0 || low < 0) return std::nullopt;
        bytes += static_cast<char>(high << 4 | low);
    }
    return bytes;
}

std::string Base64(std::string_view bytes) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (std::size_t i = 0; i < bytes.size(); i += 3) {
        const std::size_t count = std::min<std::size_t>(3, bytes.size() - i);
        std::uint32_t group = 0;
        for (std::size_t k = 0; k < 3; ++k)
            group = group << 8 | (k < count ? static_cast<unsigned char>(bytes[i + k]) : 0);
        for (std::size_t k = 0; k < 4; ++k) text += k <= count ? base64Digits[group >> (18 - 6 * k) & 63] : '=';
    }
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    std::string digits;
    std::copy_if(text.begin(), text.end(), std::back_inserter(digits),
                 [](char c) { return c != ' ' && c != '\t' && c != '\r' && c != '\n'; });
    if (digits.size() % 4 != 0) return std::nullopt;
    std::size_t padding = 0;
    while (padding < 2 && digits.ends_with('=')) {
        digits.pop_back();
        ++padding;
    }

    std::string bytes;
    bytes.reserve(digits.size() / 4 * 3 + 2);
    std::uint32_t bits = 0;
    int waiting = 0;  // the number of bits that don't fill a byte yet
    for (const char digit : digits) {
        const auto value = base64Digits.find(digit);
        if (value == base64Digits.npos) return std::nullopt;
        bits = bits << 6 | static_cast<std::uint32_t>(value);
        waiting += 6;
        if (waiting >= 8) {
            waiting -= 8;
            bytes += static_cast<char>(bits >> waiting & 255);
        }
    }
    return bytes;
}

}  // namespace base
