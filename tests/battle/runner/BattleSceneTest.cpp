#include "assets/settings/CharacterSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/SceneSettings.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/context/BattleInstaller.h"
#include "battle/runner/replay/ReplayRecorder.h"
#include "battle/runner/replay/ReplayReproducer.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/input/UserInput.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/view/board/BoardView.h"
#include "battle/view/units/UnitView.h"
#include "engine/storage/files.h"
#include "features/worldmap/model/WorldMapController.h"
#include "foundation/json/JsonMapper.h"
#include "frame/composition/MainGameInstaller.h"
#include "model/missions/APlayableMission.h"
#include "model/missions/ParsedMissionConfig.h"
#include "rules/abilities/AbilitiesManager.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/board/TileHelpers.h"
#include "rules/logic/units/SimpleRanged.h"
#include "services/audio/SoundSettings.h"
#include "support/game/PlayedGame.h"
#include "visuals/animator/IAnimator.h"

namespace Diza {
namespace {

class BattleSceneTest : public testing::Test {
protected:
    BattleSceneTest() { game.Arrive(GameModule::WorldMap); }
    explicit BattleSceneTest(std::string start) : game(std::move(start)) {}
    ~BattleSceneTest() override { ReplayRecorder::Folder.reset(); }

    static IStartNewBattleService& Battles() { return PlayedGame::Get<IStartNewBattleService>(); }
    static Ptr<APlayableMission> Mission() {
        for (const auto& [shire, mission] : MainGameInstaller::Resolve<WorldMapController>().PlayableMissions())
            if (!mission->IsPvp()) return mission;
        throw GameError("the map has no battle");
    }
    BattleRunnerView& Arrive() {
        game.WaitUntil([] {
            const auto* view = engine::FindComponent<BattleRunnerView>();
            return view && view->AllUnitsLoaded();
        });
        game.Arrive(GameModule::Battle);
        return *engine::FindComponent<BattleRunnerView>();
    }
    void ReturnToTheMap() {
        game.WaitUntil([] { return !BattleInstaller::Instance() && !engine::FindComponent<BattleRunnerView>(); });
        game.Arrive(GameModule::WorldMap);
    }
    /// Returns the surviving units, and checks that the screen shows them where the rules have them.
    std::string WatchToTheEnd(BattleRunnerView& view) {
        for (int second = 0; second < 600 && view.InputController->IsActiveAndEnabled(); ++second) game.Play("step 1");
        EXPECT_EQ(view.Stage(), BattleStage::Finished);
        EXPECT_FALSE(view.InputController->IsActiveAndEnabled()) << "the queue has not come to the battle's end";
        std::string survivors;
        for (const auto unit : view.BattleRunner().AllActiveUnits()) {
            const Vec3 shown = view.Views().GetUnitView(*unit)->GetRootTransform()->Transform().Position();
            EXPECT_LT(Distance(shown, view.Views().GetTileView(*unit->CurrentTile())->Position()), 0.05f);
            survivors += Format("{0} at {1}, {2}; ", {unit->HP(), unit->CurrentTile()->X(), unit->CurrentTile()->Y()});
        }
        return survivors;
    }

