#include "visuals/lines/MeshGenerator.h"
#include "engine/Log.h"
#include "engine/drawing/Mesh.h"
#include "visuals/animation/CatmullRomCurveAnimator.h"

namespace Diza {

void MeshGenerator::Create(std::function<void()> onUpdate) {
    _mf = Get<engine::MeshFilter>();
    if (!_mf) _mf = Object().AddComponent<engine::MeshFilter>();
    _mf->SetMesh(Make<engine::Mesh>("MeshGenerated"));
    _onUpdate = std::move(onUpdate);
}

void MeshGenerator::OnFrame() {
    if (_onUpdate) _onUpdate();
}

void MeshGenerator::GenerateMesh(std::vector<Vec3> points, float beginWidth, float endWidth, float worldLenght,
                                 const Vec3& orientation, bool resample, float sampleRate) {
    engine::Mesh* mesh = _mf ? _mf->SharedMesh() : nullptr;
    if (!mesh) return engine::Log::Write(engine::LogType::Error, this, "No mesh!");
    if (resample) points = CatmullRomCurveAnimator::ResamplePoints(points, sampleRate);
    if (points.size() < 2) return;

    mesh->Clear();
    const float total = Distance(points.front(), points.back());
    const auto add = [&](const Vec3& point, float across) {
        const float along = Distance(points.front(), point);
        const float width = Lerp(beginWidth, endWidth, along / total);
        mesh->vertices.push_back(point - Transform().Position() + orientation.Normalized() * width * (across - 0.5f));
        mesh->uvs.emplace_back(along / worldLenght, across);
    };
    for (size_t i = 0; i + 1 < points.size(); ++i) {
        add(points[i], 0);
        add(points[i], 1);
        add(points[i + 1], 1);
        add(points[i + 1], 0);
        for (const int corner : {0, 1, 3, 3, 1, 2}) mesh->triangles.push_back(4 * static_cast<int>(i) + corner);
    }
    mesh->Upload();
}

}  // namespace Diza
