#pragma once
#include "engine/drawing/LineRenderer.h"
#include "engine/ui/UISprite.h"

namespace Diza {

/// Draws the line of the LineRenderer on the same object as a row of sprites, in the colour of the line's material. A
/// renderer can't be drawn between two UI panels, so it stays disabled and only provides the points, in local space.
class DottedLineWidget final : public engine::UISprite {
public:
    void OnLateFrame() override;

    FIELDS_OF(UISprite, _spacing)

private:
    void Fill(engine::UIGeometry& geometry) override;

    float _spacing = 14;  // distance between two dots
    std::vector<Vec3> _points;
};

}  // namespace Diza
