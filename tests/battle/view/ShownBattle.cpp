#include "ShownBattle.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/SceneSettings.h"
#include "battle/runner/context/BattleInstaller.h"
#include "battle/runner/setup/sceneConfigurations.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "battle/ui/infotexts/BITSystem.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/view/board/TileView.h"
#include "battle/view/units/UnitView.h"
#include "engine/content/Assets.h"
#include "features/results/BattleReport.h"
#include "features/worldmap/model/WorldMapController.h"
#include "foundation/json/JsonMapper.h"
#include "frame/composition/MainGameInstaller.h"
#include "meta/forge/IUltraProgressionService.h"
#include "model/missions/APlayableMission.h"
#include "net/messages/battlePayloads.h"
#include "rules/definitions/parsers/BoardJsonParser.h"
#include "rules/definitions/parsers/IJsonConfigurationSource.h"
#include "support/Witness.h"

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

/// The tiles in the middle where something can stand, for the two mortars and the two barrels.
EveryAbility::Places MiddleOf(const BattleLogic::IBoardDefinition& board) {
    using enum BattleLogic::TileTypes;
    std::vector<std::pair<int, int>> free;
    for (int x = 0; x < board.Width; ++x)
        for (int y = 0; y < board.Height; ++y) {
            const auto type = board.Tiles.at(x * board.Height + y).Type;
            const auto isThere = [&](const auto& thing) { return thing.X == x && thing.Y == y; };
            if (type != Rock && type != Water && type != Empty && std::ranges::none_of(board.SpawnData, isThere) &&
                std::ranges::none_of(*board.ItemData, isThere))
                free.emplace_back(x, y);
        }
    const auto distance = [&](const std::pair<int, int>& place) {
        return std::abs(2 * place.first - board.Width) + std::abs(2 * place.second - board.Height);
    };
    std::ranges::stable_sort(free, {}, distance);
    return {free.at(0), free.at(1), free.at(2), free.at(3)};
}

}  // namespace

ShownBattle::ShownBattle(int32_t seed, const Change& change, const std::string& map) : game("all") {
    game.Arrive(GameModule::WorldMap);
    const auto& missions = MainGameInstaller::Resolve<WorldMapController>().PlayableMissions();
    Ptr<APlayableMission> mission;
    for (const auto& [shire, playable] : missions)
        if (!playable->IsPvp()) mission = playable;
    PlayedGame::Get<IStartNewBattleService>().StartBattle(mission, true);

    // The battle's container exists some frames before its scene reads the definition.
    game.WaitUntil([] { return static_cast<bool>(BattleInstaller::Instance()); });
    auto& definition = BattleInstaller::Resolve<BattleLogic::IBattleDefinition>();
    BattleInstaller::Resolve<MapConfiguration>().MapName = map;
    _battles.emplace();
    const auto board = BoardOf(map, *definition.BattleConfig);
    definition = *_battles->Definition(seed, board, MiddleOf(*board));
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

void ShownBattle::Put(BattleRunnerView& view, BattleLogic::BaseUnit& unit, BattleLogic::ITile& tile) {
    view.BattleRunner().MoveUnit(unit, tile);
    view.Views().GetUnitView(unit)->SetPosition(view.Views().GetTileView(tile)->Position());
}

void ShownBattle::Run(double seconds) {
    for (; seconds > 0; seconds -= ShownFrame) engine::Player::Current().Step(ShownFrame);
}

std::vector<std::string> ShownBattle::Watch(Witness& witness, double calm) {
    std::vector<std::string> seen = witness.Watch(calm, [this] {
        // The last step, which shows the result, has no end.
        return View().HasBattle() && !Runner().IsOver() && Visualizer().VisualSteps().IsRunning();
    });
    BITSystem::DestroyAllQueues();  // texts that have been read
    return seen;
}

std::vector<std::string> ShownBattle::Report() {
    const auto results = BattleReport::GetBattleResults(BattleInstaller::Resolve<BattleResultsInfo>(),
                                                        PlayedGame::Get<IUltraProgressionService>(), false);
    std::vector<std::string> report{Format("{0} after {1} turns", {results->result, results->turncount})};
    for (const auto& [player, regiments] : results->regiments)
        for (const auto& [id, regiment] : regiments) report.push_back(id + ' ' + JsonMapper::ToJson(regiment));
    return report;
}

}  // namespace Diza
