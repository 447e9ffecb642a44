#pragma once
#include <cstdint>
#include <string_view>

namespace engine {

/// The layers of the game. A camera draws some of them; a ray meets some of them.
struct Layers {
    static constexpr int Default = 0;  // the tiles and the 3D scene
    static constexpr int UI = 8;
    static constexpr int BattleParticleOverlay = 9;
    static constexpr int GroundGeometry = 10;
    static constexpr int Models = 12;  // models in screens

    static constexpr uint32_t All = ~0u;

    /// -1 when there is no such layer.
    static int Index(std::string_view name);
    /// 0 when there is no such layer.
    static uint32_t Mask(std::string_view name);
    static constexpr uint32_t MaskOf(int layer) { return layer >= 0 && layer < 32 ? 1u << layer : 0; }
};

}  // namespace engine
