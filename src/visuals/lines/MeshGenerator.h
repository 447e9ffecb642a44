#pragma once
#include "engine/drawing/MeshRenderer.h"

namespace Diza {

/// Builds a ribbon through points, for the mesh filter beside it.
class MeshGenerator final : public engine::Component {
public:
    /// The action runs in each frame.
    void Create(std::function<void()> onUpdate);
    /// The ribbon is wide along `orientation`; its texture repeats after `worldLenght`.
    void GenerateMesh(std::vector<Vec3> points, float beginWidth, float endWidth, float worldLenght,
                      const Vec3& orientation, bool resample, float sampleRate);

    void OnFrame() override;

private:
    Ref<engine::MeshFilter> _mf;  // keeps the mesh
    std::function<void()> _onUpdate;
};

}  // namespace Diza
