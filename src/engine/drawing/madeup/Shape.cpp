/*
 * Collects the vertices, normals, colours and triangle indices of one mesh. The solids work out
 * corners in their own space; Add and AddFlat put them through _place at once, so a later change
 * of the place doesn't move what is already there. Blob, Limb and Append multiply _place by a
 * transform of their own and put the old one back before they return. Corners go clockwise as seen
 * from outside, because flat faces derive their normals from that order. Finish hands out the mesh
 * and starts an empty one.
 */
#include "engine/drawing/madeup/Shape.h"

namespace engine {

// Returns the index of the new vertex, for use in the triangle list. The three lists grow
// together, since an index must mean the same vertex in each of them.
int Shape::Add(const Vec3& point, const Vec3& normal, const Color& color) {
    _mesh->vertices.push_back(_place.Point(point));
    _mesh->normals.push_back(_place.Direction(normal).Normalized());
    _mesh->colors.push_back(color);
    return static_cast<int>(_mesh->vertices.size()) - 1;
}

// Gives a face vertices of its own even where it touches another face. A shared vertex would have
// one normal for both, and the edge would look rounded.
void Shape::AddFlat(std::initializer_list<Vec3> corners, const Vec3& normal, const Color& color) {
    const int first = static_cast<int>(_mesh->vertices.size());
    const Vec3 placed = _place.Direction(normal).Normalized();
    for (const Vec3& corner : corners) {
        _mesh->vertices.push_back(_place.Point(corner));
        _mesh->normals.push_back(placed);
        _mesh->colors.push_back(color);
    }
    // Cuts the face into a fan around its first corner: with first = 8 and four corners, the
    // triangles are 8, 9, 10 and 8, 10, 11.
    for (int last = first + 2; last < first + static_cast<int>(corners.size()); ++last)
        for (const int corner : {first, last - 1, last}) _mesh->triangles.push_back(corner);
}

void Shape::Triangle(const Vec3& a, const Vec3& b, const Vec3& c, const Color& color) {
    AddFlat({a, b, c}, Cross(b - a, c - a).Normalized(), color);
}

void Shape::Face(const Vec3& a, const Vec3& b, const Vec3& c, const Vec3& d, const Color& color) {
    // The cross product of the two diagonals gives one normal for all four corners, even if they
    // aren't quite in one plane.
    AddFlat({a, b, c, d}, Cross(c - a, d - b).Normalized(), color);
}

void Shape::Turn(std::span<const Vec2> profile, int sides, const Color& color, bool isRound) {
    std::vector<Vec2> around;
    for (int side = 0; side <= sides; ++side) {
        // The remainder gives the last column the angle 0 again, so that it meets the first one
        // exactly, without a gap from rounding.
        const auto angle = static_cast<float>(2 * Pi * (side % sides) / sides);
        around.emplace_back(std::sin(angle), std::cos(angle));
    }
    const auto at = [&](const Vec2& point, int side) {
        return Vec3(point.x * around[side].x, point.y, point.x * around[side].y);
    };
    for (size_t ring = 0; ring + 1 < profile.size(); ++ring) {
        const Vec2 low = profile[ring], high = profile[ring + 1];
        const Vec2 along = high - low;
        // A quarter turn of the profile's direction points outward: a wall going up, (0, 1), gives
        // (1, 0), and a floor going outward, (1, 0), gives (0, -1). A profile listed from top to
        // bottom would be inside out.
        const Vec2 outward = Vec2(along.y, -along.x).Normalized();
        for (int side = 0; side < sides; ++side) {
            const Vec3 a = at(low, side + 1), b = at(high, side + 1), c = at(high, side), d = at(low, side);
            if (!isRound) {
                // On the axis two corners coincide, a with d at the low end or b with c at the
                // high end, so one triangle is enough.
                if (low.x <= 0)
                    Triangle(a, b, c, color);
                else if (high.x <= 0)
                    Triangle(a, b, d, color);
                else
                    Face(a, b, c, d, color);
                continue;
            }
            // The normals follow the angle but are constant along a ring's slope, and each ring
            // adds its own vertices. The solid therefore looks round sideways, while the edges
            // between its rings stay sharp.
            const auto normal = [&](int which) { return at(Vec2(outward.x, 0), which) + Vec3(0, outward.y, 0); };
            const int first = Add(a, normal(side + 1), color);
            Add(b, normal(side + 1), color);
            Add(c, normal(side), color);
            Add(d, normal(side), color);
            if (high.x > 0) _mesh->triangles.insert(_mesh->triangles.end(), {first, first + 1, first + 2});
            if (low.x > 0) _mesh->triangles.insert(_mesh->triangles.end(), {first, first + 2, first + 3});
        }
    }
}

void Shape::Ball(const Vec3& center, float radius, const Color& color, int sides) {
    // The default of 12 sides gives 6 rings, which makes 7 * 13 = 91 vertices and 120 triangles.
    const int rings = std::max(sides / 2, 3);
    std::vector<Vec3> points;
    const size_t start = _mesh->vertices.size();
    for (int ring = 0; ring <= rings; ++ring)
        for (int side = 0; side <= sides; ++side) {
            const double up = Pi * ring / rings, around = 2 * Pi * side / sides;
            const Vec3 normal(static_cast<float>(std::sin(up) * std::sin(around)), -static_cast<float>(std::cos(up)),
                              static_cast<float>(std::sin(up) * std::cos(around)));
            Add(center + normal * radius, normal, color);
        }
    for (int ring = 0; ring < rings; ++ring)
        for (int side = 0; side < sides; ++side) {
            // b lies above a, one row of sides + 1 vertices further on. The conditions leave out
            // the triangles whose edge shrinks to a point at the top or bottom pole.
            const int a = static_cast<int>(start) + ring * (sides + 1) + side, b = a + sides + 1;
            if (ring + 1 < rings) _mesh->triangles.insert(_mesh->triangles.end(), {a, b + 1, b});
            if (ring > 0) _mesh->triangles.insert(_mesh->triangles.end(), {a, a + 1, b + 1});
        }
}

void Shape::Blob(const Vec3& center, const Vec3& radii, const Color& color) {
    // Stretches a solid of radius 1 to the radii. Small blobs get by with 24 triangles, larger
    // ones have 64.
    const Matrix outer = std::exchange(_place, _place * Matrix::TRS(center, {}, radii));
    if (std::max({radii.x, radii.y, radii.z}) < 0.07f)
        Turn({{0, -1}, {0.92f, -0.45f}, {0.92f, 0.45f}, {0, 1}}, 6, color, false);
    else
        Turn({{0, -1}, {0.62f, -0.8f}, {1, -0.28f}, {1, 0.28f}, {0.62f, 0.8f}, {0, 1}}, 8, color, false);
    _place = outer;
}

void Shape::Limb(const Vec3& from, const Vec3& to, float fromRadius, float toRadius, const Color& color, int sides) {
    // Moves the origin to the start of the rod and turns the y axis along it, so the profile needs
    // only radii and the length.
    const Matrix outer =
        std::exchange(_place, _place * Matrix::TRS(from, Quat::FromTo(Vec3::Up, to - from), Vec3::One));
    const float length = Distance(from, to);
    Turn({{0, 0}, {fromRadius, 0}, {toRadius, length}}, sides, color, false);
    // Closes the far end. A spike already ends in a point there.
    if (toRadius > 0) Turn({{toRadius, length}, {0, length}}, sides, color, false);
    _place = outer;
}

void Shape::Slab(std::initializer_list<Vec2> outline, float thickness, const Color& color) {
    std::vector<Vec2> corners(outline);
    float area = 0;
    // Sums up twice the signed area, which is positive for counterclockwise corners: (0, 0), (1,
    // 0), (1, 1) gives 1. The reversal leaves the first corner in place, because the fans below
    // start from it.
    for (size_t i = 0, last = corners.size() - 1; i < corners.size(); last = i++)
        area += corners[last].x * corners[i].y - corners[i].x * corners[last].y;
    if (area > 0) std::reverse(corners.begin() + 1, corners.end());  // clockwise as seen from the front
    const auto front = [&](size_t i) { return Vec3(corners[i % corners.size()], -thickness / 2); };
    const auto back = [&](size_t i) { return Vec3(corners[i % corners.size()], thickness / 2); };
    for (size_t i = 0; i < corners.size(); ++i) {
        Face(front(i), back(i), back(i + 1), front(i + 1), color);
        // The two edges that touch corner 0 span no triangle with it, so five corners give three
        // triangles on each side. Those of the back run the other way round to face backward.
        if (i == 0 || i + 1 == corners.size()) continue;
        Triangle(front(0), front(i), front(i + 1), color);
        Triangle(back(0), back(i + 1), back(i), color);
    }
}

void Shape::Bar(std::initializer_list<Vec3> points, float radius, const Color& color) {
    for (const Vec3* point = points.begin(); point + 1 != points.end(); ++point)
        Limb(point[0], point[1], radius, radius, color);
}

void Shape::Gem(std::initializer_list<Vec2> outline, const Vec3& peak, const Color& color) {
    const Vec2* last = outline.end() - 1;
    for (const Vec2* corner = outline.begin(); corner != outline.end(); last = corner++) {
        const Vec3 a(*last, 0), b(*corner, 0);
        // Each facet has to face the front, toward negative z, whichever way the outline runs. No
        // faces are added behind the outline.
        const bool isClockwise = Cross(a - peak, b - peak).z < 0;
        Triangle(peak, isClockwise ? a : b, isClockwise ? b : a, color);
    }
}

void Shape::Append(const Mesh& mesh, const Matrix& place) {
    const Matrix outer = std::exchange(_place, _place * place);
    // Must be read before the vertices are added: the other mesh counts its corners from 0, so
    // with 8 vertices here its corner 2 becomes 10.
    const int first = static_cast<int>(_mesh->vertices.size());
    for (size_t i = 0; i < mesh.vertices.size(); ++i) Add(mesh.vertices[i], mesh.normals[i], mesh.colors[i]);
    for (const int corner : mesh.triangles) _mesh->triangles.push_back(first + corner);
    _place = outer;
}

void Shape::Box(const Vec3& center, const Vec3& size, const Color& color) {
    const Vec3 h = size * 0.5f;
    const auto corner = [&](int x, int y, int z) {
        return center + Vec3(h.x * static_cast<float>(x), h.y * static_cast<float>(y), h.z * static_cast<float>(z));
    };
    Face(corner(-1, -1, -1), corner(-1, 1, -1), corner(1, 1, -1), corner(1, -1, -1), color);  // the front
    Face(corner(1, -1, 1), corner(1, 1, 1), corner(-1, 1, 1), corner(-1, -1, 1), color);
    Face(corner(-1, -1, 1), corner(-1, 1, 1), corner(-1, 1, -1), corner(-1, -1, -1), color);
    Face(corner(1, -1, -1), corner(1, 1, -1), corner(1, 1, 1), corner(1, -1, 1), color);
    Face(corner(-1, 1, -1), corner(-1, 1, 1), corner(1, 1, 1), corner(1, 1, -1), color);
    Face(corner(-1, -1, 1), corner(-1, -1, -1), corner(1, -1, -1), corner(1, -1, 1), color);
}

void Shape::Roof(const Vec3& center, const Vec3& size, const Color& color) {
    const Vec3 h = size * 0.5f;
    const Vec3 a = center + Vec3(-h.x, -h.y, -h.z), b = center + Vec3(h.x, -h.y, -h.z);
    const Vec3 c = center + Vec3(h.x, -h.y, h.z), d = center + Vec3(-h.x, -h.y, h.z);
    const Vec3 front = center + Vec3(0, h.y, -h.z), back = center + Vec3(0, h.y, h.z);
    // Adds the two gables, then the two slopes. The underside stays open.
    Triangle(a, front, b, color);
    Triangle(c, back, d, color);
    Face(d, back, front, a, color);
    Face(b, front, back, c, color);
}

Ptr<Mesh> Shape::Finish(std::string name) {
    _mesh->SetName(std::move(name));
    // Models are kept until the game ends, so they give back the memory that they don't need.
    _mesh->vertices.shrink_to_fit();
    _mesh->normals.shrink_to_fit();
    _mesh->colors.shrink_to_fit();
    _mesh->triangles.shrink_to_fit();
    _mesh->Upload();
    // The Shape can build another mesh afterwards, but it keeps its current place and group.
    return std::exchange(_mesh, Make<Mesh>());
}

}  // namespace engine
