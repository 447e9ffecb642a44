#include "engine/drawing/Mesh.h"
#include "engine/drawing/Gpu.h"
#include <atomic>

namespace engine {

Bounds ToWorld(const Bounds& local, const Matrix& place) {
    const Vec3& e = local.extents;
    const auto reach = [&](int row) {
        return std::abs(place(row, 0)) * e.x + std::abs(place(row, 1)) * e.y + std::abs(place(row, 2)) * e.z;
    };
    return {place.Point(local.center), Vec3(reach(0), reach(1), reach(2)) * 2};
}

void Mesh::Clear() {
    vertices.clear();
    normals.clear();
    uvs.clear();
    colors.clear();
    triangles.clear();
    parts.clear();
    _areBoundsGiven = false;
}

int Mesh::AddVertex(const Mesh& from, int vertex) {
    vertices.push_back(from.vertices[vertex]);
    normals.push_back(from.normals[vertex]);
    uvs.push_back(from.uvs[vertex]);
    colors.push_back(from.colors[vertex]);
    return static_cast<int>(vertices.size()) - 1;
}

void Mesh::Upload() {
    const auto isMissing = [this](int place) { return place < 0 || static_cast<size_t>(place) >= vertices.size(); };
    triangles.resize(triangles.size() / 3 * 3);
    if (std::ranges::any_of(triangles, isMissing)) {
        std::vector<int> good;
        for (size_t i = 0; i < triangles.size(); i += 3)
            if (std::none_of(triangles.begin() + i, triangles.begin() + i + 3, isMissing))
                good.insert(good.end(), triangles.begin() + i, triangles.begin() + i + 3);
        triangles = std::move(good);
        parts.clear();
    }
    if (normals.size() != vertices.size()) {
        normals.assign(vertices.size(), Vec3::Zero);
        for (size_t i = 0; i < triangles.size(); i += 3) {
            const Vec3& a = vertices[triangles[i]];
            const Vec3 normal = Cross(vertices[triangles[i + 1]] - a, vertices[triangles[i + 2]] - a);
            for (size_t corner = i; corner < i + 3; ++corner) normals[triangles[corner]] += normal;
        }
        for (Vec3& normal : normals) normal = normal.Normalized();
    }
    uvs.resize(vertices.size());
    colors.resize(vertices.size(), base::Color::White);

    static std::atomic<uint32_t> latest;
    _version = ++latest;
    const auto [least, greatest] = std::ranges::minmax_element(uvs, {}, &Vec2::x);
    if (!uvs.empty()) _rangeOfU = {least->x, greatest->x};
    if (_areBoundsGiven) return;
    _bounds = vertices.empty() ? base::Bounds() : base::Bounds(vertices[0], Vec3::Zero);
    for (const Vec3& vertex : vertices) _bounds.Include(vertex);
}

}  // namespace engine
