#pragma once
#include "base/namespaces.h"
#include <array>
#include <memory>
#include <string>
#include <string_view>

namespace engine {

/// A digest over bytes that are added piece by piece.
class Digest {
public:
    enum class Kind { Md5, Sha256 };

    explicit Digest(Kind kind);
    void Add(std::string_view bytes);
    /// Returns the digest as bytes and starts a new one.
    std::string Take();

private:
    struct State;
    std::shared_ptr<State> _state;
};

/// The MD5 digest as 32 lower-case hexadecimal digits.
std::string Md5(std::string_view bytes);
/// The SHA-256 digest as 32 bytes.
std::string Sha256(std::string_view bytes);

/// The version of a bundle: 128 bits, written as 32 hexadecimal digits.
struct Hash128 {
    std::array<unsigned char, 16> bytes{};

    /// Returns zero for anything but 32 hexadecimal digits.
    static Hash128 Parse(std::string_view digits);
    /// A random version, which no existing bundle has.
    static Hash128 Random();
    std::string ToText() const;

    friend bool operator==(const Hash128&, const Hash128&) = default;
};

}  // namespace engine
