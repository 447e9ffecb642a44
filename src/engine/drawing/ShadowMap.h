#pragma once
#include "base/vectors.h"
#include "engine/drawing/Gpu.h"

namespace engine {

class ChangedArea;

/// A depth map seen from the sun. It tells which places in the camera's view lie in shadow.
class ShadowMap {
public:
    static constexpr int Size = 2048;  // in pixels, along each side
    /// The direction towards the sun, for shadows and for lighting.
    static const Vec3 Sun;

    /// Chooses the part of the world that the map covers. It stays the same while things or the camera only move
    /// a little. Returns false if the camera sees no shadows.
    bool Cover(const Matrix& viewProjection, const Bounds& casters);
    /// Binds the map and clears this part of it. What is drawn from now on casts shadows.
    void Begin(const ChangedArea& area);

    /// Leads from the world to the map, where each axis runs from -1 to 1.
    const Matrix& ToMap() const { return _toMap; }
    /// The size of one pixel of the map in the world.
    float PixelSize() const { return _pixelSize; }
    unsigned Texture() const { return _texture.Id(); }

private:
    Matrix _viewProjection;          // of the camera that the map was last used for
    std::optional<Bounds> _casters;  // at that time, with room to move
    Matrix _toMap;
    Bounds _shown;  // the part of the world in the map, as seen from the sun
    float _pixelSize = 0;
    GpuThing _texture;
    GpuThing _frame;
};

}  // namespace engine
