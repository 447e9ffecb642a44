#pragma once
#include "engine/drawing/Instances.h"

namespace engine {

/// A depth map seen from the sun. It tells which places in the camera's view lie in shadow.
class ShadowMap {
public:
    static constexpr int Size = 2048;  // in pixels, along each side
    /// The direction towards the sun, for shadows and for lighting.
    static const Vec3 Sun;

    struct Caster {
        const Mesh* mesh;
        int part;
        Matrix place;
        base::Bounds bounds;  // in the world
        PixelBox box;         // in the map
        PixelBox needed;      // what must be drawn of that
        size_t seen = 0;      // its number in the map
    };
    /// Whether an opaque mesh with this material casts a shadow.
    static bool IsCastBy(const Material& material);

    /// Chooses the part of the world that the map covers. It stays the same while things or the camera only move
    /// a little. Returns false if the camera sees no shadows.
    bool Cover(const Matrix& viewProjection, const Bounds& casters);
    /// Leads from the world to the map, where each axis runs from -1 to 1.
    const Matrix& ToMap() const { return _toMap; }
    /// Returns points around a caster and its whole shadow.
    std::array<Vec3, 16> PointsAround(const Bounds& caster) const;
    /// Tells the shaders where the map lies.
    void AddTo(ViewValues& view) const;
    /// Draws whatever has changed in the map, and binds it for the shaders. This binds another framebuffer.
    void Draw(std::vector<Caster> casters);

private:
    /// Binds the map's framebuffer and clears what has changed.
    void Begin();

    Matrix _viewProjection;          // of the camera that the map was last used for
    std::optional<Bounds> _casters;  // at that time, with room to move
    Matrix _toMap;
    Bounds _shown;         // the part of the world in the map, as seen from the sun
    float _pixelSize = 0;  // in the world
    float _ground = 0;     // the lowest height of all casters
    ChangedArea _changes;
    Instances _instances;
    GpuThing _texture;
    GpuThing _frame;
};

}  // namespace engine
