#pragma once
#include <string>
#include <string_view>

namespace Diza {

/// Every byte but letters, digits and "-._~" as "%20".
std::string EscapeDataString(std::string_view text);
/// "/api/x" of "http://host:80/api/x?a=1"; "/" without a path.
std::string PathOfUrl(std::string_view url);
/// "host" of the same.
std::string HostOfUrl(std::string_view url);

}  // namespace Diza
