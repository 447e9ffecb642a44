#include "battle/runner/context/matchData.h"
#include "battle/runner/replay/ReplayBattleDefinition.h"
#include "battle/runner/replay/ReplayRecorder.h"
#include "battle/runner/replay/ReplayReproducer.h"
#include "engine/json/Json.h"
#include "engine/storage/Folders.h"
#include "engine/storage/files.h"
#include "rules/abilities/spells/PurifyingLightAbility.h"
#include "rules/definitions/AbilitiesDefinition.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/definitions/IMetaGameUnitContext.h"
#include "rules/definitions/IUnitViewDefinition.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/definitions/UnitStats.h"
#include "rules/definitions/parsers/PlayerJsonParser.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/units/BaseUnit.h"
#include "support/SteppedEngine.h"
#include "support/game/FirstBattle.h"
#include "support/game/PlacedBattle.h"
#include "support/rules/Transcript.h"

#include <gmock/gmock.h>

namespace Diza {
namespace {

class ReplayTest : public testing::Test {
protected:
    ReplayTest() { ReplayRecorder::Folder = engine::Folders::Persistent(); }
    ~ReplayTest() override { ReplayRecorder::Folder.reset(); }

    static Ptr<const BattleLogic::IUnitDefinition> Rearmed(
        const BattleLogic::IUnitDefinition& unit, const std::vector<BattleLogic::AbilityTypes>& types,
        void (*arm)(BattleLogic::UnitStats&) = [](BattleLogic::UnitStats&) {}) {
        const auto stats = Make<BattleLogic::UnitStats>(*unit.BattleDefinition());
        const auto abilities = Make<BattleLogic::AbilitiesDefinition>();
        for (const auto type : types) abilities->SetAbility(Make<BattleLogic::AbilityDefinition>(type));
        stats->SetAbilities(abilities);
        arm(*stats);
        return Make<BattleLogic::UnitDefinition>(stats, unit.ViewDefinition(), unit.MetaGameUnitContext());
    }

    /// As a player does: regiments march first, and strike later or not at all.
    static void PlayByHand(BattleRunner& runner, ReplayRecorder& recorder) {
        BattleLogic::DizaBattleState& state = runner.CurrentState();
        const auto army = runner.CurrentPlayer().UnusedUnits();
        for (const Link<BattleLogic::TileObject>& unit : army) {
            const auto marches = unit->AsUnit()->Moves(runner.GetBoard());
            if (marches.empty()) continue;
            recorder.Record(marches.back(), state.CurrentTurn(), true);
            marches.back()->Apply(state);
        }
        for (const Link<BattleLogic::TileObject>& object : army) {
            BattleLogic::BaseUnit& unit = *object->AsUnit();
            if (runner.IsOver() || !unit.ExistsOnBoard()) continue;
            BattleLogic::IActiveAbility& blow = *unit.Abilities.front();
            const auto targets = blow.ValidCastTiles(*unit.CurrentTile(), runner.GetBoard());
            if (targets.empty()) continue;
            const auto victim = targets.front().As<BattleLogic::TileObject>();
            const auto tile = victim ? victim->CurrentTile() : targets.front().As<BattleLogic::ITile>();
            const auto strike = runner.GetAbilityActions(unit, *tile, blow);
            if (!strike) continue;  // it would change nothing
            recorder.Record(strike, state.CurrentTurn());
            runner.ExecutePlayerAction(strike);
        }
        if (!runner.IsOver()) runner.EndTurn();
    }

    /// Returns all that has happened.
    std::string RecordBattle(const Ptr<const BattleLogic::IBattleDefinition>& definition,
                             bool beginsWithWaste = false) {
        PlacedBattle battle(definition, first.Regiments());
        BattleRunner& runner = battle.runner;
        BattleLogic::Transcript transcript;
        runner.Subscribe(transcript);
        ReplayRecorder recorder;
        recorder.Start("Test.battle");
        recorder.Initialize(*definition, "Landing");
        BattleLogic::BaseUnit& healing = *runner.GetUnit(definition->Players[0], 0);
        healing.SetSoldiers(healing.DamageSystem().UnitsLeft() + 3);
        battle.Start();
        for (const auto unit : runner.AllActiveUnits())
            recorder.RecordPlacement(*unit, unit->UnitDefinition()->ViewDefinition()->UnitId,
                                     unit->Owner() != &runner.GetPlayer(0));
        const auto play = [&](const Ptr<BattleLogic::PlayerAction>& action) {
            recorder.Record(action.As<BattleLogic::TileObjectAction>(), runner.CurrentState().CurrentTurn());
            runner.ExecutePlayerAction(action);
        };
        if (beginsWithWaste) {
            BattleLogic::BaseUnit& priest = *runner.GetUnit(definition->Players[0], 0);
            BattleLogic::ITile& tile = *priest.CurrentTile();
            auto& light = *priest.FindAbility<BattleLogic::PurifyingLightAbility>();
            EXPECT_TRUE(light.IsWastedOn(tile, tile, runner.GetBoard()));
            play(light.BuildActionTo(tile, {tile}, runner.GetBoard()));
        }
        while (!runner.IsOver()) {
            if (runner.CurrentPlayer().IsHumanPlayer()) {
                PlayByHand(runner, recorder);
            } else {
                if (const auto action = runner.GetPlayerAction(runner.CurrentPlayer())) play(action);
                runner.ChangeTurnIfNeeded();
            }
        }
        recorder.Stop();
        return transcript.Text();
    }

