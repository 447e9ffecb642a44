#pragma once
#include "base/Value.h"

namespace base {

/// Fills numbered placeholders. "{0}" is the first argument, "{1:0.0}" the second in a number format, "{0,8}" the first
/// padded on the left to a width of 8 (a negative width pads on the right); "{{" and "}}" are single braces. Throws a
/// GameError when the format is malformed or names a missing argument.
std::string Format(std::string_view format, const Value::List& args);

/// The plain text of a value: "True", "0.3", the name of an enumeration's value. An empty Value gives an empty text.
std::string ToText(const Value& value);

/// Writes a number in a format: "0.0", "#,##0", "00", "#%", "+ #;- #;0" (positive; negative; zero), D, F, N, P or X
/// with a number of digits, or G or R. Values that aren't numbers ignore the format. Throws a GameError for an unknown
/// format. "diamond|diamonds" is no number but the word that follows it: the first for 1, the second for all others.
std::string ToText(const Value& value, std::string_view format);

}  // namespace base