    PlayedGame game{"all"};
};

class FirstBattleSceneTest : public BattleSceneTest {
protected:
    FirstBattleSceneTest() : BattleSceneTest("new") {}
};

TEST_F(FirstBattleSceneTest, TwoComputerSidesPlayToTheEndAndTheirReplayEndsTheSame) {
    Arrive();
    game.Play("set player.playerType \"Bot\"\n restart\n record");
    BattleRunnerView& view = Arrive();
    view.Hud().StartBattle();
    const std::string survivors = WatchToTheEnd(view);
    EXPECT_NE(survivors, "");

    game.Play("replay Reproduce.battle\n step 2");
    EXPECT_EQ(WatchToTheEnd(Arrive()), survivors);
}

TEST_F(BattleSceneTest, TwoWholeArmiesEndWhereTheRulesHaveThem) {
    game.Play("set player.playerType \"Bot\"\n restart");
    game.Arrive(GameModule::WorldMap);
    Battles().StartBattle(Mission(), false);
    BattleRunnerView& view = Arrive();
    view.Hud().StartBattle();
    WatchToTheEnd(view);
}

TEST_F(BattleSceneTest, ARegimentIsPlacedAndTakenBackWithoutATraceAndTheBattleCanBeLeft) {
    Battles().StartBattle(Mission(), false);
    Battles().StartBattle(nullptr, false);  // a second tap on the button
    BattleRunnerView& view = Arrive();
    EXPECT_EQ(SoundSettings::GetVolume(SoundType::Sound), 1);

    const auto& spawns = view.BattleDefinition().Board->SpawnData;
    const auto own = *std::ranges::find(spawns, 0, &BattleLogic::ISpawnData::Player);
    const auto enemys = *std::ranges::find(spawns, 1, &BattleLogic::ISpawnData::Player);
    const BattleResultsInfo& results = BattleInstaller::Resolve<BattleResultsInfo>();
    const int enemies = view.AmountOfPlacedUnits(1);
    view.SelectObject(enemys.X, enemys.Y);
    EXPECT_EQ(view.AmountOfPlacedUnits(1), enemies);

    EXPECT_TRUE(view.SelectObject(own.X, own.Y));
    game.Play("step 0.5");
    const Link<BattleLogic::BaseUnit> placed = view.BattleRunner().GetUnit(own.X, own.Y);
    EXPECT_TRUE(view.Views().GetUnitView(*placed) && view.Views().GetUnitResult(*placed));
    view.SelectObject(own.X, own.Y);
    game.Play("step 0.5");
    EXPECT_FALSE(view.Views().GetUnitView(*placed) || view.Views().GetUnitResult(*placed));
    EXPECT_EQ(results.UnitsLost(), 0);

    game.Play("key back");
    game.Arrive(GameModule::WorldMap);
    EXPECT_FALSE(BattleInstaller::Instance());
}

TEST_F(BattleSceneTest, ACommandWithoutAnActionCostsNothingAndASurrenderEndsTurnsAndWalks) {
    Battles().StartBattle(Mission(), true);
    BattleRunnerView& view = Arrive();
    view.Hud().StartBattle();
    game.Play("turn");
    BattleRunner& runner = view.BattleRunner();
    BattleLogic::BaseUnit& unit = *runner.GetPlayer(0).GetUnits().at(0)->AsUnit();
    using BattleLogic::AbilityTypes;
    const Link<BattleLogic::IActiveAbility> novaWithNobodyNear = BattleLogic::AbilitiesManager::CreateActiveAbility(
        AbilityTypes::LightningNova, *Link(unit).As<BattleLogic::SimpleRanged>(),
        view.BattleDefinition().BattleConfig->AbilitiesConfig->GetAbility(AbilityTypes::LightningNova),
        runner.CurrentState());
    for (const auto ability : {novaWithNobodyNear, Link<BattleLogic::IActiveAbility>()}) {
        view.Views().GetUnitView(unit)->SetCurrentAbility(ability);
        view.AttackTarget(unit, unit.CurrentTile());
        EXPECT_FALSE(view.Views().GetUnitView(unit)->IsUsed() || unit.TurnFinished());
    }

    const auto& army = runner.GetPlayer(0).GetUnits();
    const auto flies = [](const auto& one) {
        return one->AsUnit()->MovementType() == BattleLogic::MovementType::Flying;
    };
    BattleLogic::BaseUnit& flyer = *(*std::ranges::find_if(army, flies))->AsUnit();
    view.MoveUnit(*view.Views().GetUnit(flyer),
                  *BattleLogic::TileHelpers::EmptyNeighbors(*flyer.CurrentTile(), runner.GetBoard()).at(0));
    const IAnimator& model = view.Views().GetUnitView(flyer)->Animator();
    game.WaitUntil([&] { return model.GetBool("Walk"); });
    view.Surrender();
    view.EndPlayerTurn();
    view.NextStep();
    EXPECT_EQ(runner.CurrentState().CurrentTurn(), 0);
    EXPECT_EQ(view.Stage(), BattleStage::Finished);
    game.Play("step 3");
    EXPECT_FALSE(model.GetBool("Walk")) << "its steps would be heard until the results are closed";
}

TEST_F(BattleSceneTest, AStartThatFailsOrIsStoppedLeavesThePlayerOnTheMap) {
    game.Play("error there is no mission");
    Battles().StartBattle(nullptr, false);
    game.Play("step 3");
    game.Arrive(GameModule::WorldMap);

    Battles().StartBattle(Mission(), false);
    Battles().StopLoadingBattle();
    game.Play("step 3");
    EXPECT_EQ(PlayedGame::Module(), GameModule::WorldMap);
    EXPECT_FALSE(BattleInstaller::Instance());
}

TEST_F(BattleSceneTest, ABrokenMapIsNamedAndThePlayerCanStillFightElsewhere) {
    using Entry = SceneSettings::BattleSceneEntry;
    const std::string map = Mission()->MissionInfo()->MapId();
    auto& entry =
        const_cast<Entry&>(*PlayedGame::Get<MasterAssetSettings>().SceneSettings->GetBattleSceneEntryByID(map));
    const Entry whole = entry;
    const std::function<void()> breakages[] = {
        [&] { entry.Variations.clear(); },
        [&] { entry.MapData = entry.Variations.at(0).SpawnData; },
        [&] { entry.MapData.GUID = "maps/Nowhere"; },
        [&] { entry.SceneReference.GUID = "maps/scenes/Nowhere"; },
    };
    game.Play("error Nowhere\n error AssetService Error\n error " + map);
    for (const auto& breakIt : breakages) {
        breakIt();
        Battles().StartBattle(Mission(), false);
        game.WaitUntil([] { return engine::SceneObject::Find("LoadingScreen(Clone)"); });
        game.WaitUntil([] { return !engine::SceneObject::Find("LoadingScreen(Clone)"); });
        game.Play("state WorldMap");
        EXPECT_FALSE(BattleInstaller::Instance());
        entry = whole;
    }
    Battles().StartBattle(Mission(), false);
    EXPECT_TRUE(Arrive().AllUnitsLoaded());
}

TEST_F(BattleSceneTest, AMissionHasItemsUnlessItNamesNone) {
    const Ptr<APlayableMission> mission = Mission();
    auto& itemDataId = dynamic_cast<ParsedMissionConfig&>(*mission->MissionInfo()).itemDataId;
    for (const auto& id : {std::optional<std::string>(""), std::optional<std::string>()}) {
        itemDataId = id;
        Battles().StartBattle(mission, false);
        EXPECT_EQ(Arrive().BattleDefinition().Board->ItemData.has_value(), id.has_value());
        game.Play("key back");
        ReturnToTheMap();
    }
}

TEST_F(BattleSceneTest, ABattleWhoseModelsCannotBeBuiltLoadsAndEnds) {
    game.Play("set player.playerType \"Bot\"\n restart");
    game.Arrive(GameModule::WorldMap);
    PlayedGame::Get<MasterAssetSettings>().CharacterSettings->CharacterEntries = {{.Name = "*"}};
    Battles().StartBattle(Mission(), false);

    BattleRunnerView& view = Arrive();
    EXPECT_FALSE(view.Views().GetUnitView(*view.BattleRunner().GetPlayer(1).GetUnits().at(0)->AsUnit()));
    view.Hud().StartBattle();
    game.WaitUntil([&] { return !view.InputController->IsActiveAndEnabled(); });
    EXPECT_EQ(view.Stage(), BattleStage::Finished);
}

TEST_F(BattleSceneTest, APlayersBattleReplaysToTheSameEndAndABrokenReplayLeadsBackToTheMap) {
    game.Play("record");
    Battles().StartBattle(Mission(), false);
    BattleRunnerView& view = Arrive();
    game.Play("fight");
    const std::string survivors = WatchToTheEnd(view);
    game.Play("wait VictoryButton\n tap VictoryButton");
    ReturnToTheMap();

    game.Play("replay Reproduce.battle");
    EXPECT_EQ(WatchToTheEnd(Arrive()), survivors);
    ReturnToTheMap();

    const Ptr<Replays::Records> records = ReplayReproducer::Load(*ReplayRecorder::Folder + "/Reproduce.battle");
    records->Actions.at(1) = {.Type = "move", .Action = R"({"FromX": 99})"};
    engine::WriteFile(*ReplayRecorder::Folder + "/Broken.battle", JsonMapper::ToJson(*records));
    game.Play("error Broken.battle\n replay Broken.battle");
    Arrive();
    ReturnToTheMap();
}

}  // namespace
}  // namespace Diza
