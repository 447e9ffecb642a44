#pragma once
#include "engine/drawing/Layers.h"
#include "engine/input/Collider.h"

namespace engine {

/// Rays through everything that has an active collider, the UI's included. Moves made earlier in the frame count.
struct Physics {
    /// The nearest hit, or none.
    static std::optional<RaycastHit> Raycast(const Ray& ray, float distance = Collider::Infinite,
                                             uint32_t mask = Layers::All);
    /// What the main camera sees at a point of the screen, or none.
    static std::optional<RaycastHit> SeenAt(Vec2 screen);
    /// All hits, the nearest first.
    static std::vector<RaycastHit> RaycastAll(const Ray& ray, float distance = Collider::Infinite,
                                              uint32_t mask = Layers::All);
};

}  // namespace engine
