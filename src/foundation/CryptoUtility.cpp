#include "foundation/CryptoUtility.h"

#include <openssl/evp.h>

#include "base/GameError.h"
#include "base/text.h"

namespace Diza {

std::array<uint8_t, 16> CryptoUtility::GetMD5Bytes(std::string_view input) {
    std::array<uint8_t, 16> digest;
    if (EVP_Digest(input.data(), input.size(), digest.data(), nullptr, EVP_md5(), nullptr) != 1)
        throw base::GameError("this machine makes no MD5 digests");
    return digest;
}

std::string CryptoUtility::GetMD5String(std::string_view input) {
    const auto digest = GetMD5Bytes(input);
    return base::Hex({reinterpret_cast<const char*>(digest.data()), digest.size()});
}

std::array<char, CryptoUtility::MD5HashLength> CryptoUtility::GetMD5Chars(std::string_view input) {
    std::array<char, MD5HashLength> characters;
    GetMD5String(input).copy(characters.data(), characters.size());
    return characters;
}

int CryptoUtility::HexCharToHexInt(char character) {
    if (character >= '0' && character <= '9') return character - '0';
    if (character >= 'a' && character <= 'f') return character - 'a' + 10;
    if (character >= 'A' && character <= 'F') return character - 'A' + 10;
    return -1;
}

}  // namespace Diza