    /// Plays the recorded file. Returns all that has happened.
    std::string Replay(const BattleLogic::IBattleDefinition& recorded) {
        const Ptr<Replays::Records> records = ReplayReproducer::Load(file);
        const auto definition =
            Make<ReplayBattleDefinition>(records->Definition, recorded.BattleConfig->AbilitiesConfig);
        definition->PrepareForPlayback(records->Placements);
        PlacedBattle battle(definition, first.Regiments());
        BattleLogic::Transcript transcript;
        battle.runner.Subscribe(transcript);
        battle.Start();
        ReplayReproducer reproducer(battle.runner, records);
        try {
            while (!battle.runner.IsOver())
                if (!reproducer.Step()) return "no end";
        } catch (const GameError& error) {
            return error.what();
        }
        EXPECT_FALSE(reproducer.Play());
        return transcript.Text();
    }

    SteppedEngine engine;
    BattleLogic::FirstBattle first;
    const std::string file = engine::Folders::Persistent() + "/Test.battle";
};

TEST_F(ReplayTest, ARecordedBattleReplaysEventForEvent) {
    for (const auto type : {BattleLogic::PlayerTypes::FastGreedyAI, BattleLogic::PlayerTypes::Human})
        for (int seed = 1; seed <= 10; ++seed) {
            const auto definition = first.Definition(seed);
            definition->Players[0].Type = type;
            for (auto& unit : definition->Players[0].Units) {  // wounded, so their critical hits are weaker
                const auto context = Make<BattleLogic::IMetaGameUnitContext>();
                context->FullStackSize = 3 * unit->BattleDefinition()->StackSize();
                unit = Make<BattleLogic::UnitDefinition>(unit->BattleDefinition(), unit->ViewDefinition(), context);
            }
            const std::string happened = RecordBattle(definition);
            EXPECT_EQ(Replay(*definition), happened) << "seed " << seed;
            if (HasFailure()) return;  // the others would say the same
        }
}

TEST_F(ReplayTest, RegimentsFightWithAllThatTheyHad) {
    using enum BattleLogic::AbilityTypes;
    const struct {
        const char* what;
        std::vector<BattleLogic::AbilityTypes> own, enemys;
        void (*arm)(BattleLogic::UnitStats& enemy);
    } cases[] = {
        {"casts that roll while the computer thinks",
         {PhysicalAttack},
         {PhysicalAttack, PullOfTheGrave, PiercingPassive},
         [](BattleLogic::UnitStats&) {}},
        {"an aura against the undead",
         {PhysicalAttack, DivinePresence},
         {PhysicalAttack},
         [](BattleLogic::UnitStats& enemy) { enemy.AddTag("Undead"); }},
        {"lightning",
         {PhysicalAttack},
         {PhysicalAttack},
         [](BattleLogic::UnitStats& enemy) {
             enemy.SetLightningJumpChance(0.5);
             enemy.SetLightningHitBonusDamageMin(100);
             enemy.SetLightningHitBonusDamageMax(200);
         }},
        {"wings",
         {PhysicalAttack},
         {PhysicalAttack},
         [](BattleLogic::UnitStats& enemy) { enemy.SetMovementType(BattleLogic::MovementType::Flying); }},
    };
    for (const auto& [what, own, enemys, arm] : cases)
        for (int seed = 1; seed <= 3; ++seed) {
            const auto definition = first.Definition(seed);
            definition->Players[0].Type = BattleLogic::PlayerTypes::Human;
            for (auto& unit : definition->Players[0].Units) unit = Rearmed(*unit, own);
            for (auto& unit : definition->Players[1].Units) unit = Rearmed(*unit, enemys, arm);
            const std::string happened = RecordBattle(definition);
            EXPECT_TRUE(Replay(*definition) == happened) << what << ", seed " << seed;
        }
}

TEST_F(ReplayTest, ACastThatChangedNothingIsReplayedLikeTheOthers) {
    const auto definition = first.Definition(1);
    Ptr<const BattleLogic::IUnitDefinition>& priest = definition->Players[0].Units[0];
    priest = Rearmed(*priest, {BattleLogic::AbilityTypes::PhysicalAttack, BattleLogic::AbilityTypes::PurifyingLight});

    const std::string happened = RecordBattle(definition, true);
    EXPECT_EQ(Replay(*definition), happened);
}

TEST_F(ReplayTest, LootLiesWhereItLay) {
    const auto definition = first.Definition(1);
    const auto board = Make<BattleLogic::IBoardDefinition>(*definition->Board);
    board->ItemData = {{"LootWagon", 3, 2}};
    definition->Board = board;
    RecordBattle(definition);
    const auto replayed = Make<ReplayBattleDefinition>(ReplayReproducer::Load(file)->Definition);
    ASSERT_EQ(replayed->Board->ItemData->size(), 1u);
    EXPECT_EQ(replayed->Board->ItemData->front().ItemId, "LootWagon");
    EXPECT_EQ(replayed->Board->ItemData->front().X, 3);
}

TEST_F(ReplayTest, NothingIsWrittenWhileRecordingIsOff) {
    ReplayRecorder::Folder.reset();
    RecordBattle(first.Definition(1));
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
    ASSERT_THAT(players, testing::SizeIs(2));
    EXPECT_EQ(players[0].Find("playerName").Text(), "a\"b");
    EXPECT_EQ(players[1].Find("playerName").Text(), "c\\d");
    EXPECT_EQ(players[1].Find("items").Find("k\n").Find("level").Int(), 2);
}

}  // namespace
}  // namespace Diza
