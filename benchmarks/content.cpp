#include "engine/Player.h"
#include "engine/content/Assets.h"
#include "engine/content/SettingsAsset.h"
#include <benchmark/benchmark.h>

using namespace engine;

namespace {

struct Part : Component {
    std::string text;
    int width = 0;
    Color color;
    Ref<Part> next;
    FIELDS(text, width, color, next)
};

struct Row {
    std::string id;
    int cost = 0;
    float factor = 0;
    FIELDS(id, cost, factor)
};

struct Table : SettingsAsset {
    std::vector<Row> rows;
    FIELDS(rows)
};

/// Content in memory, so that the disk isn't measured.
class Memory final : public IAssetSource {
public:
    explicit Memory(std::string json) : _json(std::move(json)) {}
    std::vector<AssetFile> Find(std::string_view guid) override { return {{std::string(guid), ".json", "memory"}}; }
    std::string Read(const AssetFile&) override { return _json; }

private:
    std::string _json;
};

void Load(benchmark::State& state, const std::string& json, AssetKind kind) {
    Player player({.isStepped = true});
    Class::Of<Part>();
    Class::Of<Table>();
    const auto source = std::make_shared<Memory>(json);
    for (auto _ : state) {
        {
            AssetLibrary library(source);
            benchmark::DoNotOptimize(library.Load("it", kind));
        }
        state.PauseTiming();
        FreeEnded();
        state.ResumeTiming();
    }
}

void LoadTemplateOf50Objects(benchmark::State& state) {
    std::string children;
    for (int i = 1; i < 50; ++i)
        children += std::string(i > 1 ? "," : "") + R"({"name": "Part)" + std::to_string(i) +
                    R"(", "layer": "UI", "position": [1, 2, 0], "components": [{"type": "Part", "text": "a label",
                       "width": 120, "color": "#FF8000", "next": "#.."}]})";
    Load(state, R"({"components": [{"type": "Part"}], "children": [)" + children + "]}", AssetKind::Template);
}
BENCHMARK(LoadTemplateOf50Objects)->Unit(benchmark::kMicrosecond);

void LoadSettingsOf5000Records(benchmark::State& state) {
    std::string rows;
    for (int i = 0; i < 5000; ++i)
        rows += std::string(i ? "," : "") + R"({"id": "upgrade_)" + std::to_string(i) +
                R"(", "cost": 250, "factor": 1.25})";
    Load(state, R"({"kind": "data", "type": "Table", "rows": [)" + rows + "]}", AssetKind::Data);
}
BENCHMARK(LoadSettingsOf5000Records)->Unit(benchmark::kMicrosecond);

}  // namespace
