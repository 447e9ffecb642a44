#pragma once
#include <cstdint>
#include <span>

namespace engine {

class Material;
class Texture;

/// A hash of everything that decides a picture. While it stays the same, the picture need not be drawn again.
class Fingerprint {
public:
    /// The values must have no padding bytes.
    template <class... T>
    void Add(const T&... values) {
        (AddBytes(std::as_bytes(std::span(&values, 1))), ...);
    }
    void AddBytes(std::span<const std::byte> bytes);
    /// Either may be null.
    void AddLook(const Material* material, const Texture* texture);

    auto operator<=>(const Fingerprint&) const = default;

private:
    uint64_t _hash = 0;
};

}  // namespace engine
