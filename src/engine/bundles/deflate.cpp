#include "engine/bundles/deflate.h"
#include "base/GameError.h"
#include "base/Guard.h"
#include <zlib.h>

namespace engine {
namespace {

z_stream StreamOver(std::string_view bytes) {
    z_stream stream{};
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
    stream.avail_in = static_cast<uInt>(bytes.size());
    return stream;
}

/// The sign and size of windowBits also select the format: negative for raw Deflate, plus 16 for gzip.
std::string DeflateWith(int windowBits, std::string_view bytes) {
    z_stream stream = StreamOver(bytes);
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, windowBits, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw GameError("can't compress");
    const Scope end([&] { deflateEnd(&stream); });
    std::string packed(deflateBound(&stream, bytes.size()), '\0');
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = static_cast<uInt>(packed.size());
    if (deflate(&stream, Z_FINISH) != Z_STREAM_END) throw GameError("can't compress");
    packed.resize(stream.total_out);
    return packed;
}

}  // namespace

std::string Deflate(std::string_view bytes) { return DeflateWith(-MAX_WBITS, bytes); }

std::string Gzip(std::string_view bytes) { return DeflateWith(MAX_WBITS + 16, bytes); }

std::string Inflate(std::string_view packed, size_t limit) {
    z_stream stream = StreamOver(packed);
    if (inflateInit2(&stream, -MAX_WBITS) != Z_OK) throw GameError("can't inflate");
    const Scope end([&] { inflateEnd(&stream); });
    std::string bytes;
    char chunk[8192];
    for (int result = Z_OK; result != Z_STREAM_END;) {
        stream.next_out = reinterpret_cast<Bytef*>(chunk);
        stream.avail_out = sizeof chunk;
        result = inflate(&stream, Z_NO_FLUSH);
        if (result != Z_OK && result != Z_STREAM_END)
            throw GameError(std::string("can't inflate: ") + (stream.msg ? stream.msg : "the data is cut"));
        bytes.append(chunk, sizeof chunk - stream.avail_out);
        if (bytes.size() > limit) throw GameError("can't inflate: the data is too long");
    }
    return bytes;
}

}  // namespace engine
