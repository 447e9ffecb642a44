#pragma once
#include "base/Ref.h"
#include "base/vectors.h"
#include "engine/drawing/Fingerprint.h"
#include "engine/drawing/Gpu.h"
#include <vector>

namespace engine {

class ChangedArea;
class Material;
class Texture;
class UIPanel;

/// The vertex buffer with all quads of a panel. It is rebuilt when the panel's version changes.
class PanelQuads {
public:
    void Update(UIPanel& panel);
    /// Adds each widget with its place in the picture.
    void AddTo(ChangedArea& picture, const UIPanel& panel, Fingerprint order, const Matrix& viewProjection);
    /// Draws the widgets that the area shows.
    void Draw(const UIPanel& panel, const ChangedArea& area, const Matrix& viewProjection) const;
    bool IsOf(const UIPanel& panel) const { return _panel == &panel; }
    bool IsOver() const { return !_panel; }

private:
    struct Piece {
        Ref<engine::Texture> texture;
        Ref<engine::Material> material;
    };
    /// What a widget adds to a piece.
    struct Part {
        size_t piece;
        size_t firstQuad;
        size_t quads;
        Fingerprint look;
        base::Bounds bounds;  // in the panel
        /// The corners of a quad that is opaque, or that is the only one and has the same colour everywhere.
        std::array<Vec3, 4> filled;
        bool isOpaque = false;
        std::optional<Fingerprint> evenLook;  // of the latter, wherever it lies
        size_t seen = 0;                      // its number in the picture
    };

    Ref<UIPanel> _panel;
    uint32_t _version = 0;
    std::vector<Piece> _pieces;
    std::vector<Part> _parts;
    GpuQuads _quads;
};

}  // namespace engine
