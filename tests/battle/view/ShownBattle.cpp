#include "ShownBattle.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/SceneSettings.h"
#include "battle/definitions/parsers/BoardJsonParser.h"
#include "battle/definitions/parsers/IJsonConfigurationSource.h"
#include "battle/runner/context/BattleInstaller.h"
#include "battle/runner/setup/sceneConfigurations.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "engine/content/Assets.h"
#include "features/worldmap/model/WorldMapController.h"
#include "frame/composition/MainGameInstaller.h"
#include "model/missions/APlayableMission.h"

namespace Diza {

namespace {

constexpr double ShownFrame = 1.0 / 30;

Ptr<const BattleLogic::IBoardDefinition> BoardOf(const std::string& map, const BattleLogic::IBattleConfig& config) {
    const auto& entry = *Link(PlayedGame::Get<MasterAssetSettings>().SceneSettings->GetBattleSceneEntryByID(map));
    const auto text = [](const AssetReference& reference) {
        return std::string(PlayedGame::Get<IResourcesManager>().Get<engine::TextAsset>(reference)->Text());
    };
    const auto& variation = entry.Variations.at(0);
    return Make<BattleLogic::BoardJsonParser>(
        text(entry.MapData), text(variation.SpawnData), text(variation.ItemData),
        *BattleInstaller::Resolve<BattleLogic::IJsonConfigurationSource>().GetTileType(), config);
}

}  // namespace

ShownBattle::ShownBattle(int32_t seed, const Change& change) : game("all") {
    game.Arrive(GameModule::WorldMap);
    const auto& missions = MainGameInstaller::Resolve<WorldMapController>().PlayableMissions();
    Ptr<APlayableMission> mission;
    for (const auto& [shire, playable] : missions)
        if (!playable->IsPvp()) mission = playable;
    PlayedGame::Get<IStartNewBattleService>().StartBattle(mission, true);

    // The battle's container exists some frames before its scene reads the definition.
    game.WaitUntil([] { return static_cast<bool>(BattleInstaller::Instance()); });
    auto& definition = BattleInstaller::Resolve<BattleLogic::IBattleDefinition>();
    BattleInstaller::Resolve<MapConfiguration>().MapName = "Hamlet";
    _battles.emplace().HasPlague = HasPlague(seed);
    definition =
        *_battles->Definition(seed, BoardOf("Hamlet", *definition.BattleConfig), {{{0, 3}, {8, 3}, {4, 2}, {4, 4}}});
    for (BattleLogic::IPlayerDefinition& side : definition.Players)
        side.Placement = BattleLogic::PlacementTypes::NoSetup;
    if (change) change(definition);

    game.WaitUntil([&] {
        if (!_view) _view = engine::FindComponent<BattleRunnerView>();
        return _view && _view->AllUnitsLoaded();
    });
}

double ShownBattle::RunUntil(const std::function<bool()>& condition, double limit) {
    double seconds = 0;
    for (; !condition(); seconds += ShownFrame) {
        if (seconds > limit) throw GameError(Format("still waiting after {0} seconds", {limit}));
        engine::Player::Current().Step(ShownFrame);
    }
    return seconds;
}

void ShownBattle::Run(double seconds) {
    for (; seconds > 0; seconds -= ShownFrame) engine::Player::Current().Step(ShownFrame);
}

}  // namespace Diza
