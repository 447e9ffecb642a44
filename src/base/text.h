#pragma once

#include "base/namespaces.h"
#include <cstddef>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Texts are UTF-8, but lengths count UTF-16 units, as the server and all limits do. Broken UTF-8 is never an error:
/// each bad byte reads as U+FFFD.
namespace base {

/// Reads the character at `position` and advances the position. The position must be inside the text.
char32_t NextCharacter(std::string_view text, std::size_t& position);
void AppendCharacter(std::string& text, char32_t character);

std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u16string_view text);
std::u32string ToCharacters(std::string_view text);

/// The length in UTF-16 units.
std::size_t Length(std::string_view text);
/// The first `length` UTF-16 units at most; a character is never cut in two.
std::string_view Cut(std::string_view text, std::size_t length);

/// Case conversion doesn't depend on the language, and covers Latin, Greek and Cyrillic letters.
std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
char32_t ToLower(char32_t character);
char32_t ToUpper(char32_t character);

bool EqualsIgnoringCase(std::string_view a, std::string_view b);
/// Compares by UTF-16 units, and returns a number below 0, 0 or above 0.
int CompareOrdinal(std::string_view a, std::string_view b);

inline bool Contains(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }

/// Removes blanks, tabs and line ends from both ends.
std::string_view Trim(std::string_view text);
std::string_view TrimStart(std::string_view text, std::string_view characters = " \t\r\n\v\f");
std::string_view TrimEnd(std::string_view text, std::string_view characters = " \t\r\n\v\f");

/// Keeps empty pieces: "a,,b" has three pieces, and the empty text has one.
std::vector<std::string> Split(std::string_view text, char separator);
std::vector<std::string> Split(std::string_view text, std::string_view separator);
std::string Join(const std::vector<std::string>& pieces, std::string_view separator);
/// Returns the text unchanged if `from` is empty.
std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to);
/// Puts `fill`, an ASCII character, in front until the text has `length` UTF-16 units.
std::string PadLeft(std::string_view text, std::size_t length, char fill = ' ');

// Bytes as text

/// Writes each byte as two lower-case hexadecimal digits.
std::string Hex(std::string_view bytes);
/// Returns nothing unless the text is an even number of hexadecimal digits.
std::optional<std::string> FromHex(std::string_view text);
std::string Base64(std::string_view bytes);
/// Skips white space. Returns nothing if the text is malformed or its padding is missing.
std::optional<std::string> FromBase64(std::string_view text);

}  // namespace base
