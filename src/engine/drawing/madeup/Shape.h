#pragma once
#include "base/Color.h"
#include "base/Ptr.h"
#include "base/vectors.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/madeup/palette.h"
#include <span>

namespace engine {

/// For what stands left and right: `for (const float x : BothSides)`.
inline constexpr float BothSides[] = {-1, 1};

/// Builds small models from turned profiles and boxes, each in one colour.
class Shape {
public:
    Shape() : _mesh(Make<Mesh>()) {}

    /// What follows is placed with this.
    void SetPlace(const Vec3& position, const Quat& rotation = {}, const Vec3& scale = Vec3::One) {
        _place = _ground * Matrix::TRS(position, rotation, scale);
    }
    /// What `draw` adds stands there as a whole, with its own places.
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
    /// So many times, evenly around the y axis.
    template <class Draw>
    void Around(int count, const Draw& draw) {
        for (int i = 0; i < count; ++i)
            AddAt({}, Quat::Euler(0, 360.0f * static_cast<float>(i) / static_cast<float>(count), 0), draw);
    }

    /// A profile of radius and height, from below to above, turned around the y axis. With few sides its faces are
    /// flat.
    void Turn(std::span<const Vec2> profile, int sides, const Color& color, bool isRound = true);
    void Turn(std::initializer_list<Vec2> profile, int sides, const Color& color, bool isRound = true) {
        Turn(std::span(profile.begin(), profile.size()), sides, color, isRound);
    }
    void Ball(const Vec3& center, float radius, const Color& color, int sides = 12);
    /// A ball with flat faces and a radius for each axis.
    void Blob(const Vec3& center, const Vec3& radii, const Color& color);
    /// A rod with flat faces, or with a radius of 0 a spike.
    void Limb(const Vec3& from, const Vec3& to, float fromRadius, float toRadius, const Color& color, int sides = 6);
    /// An outline in x and y, with a thickness. All of it must be in sight of its first corner.
    void Slab(std::initializer_list<Vec2> outline, float thickness, const Color& color);
    void Box(const Vec3& center, const Vec3& size, const Color& color);
    /// A roof: a box whose top edge is a line along z.
    void Roof(const Vec3& center, const Vec3& size, const Color& color);
    void Triangle(const Vec3& a, const Vec3& b, const Vec3& c, const Color& color);
    /// Corners clockwise, as seen.
    void Face(const Vec3& a, const Vec3& b, const Vec3& c, const Vec3& d, const Color& color);
    /// One that a Shape has made.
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
