#pragma once
#include "base/namespaces.h"
#include <string>
#include <string_view>

/// Raw Deflate (RFC 1951), without header and trailer.
namespace engine {

std::string Deflate(std::string_view bytes);
/// An error for data that is damaged or cut, or that grows beyond the limit.
std::string Inflate(std::string_view packed, size_t limit = 64 << 20);

}  // namespace engine
