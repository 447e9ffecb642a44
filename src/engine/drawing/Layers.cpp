#include "engine/drawing/Layers.h"
#include <utility>

namespace engine {
namespace {

constexpr std::pair<std::string_view, int> Names[] = {
    {"Default", Layers::Default},
    {"UI", Layers::UI},
    {"BattleParticleOverlay", Layers::BattleParticleOverlay},
    {"GroundGeometry", Layers::GroundGeometry},
    {"Models", Layers::Models},
};

}  // namespace

int Layers::Index(std::string_view name) {
    for (const auto& [known, layer] : Names)
        if (known == name) return layer;
    return -1;
}

uint32_t Layers::Mask(std::string_view name) { return MaskOf(Index(name)); }

}  // namespace engine
