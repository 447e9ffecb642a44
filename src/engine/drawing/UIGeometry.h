#pragma once
#include "base/Color.h"
#include "base/Ref.h"
#include "base/vectors.h"
#include <array>
#include <vector>

namespace engine {

class Material;
class Texture;

struct Rect {
    float left = 0;
    float bottom = 0;
    float right = 0;
    float top = 0;

    float Width() const { return right - left; }
    float Height() const { return top - bottom; }
    Vec2 Center() const { return {(left + right) / 2, (bottom + top) / 2}; }
};

/// What one widget or text draws: quads in its own plane. Quads that follow each other with one texture are one piece.
class UIGeometry {
public:
    struct Vertex {
        float x, y, u, v;
        std::array<uint8_t, 4> color;
    };
    struct Piece {
        Ref<engine::Texture> texture;
        Ref<engine::Material> material;  // none: the plain one of the UI
        uint32_t firstQuad = 0;
        uint32_t quads = 0;
    };

    /// Keeps its memory.
    void Clear();
    /// For the quads to come.
    void Use(engine::Texture* texture, engine::Material* material = nullptr);
    void Quad(const Rect& place, const Rect& uv, const Color& color);
    /// Corners in the order bottom left, top left, top right, bottom right.
    void Quad(const Vec2 (&place)[4], const Vec2 (&uv)[4], const Color (&colors)[4]);

    const std::vector<Vertex>& Vertices() const { return _vertices; }  // four a quad
    const std::vector<Piece>& Pieces() const { return _pieces; }
    bool IsEmpty() const { return _vertices.empty(); }

private:
    std::vector<Vertex> _vertices;
    std::vector<Piece> _pieces;
};

}  // namespace engine
