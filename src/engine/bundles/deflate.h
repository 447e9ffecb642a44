#pragma once
#include "base/namespaces.h"
#include <string>
#include <string_view>

namespace engine {

/// Raw Deflate (RFC 1951), without header and trailer.
std::string Deflate(std::string_view bytes);
/// Throws for data that is damaged, truncated or larger than the limit when unpacked.
std::string Inflate(std::string_view packed, size_t limit = 64 << 20);

/// Deflate with the header and trailer of a gzip file (RFC 1952).
std::string Gzip(std::string_view bytes);

}  // namespace engine
