#pragma once
#include "engine/drawing/Layers.h"
#include "engine/input/Collider.h"

namespace engine {

/// Casts rays at all enabled colliders, including those of the UI. Moves made earlier in the same frame are taken into
/// account.
struct Physics {
    /// Returns the nearest hit.
    static std::optional<RaycastHit> Raycast(const Ray& ray, float distance = Collider::Infinite,
                                             uint32_t mask = Layers::All);
    /// Returns what the main camera sees at a point of the screen.
    static std::optional<RaycastHit> SeenAt(Vec2 screen);
    /// Returns all hits, the nearest one first.
    static std::vector<RaycastHit> RaycastAll(const Ray& ray, float distance = Collider::Infinite,
                                              uint32_t mask = Layers::All);
};

}  // namespace engine
