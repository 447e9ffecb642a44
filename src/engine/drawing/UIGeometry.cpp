#include "engine/drawing/UIGeometry.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Texture.h"

namespace engine {

void UIGeometry::Clear() {
    _vertices.clear();
    _pieces.clear();
}

void UIGeometry::Use(engine::Texture* texture, engine::Material* material) {
    if (!_pieces.empty() && _pieces.back().texture == texture && _pieces.back().material == material) return;
    if (!_pieces.empty() && _pieces.back().quads == 0) _pieces.pop_back();
    _pieces.push_back({texture, material, static_cast<uint32_t>(_vertices.size() / 4), 0});
}

void UIGeometry::Quad(const Rect& place, const Rect& uv, const Color& color) {
    if (_pieces.empty()) Use(nullptr);
    ++_pieces.back().quads;
    const auto bytes = color.Bytes();
    _vertices.push_back({place.left, place.bottom, uv.left, uv.bottom, bytes});
    _vertices.push_back({place.left, place.top, uv.left, uv.top, bytes});
    _vertices.push_back({place.right, place.top, uv.right, uv.top, bytes});
    _vertices.push_back({place.right, place.bottom, uv.right, uv.bottom, bytes});
}

void UIGeometry::Quad(const Vec2 (&place)[4], const Vec2 (&uv)[4], const Color (&colors)[4]) {
    if (_pieces.empty()) Use(nullptr);
    ++_pieces.back().quads;
    for (size_t corner = 0; corner < 4; ++corner)
        _vertices.push_back({place[corner].x, place[corner].y, uv[corner].x, uv[corner].y, colors[corner].Bytes()});
}

}  // namespace engine
