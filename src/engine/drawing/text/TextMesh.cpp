#include "engine/drawing/text/TextMesh.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Texture.h"

namespace engine {

DESCRIBE(TextMesh)

void TextMesh::SetText(std::string value) {
    text = std::move(value);
    _isLaidOut = false;
}

void TextMesh::SetColor(const base::Color& value) {
    color = value;
    _isLaidOut = false;
}

void TextMesh::SetSize(float height) {
    size = height;
    _isLaidOut = false;
}

void TextMesh::Layout() const {
    if (std::exchange(_isLaidOut, true)) return;
    TextStyle style;
    style.font = font.Get();
    style.size = size;
    style.alignment = TextAlignment::Center;
    style.color = color;
    style.pixels = 48 / std::max(size, 0.001f);  // sharp enough for a camera close to it
    _layout.Set(text, style);
    _geometry.Clear();
}

Bounds TextMesh::Bounds() const {
    Layout();
    const Vec3 scale = Transform().WorldScale();
    const float reach = std::max(_layout.Width() * scale.x, _layout.Height() * scale.y);
    return {Transform().Position(), Vec3(reach, reach, reach)};
}

void TextMesh::Draw(DrawList& list, const Camera&) {
    if (text.empty() || !list.Sees(Bounds())) return;
    if (_geometry.IsEmpty()) _layout.AddTo(_geometry, {-_layout.Width() / 2, _layout.Height() / 2}, _layout.Width());
    static const engine::Material& plain = *new engine::Material(Shader::UI, "Text");
    list.Add(*this, SharedMaterial() ? MaterialAt(0) : plain, _geometry, Transform().LocalToWorld());
}

}  // namespace engine
