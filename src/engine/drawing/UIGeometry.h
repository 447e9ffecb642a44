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

/// The quads that one widget or text draws, in its own plane. Successive quads with the same texture form a piece.
class UIGeometry {
public:
    struct Vertex {
        float x, y, u, v;
        std::array<uint8_t, 4> color;
    };
    struct Filling {
        uint32_t quad = 0;
        bool isOpaque = false;  // nothing behind it needs to be drawn
        bool isEven = false;
    };
    struct Piece {
        Ref<engine::Texture> texture;
        Ref<engine::Material> material;  // null for the default material of the UI
        uint32_t firstQuad = 0;
        uint32_t quads = 0;
        /// The last large quad, if all of it is opaque or has the same colour.
        std::optional<Filling> filling;
    };

    /// Removes the quads and keeps the allocated memory.
    void Clear();
    /// Sets the texture and the material for the following quads.
    void Use(engine::Texture* texture, engine::Material* material = nullptr);
    void Quad(const Rect& place, const Rect& uv, const Color& color);
    /// The corners are in the order bottom left, top left, top right, bottom right.
    void Quad(const Vec2 (&place)[4], const Vec2 (&uv)[4], const Color (&colors)[4]);

    const std::vector<Vertex>& Vertices() const { return _vertices; }  // four per quad
    const std::vector<Piece>& Pieces() const { return _pieces; }
    bool IsEmpty() const { return _vertices.empty(); }

private:
    std::vector<Vertex> _vertices;
    std::vector<Piece> _pieces;
};

}  // namespace engine
