#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace Diza {

/// Digests that name things; not a protection of anything.
class CryptoUtility {
public:
    static constexpr int MD5HashLength = 32;

    static std::array<uint8_t, 16> GetMD5Bytes(std::string_view input);
    /// Small letters, two digits a byte.
    static std::string GetMD5String(std::string_view input);
    static std::array<char, MD5HashLength> GetMD5Chars(std::string_view input);
    /// -1 for what is no such digit.
    static int HexCharToHexInt(char character);
};

}  // namespace Diza
