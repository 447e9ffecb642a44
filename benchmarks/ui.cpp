#include "engine/content/Assets.h"
#include "engine/content/Resources.h"
#include "engine/drawing/Camera.h"
#include "engine/script/Script.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UIScrollView.h"
#include "engine/ui/UISprite.h"
#include "frames.h"
#include <sstream>

/// Limits: 4 ms a frame for 1,000 widgets in 20 panels, of which 50 change, with at most 60 draw calls. The cost of
/// scrolling a list depends only on the visible rows. A frame in which nothing changes allocates nothing. A layout of
/// 200 objects opens in 5 ms and costs nothing afterwards. A script plays a minute without changes in a second.
namespace {

using namespace engine;

SceneObject& AddUI() {
    SceneObject& root = SceneObject::Make("UI");
    root.SetLayer(Layers::UI);
    root.AddComponent<UIRoot>();
    auto& camera = SceneObject::Make("Camera", &root).AddComponent<Camera>();
    camera.SetLayerMask(Layers::MaskOf(Layers::UI));
    camera.SetOrthographic(true);
    camera.SetOrthographicSize(1);
    camera.SetPlanes(-10, 100);
    return root;
}

enum Change { Nothing, Texts, Places, Colors, Sizes };

/// 20 panels with 25 rows each. A row has a sprite, and a label that is anchored to it.
void Panels(benchmark::State& state) {
    Player player({.display = Display::OffScreen, .isStepped = true});
    Drawing::Current().drawsEachFrame = true;
    SceneObject& root = AddUI();
    std::vector<UISprite*> sprites;
    std::vector<UILabel*> labels;
    for (int i = 0; i < 20; ++i) {
        SceneObject& panel = UIKit::AddChild(root, "Panel");
        panel.Transform().SetLocalPosition(
            {static_cast<float>(i % 5 - 2) * 200, static_cast<float>(i / 5) * 180 - 270, 0});
        panel.AddComponent<UIPanel>().SetDepth(1);
        for (int row = 0; row < 25; ++row) {
            UISprite& sprite = UIKit::AddSprite(panel, "Row", row % 2 ? "card" : "button_blue", 180, 30);
            sprite.Transform().SetLocalPosition({0, static_cast<float>(row) * 7 - 84});
            sprites.push_back(&sprite);
            labels.push_back(&UIKit::AddLabel(sprite.Object(), "Text", "Regiment " + std::to_string(row), 170, 26));
            labels.back()->leftAnchor = {&sprite.Object(), 0, 5};
            labels.back()->rightAnchor = {&sprite.Object(), 1, -5};
        }
    }
    for (int i = 0; i < 3; ++i) player.Step();
    Counted counted(state);
    int turn = 0;
    for (auto _ : state) {
        ++turn;
        for (int i = 0; i < state.range(1); ++i) {
            const size_t which = static_cast<size_t>(i * 19 + turn) % 500;
            if (state.range(0) == Texts)
                labels[which]->SetText("Regiment " + std::to_string(turn % 1000));
            else if (state.range(0) == Places)
                sprites[which]->Transform().SetLocalPosition(
                    {static_cast<float>(turn % 5), static_cast<float>(which % 25) * 7 - 84});
            else if (state.range(0) == Sizes)
                sprites[which]->SetWidth(180 + turn % 5);
            else
                sprites[which]->SetColor(Color(1, 1, 1, turn % 2 ? 1 : 0.8f));
        }
        counted.Frame(player);
    }
}
BENCHMARK(Panels)
    ->ArgNames({"change", "widgets"})
    ->Args({Nothing, 0})
    ->Args({Texts, 50})
    ->Args({Places, 50})
    ->Args({Colors, 50})
    ->Args({Sizes, 50})
    ->Args({Texts, 500})
    ->Iterations(150)  // mostly spent in the driver, which isn't measured
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

/// A list that only has as many rows as are visible, and refills them while it scrolls.
class Recycler : public UIScrollView {
public:
    void Fill(int count) {
        _count = count;
        auto& content = UIKit::AddChild<UIWidget>(Object(), "Content");
        content.SetPivot(UIPivot::TopLeft);
        content.Transform().SetLocalPosition({-150, 250, 0});
        content.SetSize(300, count * 50);
        for (int i = 0; i < 12; ++i) {
            _rows.push_back(&UIKit::AddSprite(Object(), "Row", "card", 296, 46, 1));
            _labels.push_back(&UIKit::AddLabel(_rows.back()->Object(), "Text", "", 280, 30, 2));
        }
        _first = -1;
    }
    void UpdateScrollbars(bool recalculate) override {
        UIScrollView::UpdateScrollbars(recalculate);
        if (_rows.empty()) return;
        const int first = std::clamp(static_cast<int>(Transform().LocalPosition().y / 50), 0, _count - 12);
        for (int i = first; i < first + 12; ++i)
            if (_first < 0 || i < _first || i >= _first + 12) {
                const auto place = static_cast<size_t>(i % 12);
                _rows[place]->Transform().SetLocalPosition({0, 225 - static_cast<float>(i) * 50});
                _labels[place]->SetText("Player " + std::to_string(i));
            }
        _first = first;
    }

private:
    int _count = 0;
    int _first = -1;
    std::vector<UISprite*> _rows;
    std::vector<UILabel*> _labels;
};

/// Scrolls by a third of a row in each frame. The list either reuses its visible rows or has an object for every row.
void List(benchmark::State& state) {
    Player player({.display = Display::OffScreen, .isStepped = true});
    Drawing::Current().drawsEachFrame = true;
    SceneObject& list = UIKit::AddChild(AddUI(), "List");
    auto& panel = list.AddComponent<UIPanel>();
    panel.SetClipping(PanelClipping::Soft);
    panel.SetBaseRegion({}, {300, 500});
    const int count = static_cast<int>(state.range(1));
    auto& view = list.AddComponent<Recycler>();
    if (state.range(0)) {
        view.Fill(count);
    } else {
        for (int i = 0; i < count; ++i) {
            UISprite& row = UIKit::AddSprite(list, "Row", "card", 296, 46, 1);
            row.Transform().SetLocalPosition({0, 225 - static_cast<float>(i) * 50});
            UIKit::AddLabel(row.Object(), "Text", "Player " + std::to_string(i), 280, 30, 2);
        }
    }
    for (int i = 0; i < 3; ++i) player.Step();
    Counted counted(state);
    int turn = 0;
    for (auto _ : state) {
        if (state.range(2)) view.MoveRelative({0, ++turn % 50 < 25 ? 17.0f : -17.0f, 0});
        counted.Frame(player);
    }
}
BENCHMARK(List)
    ->ArgNames({"recycled", "rows", "moves"})
    ->Args({1, 20, 1})
    ->Args({1, 10000, 1})
    ->Args({0, 20, 1})
    ->Args({0, 10000, 1})
    ->Args({0, 10000, 0})
    ->Iterations(150)  // mostly spent in the driver, which isn't measured
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

/// Measures the time until the first frame, with a layout that is read from its file or was loaded before.
void OpenLayout(benchmark::State& state) {
    Player player({.isStepped = true});
    SceneObject& root = AddUI();
    const bool readsFile = state.range(0);
    for (auto _ : state) {
        SceneObject* view = UIKit::AddChild(root, Assets::Load<SceneObject>("views/SampleScreen").Get());
        player.Step();
        state.PauseTiming();
        state.counters["objects"] = static_cast<double>(view->GetAllInChildren<UIWidget>().size());
        view->Destroy();
        if (readsFile) Resources::UnloadUnused();
        player.Step();
        state.ResumeTiming();
    }
}
BENCHMARK(OpenLayout)->ArgName("file")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

/// Measures frames of a screen on which nothing happens.
void StillLayout(benchmark::State& state) {
    Player player({.display = Display::OffScreen, .isStepped = true});
    Drawing::Current().drawsChanges = true;
    UIKit::AddChild(AddUI(), Assets::Load<SceneObject>("views/SampleScreen").Get());
    for (int i = 0; i < 3; ++i) player.Step();
    Counted counted(state);
    for (auto _ : state) counted.Frame(player);
}
BENCHMARK(StillLayout)->UseManualTime()->Unit(benchmark::kMicrosecond);

void ScriptedMinute(benchmark::State& state) {
    Player player({.display = Display::OffScreen, .isStepped = true});
    UIKit::AddChild(AddUI(), Assets::Load<SceneObject>("views/SampleScreen").Get());
    std::ostringstream out;
    Script script(out);
    for (auto _ : state) script.Run("step 60");
}
BENCHMARK(ScriptedMinute)->Unit(benchmark::kMillisecond);

}  // namespace
