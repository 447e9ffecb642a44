#pragma once
#include "base/Value.h"

namespace base {

/// Fills numbered places: "{0}" is the first argument, "{1:0.0}" the second by a number format, "{0,8}" the first with
/// blanks in front of it up to a width (a negative width puts them behind it), "{{" and "}}" are single braces. A
/// GameError when the text is broken or speaks of an argument that isn't there.
std::string Format(std::string_view format, const Value::List& args);

/// The plain text of a value: "True", "0.3", the name of an enumeration's value; empty for none.
std::string ToText(const Value& value);

/// A number by a format: "0.0", "#,##0", "00", "#%", "+ #;- #;0" (positive; negative; zero), or a letter with a number
/// of digits: D, F, N, P, X, also G and R alone. Other values ignore it. A GameError when there is no such format.
std::string ToText(const Value& value, std::string_view format);

}  // namespace base
