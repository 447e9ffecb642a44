#pragma once
#include "base/vectors.h"
#include "engine/drawing/Gpu.h"

namespace engine {

/// How far the sun's light reaches in the part of the world that a camera sees.
class ShadowMap {
public:
    /// Towards the sun. The shaders light surfaces from there, too.
    static const Vec3 Sun;

    /// Chooses the part of the world that the map covers. False when the camera sees none of it.
    bool Cover(const Matrix& viewProjection, const Bounds& casters);
    /// What is drawn from now on casts shadows.
    void Begin();

    /// From the world to the map, where each axis runs from -1 to 1.
    const Matrix& ToMap() const { return _toMap; }
    /// The size of one pixel in the world.
    float PixelSize() const { return _pixelSize; }
    unsigned Texture() const { return _texture.Id(); }

private:
    Matrix _toMap;
    float _pixelSize = 0;
    GpuThing _texture;
    GpuThing _frame;
};

}  // namespace engine
