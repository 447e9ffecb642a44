#pragma once
#include <cstdint>
#include <string_view>

namespace engine {

/// The layers of the game. A camera draws only some of them, and a ray hits only some.
struct Layers {
    static constexpr int Default = 0;  // the tiles and the 3D scene
    static constexpr int UI = 8;
    static constexpr int BattleParticleOverlay = 9;
    static constexpr int GroundGeometry = 10;
    static constexpr int Models = 12;  // models in screens

    static constexpr uint32_t All = ~0u;

    /// Returns -1 for an unknown layer.
    static int Index(std::string_view name);
    /// Returns 0 for an unknown layer.
    static uint32_t Mask(std::string_view name);
    static constexpr uint32_t MaskOf(int layer) { return layer >= 0 && layer < 32 ? 1u << layer : 0; }
};

}  // namespace engine
