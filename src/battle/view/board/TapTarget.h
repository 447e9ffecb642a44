#pragma once

#include "engine/scene/Component.h"
#include "rules/logic/board/HexMath.h"

#include <functional>
#include <optional>

namespace engine {
class Camera;
}

namespace Diza {

/// Lets a tap on a model mean the tile on which the model stands. From the camera's angle its upper half covers the
/// tile behind.
class TapTarget final : public engine::Component {
public:
    using TileSource = std::function<std::optional<BattleLogic::AxialCoord>()>;

    /// Covers the model with colliders. Weapons get none, since they reach far over other tiles. The source returns
    /// nothing once the model no longer counts, for example while a soldier falls.
    void Init(TileSource tile);

    /// Returns the tiles under a point of the screen, the nearest first, each by itself or by what stands on it.
    static std::vector<BattleLogic::AxialCoord> TilesAt(const engine::Camera& camera, Vec2 screen);

private:
    TileSource _tile;
};

}  // namespace Diza
