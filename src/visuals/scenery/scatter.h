#pragma once
#include <cstdint>

namespace Diza {

/// Noise for placing scenery, from 0 to below 1. The value for a cell is the same in every run, and each `purpose` has
/// a different pattern.
inline float Scatter(int x, int y, int purpose) {
    uint32_t bits = static_cast<uint32_t>(x) * 0x9E3779B1u + static_cast<uint32_t>(y) * 0x85EBCA77u +
                    static_cast<uint32_t>(purpose) * 0xC2B2AE3Du;
    bits = (bits ^ bits >> 15) * 0x2C1B3C6Du;
    bits = (bits ^ bits >> 13) * 0x297A2D39u;
    return static_cast<float>(bits >> 8) / (1 << 24);
}

}  // namespace Diza
