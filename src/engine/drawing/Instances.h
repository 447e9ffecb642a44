#pragma once
#include "engine/drawing/ChangedArea.h"
#include "engine/drawing/Gpu.h"

namespace engine {

/// Places of meshes, which reach the graphics card together. Equal meshes that follow each other are drawn in one call.
class Instances {
public:
    void Clear();
    /// Adds a mesh that fills `whole` in the picture. Only `needed` must be drawn of that.
    void Add(const Matrix& place, const PixelBox& whole, const PixelBox& needed);
    /// Must be called when all have been added.
    void Upload();
    /// Draws `count` instances, which all show this part of the mesh.
    void Draw(const Mesh& mesh, int part, size_t first, size_t count) const;

private:
    std::vector<Matrix> _places;
    std::vector<std::optional<PixelBox>> _clips;  // of those that are drawn only in part
    GpuThing _buffer;
};

}  // namespace engine
