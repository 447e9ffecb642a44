#include "app/composition/BattleInstaller.h"
#include "app/flow/GameFlowManager.h"
#include "battle/logic/BaseDizaPlayer.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/replay/ReplayRecorder.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/input/UserInput.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/view/board/BoardView.h"
#include "battle/view/units/UnitView.h"
#include "features/worldmap/model/WorldMapController.h"
#include "model/missions/APlayableMission.h"
#include "services/audio/SoundSettings.h"
#include "support/game/PlayedGame.h"

namespace Diza {
namespace {

class BattleSceneTest : public testing::Test {
protected:
    BattleSceneTest() { game.Arrive(GameModule::WorldMap); }
    explicit BattleSceneTest(std::string start) : game(std::move(start)) {}
    ~BattleSceneTest() override { ReplayRecorder::Folder.reset(); }

    static IStartNewBattleService& Battles() { return PlayedGame::Get<IStartNewBattleService>(); }
    static Ptr<APlayableMission> Mission() {
        for (const auto& [shire, mission] : GameFlowManager::WorldMapController().PlayableMissions())
            if (!mission->IsPvp()) return mission;
        throw GameError("the map has no battle");
    }
    BattleRunnerView& Arrive() {
        game.Arrive(GameModule::Battle);
        return *engine::FindComponent<BattleRunnerView>();
    }
    /// Gives who is left, and checks that the screen has them where the rules do.
    std::string WatchToTheEnd(BattleRunnerView& view) {
        for (int second = 0; second < 600 && view.InputController->IsActiveAndEnabled(); ++second) game.Play("step 1");
        EXPECT_EQ(view.Stage(), BattleStage::Finished);
        EXPECT_FALSE(view.InputController->IsActiveAndEnabled()) << "the queue has not come to the battle's end";
        std::string survivors;
        for (const auto unit : view.BattleRunner().AllActiveUnits()) {
            const Vec3 shown = view.GetUnitView(*unit)->GetRootTransform()->Transform().Position();
            EXPECT_LT(Distance(shown, view.GetTileView(*unit->CurrentTile())->Position()), 0.05f);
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
    Battles().StartBattle(nullptr, false);  // a second tap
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
    EXPECT_TRUE(view.GetUnitView(*placed) && view.GetUnitResult(*placed));
    view.SelectObject(own.X, own.Y);
    game.Play("step 0.5");
    EXPECT_FALSE(view.GetUnitView(*placed) || view.GetUnitResult(*placed));
    EXPECT_EQ(results.UnitsLost(), 0);

    game.Play("key back");
    game.Arrive(GameModule::WorldMap);
    EXPECT_FALSE(BattleInstaller::Instance());
}

TEST_F(BattleSceneTest, ACommandWithoutAnActionCostsNothingAndASurrenderEndsTheTurns) {
    Battles().StartBattle(Mission(), true);
    BattleRunnerView& view = Arrive();
    view.Hud().StartBattle();
    game.Play("step 1");
    BattleRunner& runner = view.BattleRunner();
    BattleLogic::BaseUnit& unit = *runner.GetPlayer(0).GetUnits().at(0)->AsUnit();
    view.GetUnitView(unit)->SetCurrentAbility(nullptr);
    view.AttackTarget(unit, unit.CurrentTile());
    EXPECT_FALSE(view.GetUnitView(unit)->IsUsed() || unit.TurnFinished());

    view.Surrender();
    view.EndPlayerTurn();
    view.NextStep();
    EXPECT_EQ(runner.CurrentState().CurrentTurn(), 0);
    EXPECT_EQ(view.Stage(), BattleStage::Finished);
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

}  // namespace
}  // namespace Diza
