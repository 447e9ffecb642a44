#pragma once
#include "base/Color.h"
#include "base/Ptr.h"
#include "base/vectors.h"
#include "engine/drawing/Mesh.h"
#include <span>

namespace engine {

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

    /// A profile of radius and height, from below to above, turned around the y axis. With few sides its faces are
    /// flat.
    void Turn(std::span<const Vec2> profile, int sides, const Color& color, bool isRound = true);
    void Turn(std::initializer_list<Vec2> profile, int sides, const Color& color, bool isRound = true) {
        Turn(std::span(profile.begin(), profile.size()), sides, color, isRound);
    }
    void Ball(const Vec3& center, float radius, const Color& color, int sides = 12);
    void Box(const Vec3& center, const Vec3& size, const Color& color);
    /// A roof: a box whose top edge is a line along z.
    void Roof(const Vec3& center, const Vec3& size, const Color& color);
    void Triangle(const Vec3& a, const Vec3& b, const Vec3& c, const Color& color);
    /// Corners clockwise, as seen.
    void Face(const Vec3& a, const Vec3& b, const Vec3& c, const Vec3& d, const Color& color);

    Ptr<Mesh> Finish(std::string name);

private:
    int Add(const Vec3& point, const Vec3& normal, const Color& color);

    Ptr<Mesh> _mesh;
    Matrix _place;
    Matrix _ground;
};

}  // namespace engine
