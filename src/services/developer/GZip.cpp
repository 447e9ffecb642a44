#include "services/developer/GZip.h"

#include "base/GameError.h"
#include "base/Guard.h"
#include "base/namespaces.h"
#include "base/text.h"
#include <zlib.h>

namespace Diza {

std::string GZip::Compress(std::string text) {
    constexpr int WithGzipHeader = MAX_WBITS + 16;
    constexpr int MemoryLevel = 8;
    z_stream stream = {};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, WithGzipHeader, MemoryLevel, Z_DEFAULT_STRATEGY) !=
        Z_OK)
        throw GameError("there is no memory for compressing");
    const Scope end([&] { deflateEnd(&stream); });

    std::string packed(deflateBound(&stream, text.size()), '\0');
    stream.next_in = reinterpret_cast<Bytef*>(text.data());
    stream.avail_in = static_cast<uInt>(text.size());
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = static_cast<uInt>(packed.size());
    if (deflate(&stream, Z_FINISH) != Z_STREAM_END) throw GameError("the text could not be compressed");
    packed.resize(stream.total_out);
    return Base64(packed);
}

}  // namespace Diza
