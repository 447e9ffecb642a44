#include "engine/Player.h"
#include "engine/content/Resources.h"
#include "engine/input/GestureKit.h"
#include "engine/input/Touches.h"
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/scenery/MapPainter.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "features/worldmap/view/WorldMapViewHandler.h"
#include "frame/GameModule.h"
#include "frame/IGameModuleService.h"
#include "frame/composition/MetaGameInstaller.h"
#include "frames.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "support/game/PlayedGame.h"
#include <benchmark/benchmark.h>

namespace {

using namespace Diza;

/// The game on its world map, which is enlarged to a minimum number of shires.
class GrownMap {
public:
    explicit GrownMap(size_t shireCount) {
        Arrive();
        auto& shires = MetaGameInstaller::Resolve<GameModel>().Config().ConfigFile()->shires;
        for (size_t model = 0; shires.size() < shireCount; ++model) {
            const auto shire = Make<ParsedShireConfig>(*shires[model]);
            shire->id += "_More";
            shire->provinceId += "_More";
            shires.push_back(shire);
        }
        MetaGameInstaller::Resolve<WorldMapController>().InitShires();
        MetaGameInstaller::Resolve<WorldMapController>().LoadFromUserState();
        MetaGameInstaller::Resolve<IGameModuleService>().ChangeGameModule(GameModule::WorldMap, true);
        Arrive();
    }

    engine::Player& Player() const { return engine::Player::Current(); }

private:
    void Arrive() { _game.Play("step 1 \n state WorldMap \n leave \n step 3"); }

    PlayedGame _game{"all", engine::Display::OffScreen};
};

/// Builds the land, markers and nameplates. Goal: less than 100 ms, or 500 ms with 500 shires.
void BuildWorldMap(benchmark::State& state) {
    GrownMap game(state.range());
    std::vector<MapPlan::Place> places;
    for (const auto& shire : MetaGameInstaller::Resolve<WorldMapController>().GetShires())
        places.push_back({shire->Id, shire->ProvinceId, shire->ContinentId, shire->ArtId, std::nullopt});
    const auto lands = engine::Resources::Load<BattlefieldLands>("Settings/BattlefieldLands");
    for (auto _ : state) {
        const MapPlan plan(places);
        MapPainter painter(plan, *lands);
        std::vector<uint16_t> pixels;
        benchmark::DoNotOptimize(painter.PaintGround(pixels));
        for (const std::string& province : painter.Provinces())
            benchmark::DoNotOptimize(painter.PaintProvince(province));
        MetaGameInstaller::Resolve<WorldMapViewController>().Init(engine::FindComponent<engine::TapRecognizer>(),
                                                                  engine::FindComponent<WorldMapViewHandler>());
    }
}
BENCHMARK(BuildWorldMap)->Arg(55)->Arg(500)->Iterations(5)->Unit(benchmark::kMillisecond);

/// Goal: less than 2 ms a frame, or 4 ms with 500 shires.
void DragWorldMap(benchmark::State& state) {
    GrownMap game(state.range());
    engine::Drawing::Current().drawsChanges = true;
    const base::Vec2 middle(512, 384);
    engine::Touches::Down(0, middle);
    for (int i = 0; i < 3; ++i) game.Player().Step();
    Counted counted(state);
    float phase = 0;
    for (auto _ : state) {
        engine::Touches::Move(0, middle + base::Vec2(std::sin(phase += 0.1f) * 200, 0));
        counted.Frame(game.Player());
    }
}
BENCHMARK(DragWorldMap)->Arg(55)->Arg(500)->UseManualTime()->Iterations(120)->Unit(benchmark::kMillisecond);

}  // namespace
