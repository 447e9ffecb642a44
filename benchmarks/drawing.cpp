#include "engine/Assets.h"
#include "engine/Player.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Shape.h"
#include "engine/ui/UIAtlas.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UISprite.h"
#include <benchmark/benchmark.h>

static size_t allocations = 0;

void* operator new(size_t size) {
    ++allocations;
    if (void* place = std::malloc(size))
        return place;
    throw std::bad_alloc();
}
void operator delete(void* place) noexcept {
    std::free(place);
}
void operator delete(void* place, size_t) noexcept {
    std::free(place);
}

/// What a frame costs the game itself: the graphics driver's own time is taken off, since it may draw in software.
/// Limits: 4 ms a frame for each scene, 60 draw calls for the UI, no allocation where nothing changes.
namespace {

using namespace engine;

class Counted {
public:
    explicit Counted(benchmark::State& state) : _state(state) {}

    void Frame(Player& player) {
        const size_t before = allocations;
        const auto start = std::chrono::steady_clock::now();
        player.Step();
        const double seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
        _allocations += allocations - before;
        const Drawing::Figures& figures = Drawing::Current().LastFigures();
        _calls = std::max(_calls, figures.drawCalls);
        _driver += figures.driver;
        ++_frames;
        _state.SetIterationTime(seconds - figures.driver);
    }

    ~Counted() {
        _state.counters["calls"] = _calls;
        _state.counters["allocations"] = static_cast<double>(_allocations) / static_cast<double>(_frames);
        _state.counters["driver_ms"] = _driver * 1000 / static_cast<double>(_frames);
    }

private:
    benchmark::State& _state;
    size_t _allocations = 0;
    int _calls = 0;
    double _driver = 0;
    int _frames = 0;
};

/// 20 panels with 25 rows each: a sprite and a label.
struct Widgets {
    std::vector<UILabel*> labels;
    std::vector<UISprite*> sprites;

    Widgets() {
        SceneObject& root = SceneObject::Make("UI");
        root.SetLayer(Layers::UI);
        root.AddComponent<UIRoot>();
        auto& camera = SceneObject::Make("Camera", &root).AddComponent<Camera>();
        camera.SetLayerMask(Layers::MaskOf(Layers::UI));
        camera.SetOrthographic(true);
        camera.SetOrthographicSize(1);
        camera.SetPlanes(-10, 100);
        const Ref<UIAtlas> atlas = Assets::Load<UIAtlas>("ui/Common");
        for (int i = 0; i < 500; ++i) {
            SceneObject* panel = i % 25 ? _panel : nullptr;
            if (!panel) {
                panel = _panel = &Add("Panel", root, static_cast<float>(i / 25 % 5 - 2) * 200, static_cast<float>(i / 125) * 180 - 240);
                panel->AddComponent<UIPanel>().SetDepth(1);
            }
            const float y = static_cast<float>(i % 25) * 7 - 84;
            auto& sprite = Add("Row", *panel, 0, y).AddComponent<UISprite>();
            sprite.SetAtlas(atlas);
            sprite.SetSpriteName(i % 2 ? "card" : "button_blue");
            sprite.SetSize(180, 30);
            sprites.push_back(&sprite);
            auto& label = Add("Text", *panel, 0, y).AddComponent<UILabel>();
            label.SetSize(170, 26);
            label.SetDepth(1);
            label.SetText("Regiment " + std::to_string(i));
            labels.push_back(&label);
        }
    }

private:
    static SceneObject& Add(std::string name, SceneObject& parent, float x, float y) {
        SceneObject& object = SceneObject::Make(std::move(name), &parent);
        object.SetLayer(Layers::UI);
        object.Transform().SetLocalPosition({x, y, 0});
        object.Transform().SetLocalScale(Vec3::One);
        return object;
    }
    SceneObject* _panel = nullptr;
};

/// 1,000 widgets in 20 panels; so many of them change each frame.
void DrawWidgets(benchmark::State& state) {
    Player player({.display = Display::OffScreen, .isStepped = true});
    Drawing::Current().drawsEachFrame = true;
    const Widgets widgets;
    for (int i = 0; i < 3; ++i)
        player.Step();
    Counted counted(state);
    int turn = 0;
    for (auto _ : state) {
        ++turn;
        for (int i = 0; i < state.range(0); ++i) {
            const size_t which = static_cast<size_t>(i * 19 + turn) % 500;
            if (i % 2)
                widgets.labels[which]->SetText("Regiment " + std::to_string(turn % 1000));
            else
                widgets.sprites[which]->SetColor(Color(1, 1, 1, turn % 2 ? 1 : 0.8f));
        }
        counted.Frame(player);
    }
}
BENCHMARK(DrawWidgets)->Arg(0)->Arg(50)->Arg(1000)->UseManualTime()->Unit(benchmark::kMillisecond);

/// 500 models of 200 triangles; all of them move, or none.
void DrawModels(benchmark::State& state) {
    Player player({.display = Display::OffScreen, .isStepped = true});
    Drawing::Current().drawsEachFrame = true;
    auto& camera = SceneObject::Make("Camera").AddComponent<Camera>();
    camera.Transform().SetPosition({0, 20, -25});
    camera.Transform().LookAt({0, 0, 0});
    std::vector<Ptr<Mesh>> meshes;
    for (int i = 0; i < 10; ++i) {
        Shape shape;
        shape.Turn({{0.1f, 0}, {0.4f, 0.2f}, {0.4f, 0.5f}, {0.2f, 0.8f}, {0.2f, 0.9f}, {0.1f, 1}}, 20, Color(0.1f * static_cast<float>(i), 0.5f, 0.4f));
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
    for (int i = 0; i < 3; ++i)
        player.Step();
    Counted counted(state);
    for (auto _ : state) {
        if (state.range(0))
            for (SceneObject* model : models)
                model->Transform().Rotate({0, 1, 0});
        counted.Frame(player);
    }
}
BENCHMARK(DrawModels)->Arg(0)->Arg(1)->UseManualTime()->Unit(benchmark::kMillisecond);

} // namespace
