#include "engine/drawing/Drawing.h"
#include "engine/Player.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/madeup/Shape.h"
#include "frames.h"

/// Measures the game's own time in a frame, without the graphics driver, which may draw in software. Limits: 4 ms a
/// frame for each scene, 60 draw calls for the UI, and no allocations if nothing changes.
namespace {

using namespace engine;

/// Draws 500 models of 200 triangles, which all move or all rest.
void DrawModels(benchmark::State& state) {
    Player player({.display = Display::OffScreen, .isStepped = true});
    Drawing::Current().drawsEachFrame = true;
    auto& camera = SceneObject::Make("Camera").AddComponent<Camera>();
    camera.Transform().SetPosition({0, 20, -25});
    camera.Transform().LookAt({0, 0, 0});
    std::vector<Ptr<Mesh>> meshes;
    for (int i = 0; i < 10; ++i) {
        Shape shape;
        shape.Turn({{0.1f, 0}, {0.4f, 0.2f}, {0.4f, 0.5f}, {0.2f, 0.8f}, {0.2f, 0.9f}, {0.1f, 1}}, 20,
                   Color(0.1f * static_cast<float>(i), 0.5f, 0.4f));
        meshes.push_back(shape.Finish("Vase"));
    }
    std::vector<SceneObject*> models;
    for (int i = 0; i < 500; ++i) {
        auto& filter = SceneObject::Make("Model").AddComponent<MeshFilter>();
        filter.SetSharedMesh(meshes[static_cast<size_t>(i) % 10]);
        filter.Object().AddComponent<MeshRenderer>();
        filter.Transform().SetPosition({static_cast<float>(i % 25 - 12), 0, static_cast<float>(i / 25 - 10)});
        models.push_back(&filter.Object());
    }
    for (int i = 0; i < 3; ++i) player.Step();
    Counted counted(state);
    for (auto _ : state) {
        if (state.range(0))
            for (SceneObject* model : models) model->Transform().Rotate({0, 1, 0});
        counted.Frame(player);
    }
}
BENCHMARK(DrawModels)->Arg(0)->Arg(1)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
