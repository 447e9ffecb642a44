/*
 * Escapes text for use in URLs and cuts the path or host out of one by looking for separators,
 * without checking that the text is a valid URL.
 */
#include "net/transport/urls.h"
#include "base/text.h"

namespace Diza {

namespace {

/// Returns "host:80/api/x" for "http://host:80/api/x?a=1".
std::string_view HostAndPath(std::string_view url) {
    if (const size_t scheme = url.find("://"); scheme != url.npos) url.remove_prefix(scheme + 3);
    return url.substr(0, url.find_first_of("?#"));
}

}  // namespace

std::string EscapeDataString(std::string_view text) {
    constexpr char digits[] = "0123456789ABCDEF";
    std::string escaped;
    // The byte must be unsigned: std::isalnum does not accept other negative values than EOF, and
    // the shift has to give an index from 0 to 15. Byte 0xC3 becomes "%C3".
    for (const unsigned char byte : text) {
        if (std::isalnum(byte) || byte == '-' || byte == '.' || byte == '_' || byte == '~')
            escaped += static_cast<char>(byte);
        else
            escaped += {'%', digits[byte >> 4], digits[byte & 15]};
    }
    return escaped;
}

std::string PathOfUrl(std::string_view url) {
    const std::string_view rest = HostAndPath(url);
    const size_t slash = rest.find('/');
    return slash == rest.npos ? "/" : std::string(rest.substr(slash));
}

std::string HostOfUrl(std::string_view url) {
    std::string_view host = HostAndPath(url);
    host = host.substr(0, host.find('/'));
    // Without an "@", rfind returns npos, and adding 1 wraps to 0, which keeps the whole host.
    host = host.substr(host.rfind('@') + 1);
    // "[::1]" is kept whole because its last colon belongs to the address, while "[::1]:80" loses
    // ":80".
    return base::ToLower(host.ends_with(']') ? host : host.substr(0, host.rfind(':')));
}

}  // namespace Diza
