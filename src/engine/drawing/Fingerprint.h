#pragma once
#include <cstdint>
#include <span>

namespace engine {

class Material;
class Mesh;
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
    /// Each may be null. Of the map's look-up texture, only those pixels count that the mesh reads.
    void AddLook(const Material* material, const Texture* texture, const Mesh* mesh = nullptr);

    auto operator<=>(const Fingerprint&) const = default;

private:
    uint64_t _hash = 0;
};

}  // namespace engine
