#include "foundation/guids.h"

#include <openssl/rand.h>

#include "base/GameError.h"
#include "base/text.h"

namespace Diza {

std::string NewGuidDigits() {
    unsigned char bytes[16];
    if (RAND_bytes(bytes, sizeof bytes) != 1) throw GameError("the device gives no random bytes");
    bytes[6] = (bytes[6] & 0x0F) | 0x40;  // version 4
    bytes[8] = (bytes[8] & 0x3F) | 0x80;
    return Hex({reinterpret_cast<const char*>(bytes), sizeof bytes});
}

std::string NewGuid() {
    std::string guid = NewGuidDigits();
    for (const size_t place : {20, 16, 12, 8}) guid.insert(place, "-");
    return guid;
}

}  // namespace Diza
