#include "battle/definitions/IUnitViewDefinition.h"
#include "battle/definitions/parsers/PlayerJsonParser.h"
#include "battle/logic/units/BaseUnit.h"
#include "battle/runner/context/matchData.h"
#include "battle/runner/replay/ReplayBattleDefinition.h"
#include "battle/runner/replay/ReplayRecorder.h"
#include "battle/runner/replay/ReplayReproducer.h"
#include "engine/json/Json.h"
#include "engine/storage/Folders.h"
#include "engine/storage/files.h"
#include "support/SteppedEngine.h"
#include "support/game/FirstBattle.h"
#include "support/game/PlacedBattle.h"

#include <gmock/gmock.h>

namespace Diza {
namespace {

class ReplayTest : public testing::Test {
protected:
    ReplayTest() { ReplayRecorder::Folder = engine::Folders::Persistent(); }
    ~ReplayTest() override { ReplayRecorder::Folder.reset(); }

    static std::string Survivors(const BattleRunner& runner) {
        std::string text;
        for (const auto unit : runner.AllActiveUnits())
            text += Format("{0} at {1}, {2}; ", {unit->HP(), unit->CurrentTile()->X(), unit->CurrentTile()->Y()});
        return text;
    }

    /// Returns the surviving units.
    std::string RecordBattle(int seed) {
        const auto definition = first.Definition(seed, BattleLogic::PlayerTypes::FastGreedyAI);
        PlacedBattle battle(definition, first.Regiments());
        BattleRunner& runner = battle.runner;
        ReplayRecorder recorder;
        recorder.Start("Test.battle");
        recorder.Initialize(*definition, "Landing");
        battle.Start();
        for (const auto unit : runner.AllActiveUnits())
            recorder.RecordPlacement(*unit, unit->UnitDefinition()->ViewDefinition()->UnitId,
                                     unit->Owner() != &runner.GetPlayer(0));
        while (!runner.IsOver()) {
            if (const auto action = runner.GetPlayerAction(runner.CurrentPlayer())) {
                recorder.Record(action.As<BattleLogic::TileObjectAction>(), runner.CurrentState().CurrentTurn());
                runner.ExecutePlayerAction(action);
            }
            runner.ChangeTurnIfNeeded();
        }
        recorder.Stop();
        return Survivors(runner);
    }

    SteppedEngine engine;
    BattleLogic::FirstBattle first;
    const std::string file = engine::Folders::Persistent() + "/Test.battle";
};

TEST_F(ReplayTest, ARecordedBattleReplaysToTheSameEnd) {
    for (int seed = 1; seed <= 10; ++seed) {
        const std::string survivors = RecordBattle(seed);
        const Ptr<Replays::Records> records = ReplayReproducer::Load(file);
        const auto definition =
            Make<ReplayBattleDefinition>(records->Definition, first.Definition(seed)->BattleConfig->AbilitiesConfig);
        definition->PrepareForPlayback(records->Placements);

        PlacedBattle battle(definition, first.Regiments());
        battle.Start();
        ReplayReproducer reproducer(battle.runner, records);
        while (!battle.runner.IsOver()) ASSERT_TRUE(reproducer.Step()) << "seed " << seed;
        EXPECT_EQ(Survivors(battle.runner), survivors) << "seed " << seed;
        EXPECT_FALSE(reproducer.Play());
    }
}

TEST_F(ReplayTest, NothingIsWrittenWhileRecordingIsOff) {
    ReplayRecorder::Folder.reset();
    RecordBattle(1);
    EXPECT_FALSE(engine::ReadFile(file));
}

TEST_F(ReplayTest, ABrokenFileIsRefusedByName) {
    for (const char* text : {"", "{\"Records\": [", "[1]"}) {
        engine::WriteFile(file, text);
        EXPECT_THAT([&] { ReplayReproducer::Load(file); },
                    testing::ThrowsMessage<GameError>(testing::HasSubstr("Test.battle")));
    }
    engine::WriteFile(file, R"({"Definition": {"Board": {"Width": 3, "Height": 2, "Tiles": [{}]}}})");
    EXPECT_THROW(ReplayBattleDefinition{ReplayReproducer::Load(file)->Definition}, GameError);
}

TEST(MatchData, ValuesAreEscaped) {
    const std::string text =
        MatchUtils::GetMatchData("a\"b", "c\\d", "Hills", "7", {{"x\"", {}}}, {{"k\n", {"axe", 2}}});
    const engine::JsonDocument match(text, "match");
    std::vector<engine::JsonNode> players;
    for (const engine::JsonNode player : match.Root().Find("players").Elements()) players.push_back(player);
    ASSERT_EQ(players.size(), 2u);
    EXPECT_EQ(players[0].Find("playerName").Text(), "a\"b");
    EXPECT_EQ(players[1].Find("playerName").Text(), "c\\d");
    EXPECT_EQ(players[1].Find("items").Find("k\n").Find("level").Int(), 2);
}

}  // namespace
}  // namespace Diza
