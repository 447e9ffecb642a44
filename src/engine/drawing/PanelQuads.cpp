#include "engine/drawing/PanelQuads.h"
#include "engine/drawing/ChangedArea.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/UIGeometry.h"
#include "engine/ui/PopIn.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UIWidget.h"

namespace engine {
namespace {

const Material& PlainMaterial() {
    static const Material& plain = *new Material(Shader::UI);
    return plain;
}

/// A panel in the scene can be hidden by things in front of it, one below a UIRoot lies over them.
bool IsInScene(const UIPanel& panel) { return !panel.Object().GetInParents<UIRoot>(Search::All); }

/// How a panel lies in a picture.
struct Pose {
    Pose(const UIPanel& panel, const ChangedArea& picture, const Matrix& viewProjection)
        : picture(picture),
          place(PopIn::PlaceOf(panel)),
          toPicture(viewProjection * place),
          window(panel.FinalWindow()) {
        if (!window) return;
        const Vec3 corners[] = {{window->left, window->bottom},
                                {window->left, window->top},
                                {window->right, window->top},
                                {window->right, window->bottom}};
        limits = picture.BoxAround(toPicture, corners);
    }
    /// The pixels in which this part of the panel can be seen.
    PixelBox BoxOf(const Bounds& part) const {
        const PixelBox box = picture.BoxAround(toPicture, CornersOf(part));
        return {std::max(box.left, limits.left), std::max(box.bottom, limits.bottom), std::min(box.right, limits.right),
                std::min(box.top, limits.top)};
    }
    /// Whether the window cuts off some of this part.
    bool Cuts(const Bounds& part, Vec2 softness) const {
        const Vec3 min = part.Min(), max = part.Max();
        return window && (min.x < window->left + softness.x || min.y < window->bottom + softness.y ||
                          max.x > window->right - softness.x || max.y > window->top - softness.y);
    }

    const ChangedArea& picture;
    Matrix place, toPicture;
    std::optional<Rect> window;
    PixelBox limits = picture.Whole();
};

uint8_t Faded(uint8_t value, float alpha) { return static_cast<uint8_t>(static_cast<float>(value) * alpha + 0.5f); }

}  // namespace

void PanelQuads::Update(UIPanel& panel) {
    if (IsOf(panel) && _version == panel.Version()) return;
    _panel = &panel;
    _version = panel.Version();
    _pieces.clear();
    _parts.clear();
    static std::vector<QuadVertex> corners;  // static, to reuse its memory
    corners.clear();
    const Matrix toPanel = panel.Transform().WorldToLocal();
    for (UIWidget* widget : panel.ShownWidgets()) {
        const UIGeometry& geometry = widget->Geometry();
        if (geometry.IsEmpty()) continue;
        const Matrix place = toPanel * widget->Transform().LocalToWorld();
        const float* m = place.m;
        // The vertex colours already contain the widget's own alpha.
        const float alpha = widget->FinalAlpha() / Clamp(widget->Alpha(), 1e-6f, 1);
        for (const UIGeometry::Piece& piece : geometry.Pieces()) {
            const size_t first = corners.size() / 4;
            if (_pieces.empty() || _pieces.back().texture.Get() != piece.texture.Get() ||
                _pieces.back().material.Get() != piece.material.Get())
                _pieces.push_back({piece.texture, piece.material});
            const UIGeometry::Vertex* vertex = geometry.Vertices().data() + static_cast<size_t>(piece.firstQuad) * 4;
            for (size_t i = 0; i < static_cast<size_t>(piece.quads) * 4; ++i, ++vertex) {
                auto color = vertex->color;
                color[3] = Faded(color[3], alpha);
                corners.push_back({m[0] * vertex->x + m[4] * vertex->y + m[12],
                                   m[1] * vertex->x + m[5] * vertex->y + m[13],
                                   m[2] * vertex->x + m[6] * vertex->y + m[14], vertex->u, vertex->v, color});
            }
            const auto added = std::span(corners).subspan(first * 4);
            Part& part = _parts.emplace_back(_pieces.size() - 1, first, added.size() / 4);
            part.look.AddBytes(std::as_bytes(added));
            part.bounds = BoundsAround(added);
            if (piece.filling && !piece.material) {
                const QuadVertex* corner = &added[size_t{piece.filling->quad - piece.firstQuad} * 4];
                const auto at = [&](int i) { return Vec3(corner[i].x, corner[i].y, corner[i].z); };
                part.filled = {at(0), at(1), at(2), at(3)};
                part.isOpaque = piece.filling->isOpaque && alpha == 1;
                if (piece.filling->isEven && piece.quads == 1)
                    part.evenLook.emplace().Add(corner->u, corner->v, corner->color);
            }
        }
    }
    if (!corners.empty()) _quads.Fill(corners);
}

void PanelQuads::Draw(const UIPanel& panel, const ChangedArea& area, const Matrix& viewProjection) const {
    if (_pieces.empty()) return;
    const Pose pose(panel, area, viewProjection);
    const bool isInScene = IsInScene(panel);
    const auto isHidden = [&](const Part& part) { return !area.Shows(pose.BoxOf(part.bounds), part.seen); };
    const auto isCut = [&](const Part& part) { return pose.Cuts(part.bounds, panel.Softness()); };
    for (auto next = _parts.begin(); next != _parts.end();) {
        if (isHidden(*next)) {
            ++next;
            continue;
        }
        const auto first = next++;
        const bool hasWindow = isCut(*first);
        size_t quads = first->quads;
        for (; next != _parts.end() && next->piece == first->piece && !isHidden(*next) && isCut(*next) == hasWindow;
             ++next)
            quads += next->quads;
        const Piece& piece = _pieces[first->piece];
        const Material& material = piece.material ? *piece.material : PlainMaterial();
        if (!piece.texture && !material.Texture()) continue;
        if (hasWindow)
            Gpu::SetWindow(pose.window->left, pose.window->bottom, pose.window->right, pose.window->top,
                           panel.Softness());
        Gpu::Use(material, piece.texture.Get());
        Gpu::SetNoWindow();
        Gpu::SetBlend(material.Shader() == Shader::Particle ? Gpu::Blend::Glow : Gpu::Blend::Alpha);
        Gpu::SetDepth(isInScene, false);
        Gpu::Draw(_quads, first->firstQuad, quads, pose.place);
    }
}

void PanelQuads::AddTo(ChangedArea& picture, const UIPanel& panel, Fingerprint order, const Matrix& viewProjection) {
    const Pose pose(panel, picture, viewProjection);
    const bool canFill = !pose.window && !IsInScene(panel);
    order.Add(&panel, pose.window.value_or(Rect()));
    Fingerprint ofPiece;
    size_t piece = _pieces.size();
    for (Part& part : _parts) {
        if (part.piece != piece) {
            piece = part.piece;
            ofPiece = order;
            ofPiece.AddLook(_pieces[piece].material.Get(), _pieces[piece].texture.Get());
        }
        Fingerprint look = ofPiece;
        PixelBox filled;
        if (canFill && (part.isOpaque || part.evenLook)) filled = picture.BoxWithin(pose.toPicture, part.filled);
        if (part.evenLook && filled == picture.Whole())
            look.Add(*part.evenLook);  // however it moves
        else
            look.Add(part.look, pose.place);
        if (part.isOpaque) picture.Cover(filled);
        part.seen = picture.See(look, pose.BoxOf(part.bounds));
    }
}

}  // namespace engine
