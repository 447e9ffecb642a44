#pragma once
#include <string>
#include <string_view>

namespace Diza {

/// Escapes every byte except letters, digits and "-._~", like "%20".
std::string EscapeDataString(std::string_view text);
/// Returns "/api/x" for "http://host:80/api/x?a=1", and "/" for a URL without a path.
std::string PathOfUrl(std::string_view url);
/// Returns "host" for "http://host:80/api/x?a=1".
std::string HostOfUrl(std::string_view url);

}  // namespace Diza
