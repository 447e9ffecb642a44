#include "visuals/lines/DottedLineWidget.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/UIGeometry.h"

namespace Diza {

void DottedLineWidget::OnLateFrame() {
    const Link<engine::LineRenderer> line = Get<engine::LineRenderer>();
    if (const engine::Material* material = line->SharedMaterial()) SetColor(material->Color());
    if (_points == line->Points()) return;
    _points = line->Points();
    MarkChanged();
}

void DottedLineWidget::Fill(engine::UIGeometry& geometry) {
    engine::UIGeometry dot;
    UISprite::Fill(dot);
    if (dot.IsEmpty()) return;
    const auto &low = dot.Vertices()[0], &high = dot.Vertices()[2];
    geometry.Use(dot.Pieces().front().texture.Get());

    const float spacing = std::max(_spacing, 1.0f);
    float along = 0;  // position of the next dot on this segment
    for (size_t i = 1; i < _points.size(); ++i) {
        const float length = Distance(_points[i - 1], _points[i]);
        for (; along < length; along += spacing) {
            const Vec3 at = Lerp(_points[i - 1], _points[i], along / length);
            geometry.Quad({at.x + low.x, at.y + low.y, at.x + high.x, at.y + high.y}, {low.u, low.v, high.u, high.v},
                          Color());
        }
        along -= length;
    }
}

}  // namespace Diza
