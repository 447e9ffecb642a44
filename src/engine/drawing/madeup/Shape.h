#pragma once
#include "base/Color.h"
#include "base/Ptr.h"
#include "base/vectors.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/madeup/palette.h"
#include <span>

namespace engine {

/// For parts that exist on the left and on the right: `for (const float x : BothSides)`.
inline constexpr float BothSides[] = {-1, 1};

/// Builds small models from simple solids, each in one colour.
class Shape {
public:
    Shape() : _mesh(Make<Mesh>()) {}

    /// Sets the transform of the following solids.
    void SetPlace(const Vec3& position, const Quat& rotation = {}, const Vec3& scale = Vec3::One) {
        _place = _ground * Matrix::TRS(position, rotation, scale);
    }
    /// Moves everything that `draw` adds as one group. Within it, SetPlace is relative to the group.
    template <class Draw>
    void AddAt(const Vec3& position, const Quat& rotation, const Vec3& scale, const Draw& draw) {
        const Matrix outer = _ground;
        _place = _ground = outer * Matrix::TRS(position, rotation, scale);
        draw();
        _place = _ground = outer;
    }
    template <class Draw>
    void AddAt(const Vec3& position, const Quat& rotation, const Draw& draw) {
        AddAt(position, rotation, Vec3::One, draw);
    }
    /// Draws `count` copies, evenly spread around the y axis.
    template <class Draw>
    void Around(int count, const Draw& draw) {
        for (int i = 0; i < count; ++i)
            AddAt({}, Quat::Euler(0, 360.0f * static_cast<float>(i) / static_cast<float>(count), 0), draw);
    }

    /// Turns a profile around the y axis. Its points are radius and height, from the bottom to the top. With few sides
    /// the faces are flat.
    void Turn(std::span<const Vec2> profile, int sides, const Color& color, bool isRound = true);
    void Turn(std::initializer_list<Vec2> profile, int sides, const Color& color, bool isRound = true) {
        Turn(std::span(profile.begin(), profile.size()), sides, color, isRound);
    }
    void Ball(const Vec3& center, float radius, const Color& color, int sides = 12);
    /// An ellipsoid with flat faces.
    void Blob(const Vec3& center, const Vec3& radii, const Color& color);
    /// A rod with flat faces. A radius of 0 at one end makes a spike.
    void Limb(const Vec3& from, const Vec3& to, float fromRadius, float toRadius, const Color& color, int sides = 6);
    /// Extrudes an outline in x and y. Straight lines from its first corner to all others must lie inside.
    void Slab(std::initializer_list<Vec2> outline, float thickness, const Color& color);
    /// A round plate that faces the front.
    void Disc(const Vec3& center, float radius, float thickness, const Color& color, int sides = 16) {
        const Vec3 half(0, 0, thickness / 2);
        Limb(center + half, center - half, radius, radius, color, sides);
    }
    /// Rods from each point to the next.
    void Bar(std::initializer_list<Vec3> points, float radius, const Color& color);
    /// An outline in x and y whose front rises to `peak`, cut like a gem. Straight lines from there to all corners must
    /// lie inside.
    void Gem(std::initializer_list<Vec2> outline, const Vec3& peak, const Color& color);
    void Box(const Vec3& center, const Vec3& size, const Color& color);
    /// A box whose top is reduced to a ridge along z.
    void Roof(const Vec3& center, const Vec3& size, const Color& color);
    void Triangle(const Vec3& a, const Vec3& b, const Vec3& c, const Color& color);
    /// The corners are in clockwise order, as seen from the front.
    void Face(const Vec3& a, const Vec3& b, const Vec3& c, const Vec3& d, const Color& color);
    /// Adds a mesh that was made by another Shape.
    void Append(const Mesh& mesh, const Matrix& place);

    Ptr<Mesh> Finish(std::string name);

private:
    int Add(const Vec3& point, const Vec3& normal, const Color& color);
    void AddFlat(std::initializer_list<Vec3> corners, const Vec3& normal, const Color& color);

    Ptr<Mesh> _mesh;
    Matrix _place;
    Matrix _ground;
};

}  // namespace engine
