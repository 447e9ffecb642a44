#include "engine/bundles/Digest.h"
#include "base/GameError.h"
#include "base/text.h"
#include <openssl/evp.h>
#include <openssl/rand.h>

namespace engine {

struct Digest::State {
    const EVP_MD* kind;
    std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context{EVP_MD_CTX_new(), EVP_MD_CTX_free};

    void Begin() const {
        if (!context || !EVP_DigestInit_ex(context.get(), kind, nullptr))
            throw GameError("the digest is not available");
    }
};

Digest::Digest(Kind kind) : _state(std::make_shared<State>(kind == Kind::Md5 ? EVP_md5() : EVP_sha256())) {
    _state->Begin();
}

void Digest::Add(std::string_view bytes) { EVP_DigestUpdate(_state->context.get(), bytes.data(), bytes.size()); }

std::string Digest::Take() {
    std::string digest(EVP_MAX_MD_SIZE, '\0');
    unsigned size = 0;
    EVP_DigestFinal_ex(_state->context.get(), reinterpret_cast<unsigned char*>(digest.data()), &size);
    digest.resize(size);
    _state->Begin();
    return digest;
}

std::string Md5(std::string_view bytes) {
    Digest digest(Digest::Kind::Md5);
    digest.Add(bytes);
    return Hex(digest.Take());
}

std::string Sha256(std::string_view bytes) {
    Digest digest(Digest::Kind::Sha256);
    digest.Add(bytes);
    return digest.Take();
}

Hash128 Hash128::Parse(std::string_view digits) {
    Hash128 hash;
    const auto bytes = FromHex(digits);
    if (bytes && bytes->size() == hash.bytes.size()) std::copy(bytes->begin(), bytes->end(), hash.bytes.begin());
    return hash;
}

Hash128 Hash128::Random() {
    Hash128 hash;
    if (RAND_bytes(hash.bytes.data(), static_cast<int>(hash.bytes.size())) != 1)
        throw GameError("the device gives no random bytes");
    return hash;
}

std::string Hash128::ToText() const { return Hex({reinterpret_cast<const char*>(bytes.data()), bytes.size()}); }

}  // namespace engine
