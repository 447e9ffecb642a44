#pragma once
#include "engine/drawing/MeshRenderer.h"

namespace Diza {

/// Builds a ribbon through points, in the mesh of the MeshFilter on the same object.
class MeshGenerator final : public engine::Component {
public:
    /// `onUpdate` is called in each frame.
    void Create(std::function<void()> onUpdate);
    /// `orientation` is the direction of the ribbon's width. The texture repeats every `worldLenght` units.
    void GenerateMesh(std::vector<Vec3> points, float beginWidth, float endWidth, float worldLenght,
                      const Vec3& orientation, bool resample, float sampleRate);

    void OnFrame() override;

private:
    Ref<engine::MeshFilter> _mf;  // owns the mesh
    std::function<void()> _onUpdate;
};

}  // namespace Diza
