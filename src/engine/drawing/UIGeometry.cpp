#include "engine/drawing/UIGeometry.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Pages.h"

namespace engine {
namespace {

constexpr float LeastWidth = 64;  // smaller ones hide too little

/// Looks at this part of a texture. Only what lies on a page can be known, because that never changes.
UIGeometry::Filling FillingWith(const Texture* texture, const Rect& uv) {
    const auto* page = dynamic_cast<const PageTexture*>(texture);
    if (!page) return {};
    // An enlarged picture also shows something of the next pixels.
    const auto first = [](float place, int size) {
        return static_cast<int>(std::floor(place * static_cast<float>(size) - 0.5f));
    };
    const int left = first(std::min(uv.left, uv.right), page->Width()),
              right = first(std::max(uv.left, uv.right), page->Width()) + 1,
              bottom = first(std::min(uv.bottom, uv.top), page->Height()),
              top = first(std::max(uv.bottom, uv.top), page->Height()) + 1;
    const PageTexture::Patch* patch = page->PatchAt(left, bottom);
    if (!patch || patch != page->PatchAt(right, top)) return {};
    UIGeometry::Filling filling{.isOpaque = true, .isEven = true};
    const Color color = patch->ColorAt(left, bottom);
    for (int y = bottom; y <= top && (filling.isOpaque || filling.isEven); ++y)
        for (int x = left; x <= right; ++x) {
            const Color next = patch->ColorAt(x, y);
            filling.isOpaque &= next.a == 1;
            filling.isEven &= next == color;
        }
    return filling;
}

}  // namespace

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
    Piece& piece = _pieces.back();
    if (std::min(place.Width(), place.Height()) >= LeastWidth) {
        Filling filling = FillingWith(piece.texture.Get(), uv);
        filling.quad = piece.firstQuad + piece.quads;
        filling.isOpaque &= color.a >= 1;
        if (filling.isOpaque || filling.isEven) piece.filling = filling;
    }
    ++piece.quads;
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
