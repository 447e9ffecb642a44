#pragma once
#include "base/Color.h"
#include "base/vectors.h"
#include "engine/scene/Object.h"
#include <memory>
#include <vector>

namespace engine {

struct GpuMesh;

/// Returns the axis-aligned box around a box that has been moved, turned or scaled.
Bounds ToWorld(const Bounds& local, const Matrix& place);

/// A surface of triangles. Fill the lists, then call Upload.
class Mesh final : public Asset {
public:
    Mesh() = default;
    explicit Mesh(std::string name) { SetName(std::move(name)); }

    std::vector<Vec3> vertices;
    std::vector<Vec3> normals;        // if empty, Upload computes them
    std::vector<Vec2> uvs;            // if empty, all 0
    std::vector<base::Color> colors;  // if empty, all white
    std::vector<int> triangles;       // three indices into `vertices` each, clockwise as seen from the front
    /// Where the triangles of the second and each further material begin in `triangles`.
    std::vector<int> parts;

    const base::Bounds& Bounds() const { return _bounds; }
    /// Replaces the computed bounds until Clear is called.
    void SetBounds(const base::Bounds& bounds) { _bounds = bounds, _areBoundsGiven = true; }
    /// The smallest and the largest u.
    std::pair<float, float> RangeOfU() const { return _rangeOfU; }

    void Clear();
    /// Copies a vertex of an uploaded mesh, and returns its index in this one.
    int AddVertex(const Mesh& from, int vertex);
    /// Makes the current content of the lists visible, and computes the bounds unless they were set. Triangles with an
    /// index out of range are removed.
    void Upload();

    const std::shared_ptr<GpuMesh>& Gpu() const { return _gpu; }
    void SetGpu(std::shared_ptr<GpuMesh> gpu) const { _gpu = std::move(gpu); }
    /// Changes with each Upload. No other mesh has had the same one, not even at the same address.
    uint32_t Version() const { return _version; }

private:
    base::Bounds _bounds;
    bool _areBoundsGiven = false;
    std::pair<float, float> _rangeOfU;
    mutable std::shared_ptr<GpuMesh> _gpu;
    uint32_t _version = 0;  // 0 until the first Upload; such a mesh isn't drawn
};

}  // namespace engine
