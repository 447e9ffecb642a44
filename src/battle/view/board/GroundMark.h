#pragma once

#include "engine/scene/Component.h"

namespace Diza {

/// Gives the MeshFilter on the same object a flat polygon with a rim: the overlay of a tile, or the plate under a unit.
class GroundMark final : public engine::Component {
public:
    void OnEnabled() override;

    int corners = 6;  // the first one points east
    float radius = 0.5f;
    float rim = 0.04f;
    float lift = 0.02f;  // above the ground
    Color fill;
    Color edge;
    FIELDS(corners, radius, rim, lift, fill, edge)
};

}  // namespace Diza
