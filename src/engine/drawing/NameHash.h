#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

/// The hash by which shader properties, animator parameters and states are identified. Never 0.
constexpr int NameHash(std::string_view name) {
    uint32_t hash = 2166136261u;
    for (const char c : name) hash = (hash ^ static_cast<uint8_t>(c)) * 16777619u;
    return hash ? static_cast<int>(hash) : 1;
}

/// Identifies a name. Converts from the name itself and from its hash.
class NameKey {
public:
    constexpr NameKey(int hash) : _hash(hash) {}
    constexpr NameKey(const char* name) : _hash(NameHash(name)) {}
    constexpr NameKey(std::string_view name) : _hash(NameHash(name)) {}
    NameKey(const std::string& name) : _hash(NameHash(name)) {}

    constexpr int Hash() const { return _hash; }
    friend constexpr bool operator==(NameKey a, NameKey b) { return a._hash == b._hash; }

private:
    int _hash;
};

}  // namespace engine
