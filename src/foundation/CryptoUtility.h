#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace Diza {

/// Hashes for naming things. They are not meant for security.
class CryptoUtility {
public:
    static constexpr int MD5HashLength = 32;

    static std::array<uint8_t, 16> GetMD5Bytes(std::string_view input);
    /// The MD5 in lower-case hexadecimal.
    static std::string GetMD5String(std::string_view input);
    static std::array<char, MD5HashLength> GetMD5Chars(std::string_view input);
    /// The value of a hexadecimal digit; -1 for any other character.
    static int HexCharToHexInt(char character);
};

}  // namespace Diza
