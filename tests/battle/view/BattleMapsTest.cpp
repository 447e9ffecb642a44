#include "battle/view/scenery/BattlefieldScenery.h"
#include "engine/content/Assets.h"
#include "engine/json/Json.h"
#include "engine/storage/files.h"
#include "main/classes.h"
#include "rules/definitions/parsers/BoardJsonParser.h"
#include "rules/logic/board/Board.h"
#include "support/SteppedEngine.h"
#include "support/game/PlacedBattle.h"
#include "support/game/SmallDefinition.h"
#include "support/rules/RaisedRegiments.h"

namespace Diza {
namespace {

std::string MapText(const std::string& guid) { return engine::Assets::Load<engine::TextAsset>(guid)->Text(); }

TEST(BattleMaps, EachHasThePlacesThatTheWorldCountsOnAndAWayBetweenThem) {
    ListClasses();
    SteppedEngine engine;
    const engine::JsonDocument battles(*engine::ReadFile("content/world/battles.json"), "battles.json");
    for (const auto& [name, counts] : battles.Root().Find("maps").Members()) {
        SCOPED_TRACE(name);
        const std::string guid = "maps/" + std::string(name);
        BattleLogic::SmallDefinition definition;
        const auto board =
            Make<BattleLogic::BoardJsonParser>(MapText(guid), MapText(guid + "_SpawnData"), MapText(guid + "_ItemData"),
                                               MapText("battle/TileTypes"), *definition.config);
        definition.battle->Board = board;
        BattleLogic::RaisedRegiments regiments;
        const PlacedBattle battle(definition.battle, regiments);

        int places[2] = {};
        const auto& first = board->SpawnData.front();
        for (const BattleLogic::ISpawnData& place : board->SpawnData) {
            ++places[place.Player];
            EXPECT_LT(battle.runner.GetBoard().FloydDistanceBetween(*battle.runner.GetTile(first.X, first.Y),
                                                                    *battle.runner.GetTile(place.X, place.Y)),
                      20);
        }
        EXPECT_EQ(places[0], counts.Find("player").Int());
        EXPECT_EQ(places[1], counts.Find("enemy").Int());
        EXPECT_EQ(MapText(guid + "_ItemData").find("LootWagon") != std::string::npos, bool(counts.Find("lootWagon")));
    }
}

}  // namespace
}  // namespace Diza
