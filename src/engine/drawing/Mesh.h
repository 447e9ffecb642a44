#pragma once
#include "base/Color.h"
#include "base/vectors.h"
#include "engine/scene/Object.h"
#include <memory>
#include <vector>

namespace engine {

struct GpuMesh;

/// The box around a box that is turned.
Bounds ToWorld(const Bounds& local, const Matrix& place);

/// A surface of triangles. Fill the lists, then Upload.
class Mesh final : public Asset {
public:
    Mesh() = default;
    explicit Mesh(std::string name) { SetName(std::move(name)); }

    std::vector<Vec3> vertices;
    std::vector<Vec3> normals;        // none: Upload makes flat ones
    std::vector<Vec2> uvs;            // none: all 0
    std::vector<base::Color> colors;  // none: all white
    std::vector<int> triangles;       // three places in vertices each; seen from the side on which they run clockwise
    /// One more for each further material: where its triangles begin.
    std::vector<int> parts;

    const base::Bounds& Bounds() const { return _bounds; }
    /// Upload keeps them, until Clear.
    void SetBounds(const base::Bounds& bounds) { _bounds = bounds, _areBoundsGiven = true; }

    void Clear();
    /// Shows what the lists hold now, and measures the bounds unless they were set. Triangles that name a missing
    /// vertex are left out.
    void Upload();

    const std::shared_ptr<GpuMesh>& Gpu() const { return _gpu; }
    void SetGpu(std::shared_ptr<GpuMesh> gpu) const { _gpu = std::move(gpu); }
    uint32_t Version() const { return _version; }

private:
    base::Bounds _bounds;
    bool _areBoundsGiven = false;
    mutable std::shared_ptr<GpuMesh> _gpu;
    uint32_t _version = 0;  // 0: never uploaded, and not drawn
};

}  // namespace engine
