#pragma once
#include "engine/drawing/LineRenderer.h"
#include "engine/ui/UISprite.h"

namespace Diza {

/// Draws the line renderer beside it as a row of its sprite, in the colour of the line's material. A renderer itself
/// can't lie between two UI panels, so it stays disabled and only holds the points, in this object's space.
class DottedLineWidget final : public engine::UISprite {
public:
    void OnLateFrame() override;

    FIELDS_OF(UISprite, _spacing)

private:
    void Fill(engine::UIGeometry& geometry) override;

    float _spacing = 14;  // from dot to dot
    std::vector<Vec3> _points;
};

}  // namespace Diza
