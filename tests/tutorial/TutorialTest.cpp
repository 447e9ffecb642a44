#include "assets/settings/MasterAssetSettings.h"
#include "engine/script/SeenScreen.h"
#include "engine/ui/UIButton.h"
#include "flow/GameFlowManager.h"
#include "foundation/time/DizaTime.h"
#include "support/game/PlayedGame.h"
#include "tutorial/TutorialProgression.h"
#include "tutorial/TutorialService.h"
#include "tutorial/batches/ATutorialBatchConfig.h"
#include "tutorial/scripts/vocabulary.h"
#include "tutorial/steps/FullscreenBlockedPrecondition.h"
#include "tutorial/steps/criteria.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/tutorial/TutorialTextHandler.h"
#include "visuals/cinematics/MovieSettings.h"

namespace Diza::TutorialScripts {
namespace {

using testing::ElementsAre;

/// Records when it is applied and reverted.
class Noted final : public Object, public ITutorialPrecondition {
public:
    Noted(std::vector<std::string>& notes, std::string name, bool fails = false)
        : _notes(notes), _name(std::move(name)), _fails(fails) {}

    bool HasFailed() override { return _fails; }
    void Apply() override { _notes.push_back("+" + _name); }
    void Revert() override { _notes.push_back("-" + _name); }

private:
    std::vector<std::string>& _notes;
    std::string _name;
    bool _fails;
};

/// The real game on its world map, with only those batches that a test defines.
class Tutorial : public testing::Test {
protected:
    Tutorial() {
        game.Arrive(GameModule::WorldMap);
        game.Play("state DailyLoginRewards\n step 2\n tap Back\n state WorldMap\n step 1");
        Service().AddTutorials({});
        Service().SetEnabled(true);
    }

    static TutorialService& Service() { return PlayedGame::Get<TutorialService>(); }
    static void Add(const std::string& id, std::function<void(Script&)> write, std::vector<Trigger> triggers = {},
                    int priority = 0) {
        Service().AddTutorial(Make<ATutorialBatchConfig>(TutorialScript{id, id, triggers, write}, priority));
    }
    static void OneWait(Script& s) { s.WaitFor(s.NextId(), Action::Custom); }
    static void Try() { Service().TryStartingTutorial(Entry::Any); }
    static void Go() { Service().HandleTutorialGameAction(Action::Custom); }
    static std::string Step() {
        const auto batch = Service().CurrentTutorial();
        return batch ? batch->CurrentStep()->Id() : "none";
    }
    static bool IsBlocked() { return engine::SceneObject::Find(FullscreenBlockedPrecondition::BlockerName); }
    ITutorialService::Unblock NoteUnblock() {
        return [this](bool started) { notes.push_back(started ? "unblocked" : "not started"); };
    }

    std::vector<std::string> notes;
    PlayedGame game{"map"};
};

TEST_F(Tutorial, BatchesFollowEachOtherByPriorityFromOneEntryPoint) {
    const std::vector here{EntryPoint(Entry::ProvinceDiscovered, "C01_P42")};
    Add("first", OneWait, here, 5);
    Add("high", OneWait, here, 10);
    Add("second", OneWait, here, 5);
    Add("elsewhere", OneWait, {EntryPoint(Entry::ProvinceDiscovered, "C01_P15")}, 20);

    Service().SetEnabled(false);
    Service().TryStartingTutorial(Entry::ProvinceDiscovered, "C01_P42", nullptr, NoteUnblock());
    Service().SetEnabled(true);
    Service().TryStartingTutorial(Entry::FinishedTutorial, "x", nullptr, NoteUnblock());
    for (int i = 0; i < 4; ++i, Go()) notes.push_back(Step());

    EXPECT_THAT(notes, ElementsAre("not started", "unblocked", "high_step1", "first_step1", "second_step1", "none"));
}

TEST_F(Tutorial, ABatchThatLacksSomethingLeavesItsPlaceToTheNext) {
    engine::SceneObject::Make("GreyButton").AddComponent<engine::UIButton>().SetClickable(false);
    for (const std::string lacking : {"a card that nobody has", "GreyButton"})
        Add(
            lacking, [=](Script& s) { s.WaitFor(s.NextId(), Action::Custom).Needs(lacking); }, {}, 5);
    Add("next", OneWait);
    Service().TryStartingTutorial(Entry::Any, "", nullptr, NoteUnblock());
    EXPECT_EQ(Step(), "next_step1");
    Go();
    EXPECT_EQ(Step(), "none");
    EXPECT_FALSE(Service().IsTutorialFinished("GreyButton"));
    EXPECT_THAT(notes, ElementsAre("unblocked"));
}

TEST_F(Tutorial, ACancelledBatchResumesBehindItsSavePointAndIsReportedOnce) {
    Add("lesson", [](Script& s) {
        s.WaitFor(s.NextId(), Action::Custom).Saved();
        OneWait(s), OneWait(s);
    });
    Try(), Go(), Go();
    Service().HandleTutorialGameAction(Action::ChangedModule, "Battle");
    EXPECT_EQ(Step(), "none");
    game.Play("expect tutorialStates.lesson.lastStep \"lesson_step1\"");

    Try();
    EXPECT_EQ(Step(), "lesson_step2");
    Go(), Go();
    Service().StartTutorial("lesson", true);
    EXPECT_EQ(Step(), "lesson_step1");
    Go(), Go(), Go();
    game.WaitUntil([&] { return game.Server().Count("FinishTutorialStep") == 2; });
    game.Play("step 1");
    EXPECT_EQ(game.Server().Count("FinishTutorial"), 1);
    EXPECT_TRUE(Service().IsTutorialFinished("lesson"));
}

TEST_F(Tutorial, AnInterruptedBatchGoesOnHoweverManyComeBefore) {
    bool isCovered = false;
    Add("interrupted", OneWait, {EntryPoint(Entry::AllianceJoined), {[&] { return !isCovered; }}});
    Add("other", OneWait, {{[&] { return isCovered; }}});
    Service().TryStartingTutorial(Entry::AllianceJoined);
    Service().SetEnabled(false);  // as news on the map does
    Service().CancelCurrentTutorial();
    Service().SetEnabled(true);

    isCovered = true;
    Try();
    EXPECT_EQ(Step(), "other_step1");
    Go();
    Service().LoadFromUserState({});  // the player comes from a battle, or the game has ended
    isCovered = false;
    Try();
    EXPECT_EQ(Step(), "interrupted_step1");
    Service().CancelCurrentTutorial();  // by the player
    Try();
    EXPECT_EQ(Step(), "none");
}

TEST_F(Tutorial, ABatchThatWasCoveredAtOnceBeginsAgainOnTheMap) {
    const std::vector here{EntryPoint(Entry::AllianceJoined), InModule(GameModule::WorldMap), UiState(State::WorldMap)};
    Add("first", OneWait, here);
    Add(
        "second", [](Script& s) { s.CancelOnExitFromState(State::WorldMap), OneWait(s); }, here);
    Service().TryStartingTutorial(Entry::AllianceJoined);
    const auto visitBarracks = [&] {
        GameFlowManager::UIStateMachine()->OpenInventory();
        game.Play("state Inventory");
        EXPECT_EQ(Step(), "none");
        game.Play("key back\n screen WorldMap\n step 1.5");
    };
    Go();  // a tap that also opens a screen, such as the briefing that an arrow points at
    visitBarracks();
    EXPECT_EQ(Step(), "second_step1");
    visitBarracks();
    EXPECT_EQ(Step(), "none");
}

TEST_F(Tutorial, ADialogueThatAScreenCoversBeginsAgainOnTheMap) {
    Add("talk",
        [](Script& s) {
            s.Wait("pause", 0.5f);
            s.Dialogue("talk", {{GUA_1, L, "Look at the map"}});
        },
        {EntryPoint(Entry::AllianceJoined), UiState(State::WorldMap)});
    Service().TryStartingTutorial(Entry::AllianceJoined);
    for (const char* moment : {"step 0.2", "step 3"}) {
        EXPECT_NE(Step(), "none");
        game.Play(moment);
        GameFlowManager::UIStateMachine()->OpenInventory();  // an answer has come late
        game.Play("state Inventory\n step 2");
        EXPECT_EQ(Step(), "none") << moment;
        game.Play("key back\n screen WorldMap\n step 0.1");
    }
    game.Play("step 1");
    EXPECT_EQ(Step(), "talk");
}

TEST_F(Tutorial, WhoeverWaitsForABlockingBatchAlwaysGoesOn) {
    const std::pair<std::function<void()>, bool> endings[] = {
        {Go, true},
        {[] { Service().FinishTutorial("blocking"); }, true},
        {[] { Service().CancelCurrentTutorial(); }, false},
        {[] { Service().StartTutorial("other", false); }, false},
    };
    for (const auto& [end, finishes] : endings) {
        Service().CancelCurrentTutorial();
        Service().AddTutorials({});
        notes.clear();
        Add("blocking", [](Script& s) { s.Blocking(), s.WaitFor("wait", Action::Custom).Blocked(Action::Any); });
        Add("other", OneWait, {ImpossibleCondition()});
        Service().TryStartingTutorial(Entry::Any, "", nullptr, NoteUnblock());
        EXPECT_TRUE(notes.empty());
        end();
        EXPECT_THAT(notes, ElementsAre("unblocked"));
        EXPECT_EQ(Service().IsTutorialFinished("blocking"), finishes);
        EXPECT_FALSE(IsBlocked());
    }
}

TEST_F(Tutorial, AFailedStepRevertsItsPreconditionsOnceAndFinishesTheBatch) {
    game.Play("error has failed at its step");
    Add("early", [&](Script& s) {
        s.Wait("a", 1).With(Make<Noted>(notes, "A")).With(Make<Noted>(notes, "B", true)).With(Make<Noted>(notes, "C"));
    });
    Add("late", [&](Script& s) { s.Arrow("b", 0, "NoSuchObject").AnyTapSkips().With(Make<Noted>(notes, "D")); });
    Try();

    EXPECT_THAT(notes, ElementsAre("+A", "+B", "-A", "-B", "-C", "+D", "-D"));
    EXPECT_TRUE(Service().IsTutorialFinished("early") && Service().IsTutorialFinished("late"));
    EXPECT_FALSE(IsBlocked());
    EXPECT_THROW(game.Play("follow"), GameError);
}

TEST_F(Tutorial, GlobalStepsRunOnlyWhileTheirBatchDoes) {
    const auto addGlobal = [&](Script& s) {
        const auto step = Make<TutorialStepWait>("global");
        step->AddPrecondition(Make<Noted>(notes, s.Batch()->Id()));
        s.Batch()->AddGlobal(step);
    };
    Add("empty", addGlobal);
    Add("waiting", [&](Script& s) { OneWait(s), addGlobal(s); });
    Try();
    Service().CancelCurrentTutorial();
    EXPECT_THAT(notes, ElementsAre("+waiting", "-waiting"));
}

TEST_F(Tutorial, AReloadEndsEvenABatchThatNothingCancels) {
    Add("stubborn", [](Script& s) { s.NeverCancel(), s.Dialogue("talk", {{GUA_1, L, "Hello"}}); });
    Try();
    Service().HandleTutorialGameAction(Action::ChangedModule, "Battle");
    EXPECT_EQ(Step(), "talk");
    GameFlowManager::Instance()->ReloadMetaGame();
    game.Arrive(GameModule::WorldMap);
    EXPECT_EQ(Step(), "none");
}

TEST_F(Tutorial, ADialogueIgnoresTheFirstTaps) {
    Add("talk", [](Script& s) { s.Dialogue("talk", {{GUA_1, L, "Knock"}, {PIK_1, R, "Who is there"}}); });
    Try();
    game.Play("tap 50% 50%\n wait \"Knock\"\n step 1.5\n tap 50% 50%\n wait \"Pelagia\"\n tap 50% 50%");
    EXPECT_EQ(Step(), "none");
}

TEST_F(Tutorial, TheBackKeyLeavesNoScreenThatADialogueIsAbout) {
    game.Play("tap Nav_Forge_Button\n state ForgeOverview");
    Add("talk", [](Script& s) { s.Dialogue("talk", {{GUA_1, L, "Look at this"}}); });
    Try();
    game.Play("step 1\n key back\n step 1\n state ForgeOverview\n follow\n key back\n state WorldMap");
}

TEST_F(Tutorial, OnlyAForcedButtonTakesTaps) {
    Add("forced", [](Script& s) { s.Arrow("arrow", 0, "Nav_Forge_Button").ForceButton("Nav_Forge_Button"); });
    Try();
    game.Play("tap 50% 50%\n tap 5% 5%");
    EXPECT_EQ(Step(), "arrow");
    EXPECT_EQ(GameFlowManager::UIStateMachine()->CurrentState(), State::WorldMap);
    game.Play("follow\n state ForgeOverview");
    EXPECT_FALSE(IsBlocked());
}

TEST_F(Tutorial, ATapOnAnArrowIsMeantForItsTarget) {
    Add("forced", [](Script& s) { s.Arrow("arrow", 0, "Nav_Forge_Button").ForceButton("Nav_Forge_Button"); });
    Try();
    game.Play("step 1");
    const engine::SceneObject* arrow = engine::SeenScreen::Named("TutorialArrow/Sprite").at(0);
    const Vec2 middle = engine::SeenScreen::MiddleOf(*arrow).value();
    game.Play(Format("tap {0} {1}\n state ForgeOverview", {middle.x, engine::SeenScreen::Screen().top - middle.y}));
}

TEST_F(Tutorial, ALessonThatBeginsWithItsScreenStaysWhereItAppears) {
    const std::pair<State, const char*> screens[] = {{State::ForgeOverview, "Nav_Forge_Button"},
                                                     {State::DrillSergeant, "Nav_DrillSgt_Button"},
                                                     {State::Inventory, "Nav_Inventory_Button"}};
    const auto place = [] {
        const auto& box = engine::FindComponent<TutorialTextHandler>()->Box();
        return engine::SeenScreen::MiddleOf(box.Object()).value();
    };
    for (const auto& [state, button] : screens) {
        Add(button, [](Script& s) { s.Arrow("arrow", 0, "Nav_Map_Button").Text("Look at this").Until(Action::Custom); },
            {UiState(state)});
        game.Play(Format("tap {0}\n wait \"Look at this\"", {button}));
        const Vec2 first = place();
        game.Play("step 1");
        EXPECT_EQ(place(), first) << button;
        Go();
    }
}

TEST_F(Tutorial, ATapThatEndsALessonPressesItsButtonAlthoughTheNextOneCoversIt) {
    Add(
        "lesson", [](Script& s) { s.Arrow("arrow", 0, "Nav_Forge_Button").AnyTapSkipsOrPresses("Nav_Forge_Button"); },
        {}, 2);
    Add(
        "next",
        [](Script& s) {
            s.Dialogue("talk", {{GUA_1, L, "Look at this"}});
        },
        {}, 1);
    Try();
    game.Play("step 1\n follow 1\n state ForgeOverview");
    EXPECT_EQ(Step(), "talk");
}

TEST_F(Tutorial, ATapOnTheMapEndsOneLessonAndNotTheNext) {
    Add(
        "lesson", [](Script& s) { s.Arrow("arrow", 0, "Nav_Forge_Button").Until(Action::Any); }, {}, 2);
    Add(
        "next", [](Script& s) { s.Notice("notice", "Look at this"); }, {}, 1);
    Try();
    game.Play("step 1\n tap 40% 30%\n wait \"Look at this\"\n step 1");
    EXPECT_EQ(Step(), "notice");
    game.Play("tap 50% 50%");
    EXPECT_EQ(Step(), "none");
}

TEST_F(Tutorial, AForcedButtonThatLiesUnderAnotherScreenIsLeftForLater) {
    Add("covered", [](Script& s) { s.Arrow("arrow", 0, "Nav_Forge_Button").ForceButton("Nav_Forge_Button"); });
    game.Play("visit C01_T003\n state PointOfInterest\n step 1");
    Try();
    game.Play("tap 50% 50%");
    EXPECT_EQ(Step(), "arrow") << "at first the button may still be on its way";
    game.Play("step 2\n tap 50% 50%");
    EXPECT_EQ(Step(), "none");
    EXPECT_FALSE(Service().IsTutorialFinished("covered"));
}

TEST_F(Tutorial, AForcedTileThatDoesNotExistIsLeftForLater) {
    Add("lost", [](Script& s) { s.Arrow("arrow", 0).ForceTiles(BattleLogic::UnitClass::Pike); });
    Try();
    EXPECT_EQ(Step(), "arrow");
    game.Play("step 1\n tap 50% 50%");
    EXPECT_EQ(Step(), "none");
    EXPECT_FALSE(Service().IsTutorialFinished("lost"));
}

TEST_F(Tutorial, APopupCoversWhatALessonSaysOfTheMap) {
    Add("cargo",
        [](Script& s) { s.Arrow("arrow", 0, "C01_T001_ArrowPos").Text("Look at this").Until(Action::Custom); });
    Try();
    game.Play("wait \"Look at this\"\n key back\n wait \"Leave the Realm\"\n gone \"Look at this\"");
    game.Play("key back\n wait \"Look at this\"");
}

TEST_F(Tutorial, AVanishingArrowEndsItsStep) {
    Add("fading", [](Script& s) { s.Arrow("arrow", 0, "Nav_Forge_Button").AutoVanish(4.5f, 0.9f, 1.9f); });
    Try();
    game.Play("step 4.3");
    EXPECT_EQ(Step(), "arrow");
    game.Play("step 0.4");
    EXPECT_EQ(Step(), "none");
}

TEST_F(Tutorial, AVanishingArrowStaysWhileAPopupCoversIt) {
    Add("fading", [](Script& s) { s.Arrow("arrow", 0, "Nav_Forge_Button").AutoVanish(4.5f, 0.9f, 1.9f); });
    Try();
    game.Play("step 1\n key back\n wait \"Leave the Realm\"\n step 5");
    EXPECT_EQ(Step(), "arrow");
    game.Play("key back\n gone \"Leave the Realm\"\n step 1");
    EXPECT_EQ(Step(), "arrow");
    game.Play("step 3.5");
    EXPECT_EQ(Step(), "none");
}

TEST_F(Tutorial, ARememberedButtonThatIsGoneIsSearchedAgain) {
    for (int round = 0; round < 2; ++round) {
        engine::SceneObject& object = engine::SceneObject::Make("SellButton");
        const auto& button = object.AddComponent<engine::UIButton>();
        Make<ToggleButtonEnablePrecondition>("SellButton", false, false)->Apply();
        EXPECT_FALSE(button.IsClickable());
        object.Destroy();
    }
}

TEST_F(Tutorial, ACinematicSkipsWhatIsMissing) {
    game.Play("error could not find movie");
    PlayedGame::Get<MasterAssetSettings>().MovieSettings->TuturialMovies.clear();
    Add("film", [](Script& s) { s.Cinematic("film", "PIK_1_Unlock", "NOBODY"), OneWait(s); });
    Try();
    EXPECT_EQ(Step(), "film_step1");
}

TEST_F(Tutorial, AWaitIgnoresTheServersClock) {
    Add("pause", [](Script& s) { s.Wait(s.NextId(), 1), OneWait(s); });
    Try();
    DizaTime::SetServerUTCNow(DizaTime::UtcNowUnix() + 2);  // a server's reply may change the time
    game.Play("step 0.5");
    EXPECT_EQ(Step(), "pause_step1");
    DizaTime::SetServerUTCNow(DizaTime::UtcNowUnix() - 60);
    game.Play("step 0.6");
    EXPECT_EQ(Step(), "pause_step2");
}

TEST_F(Tutorial, AnArrowThatNothingEndsIsReported) {
    game.Play("error TutorialCriteriaNotSet");
    Add("endless", [](Script& s) { s.Arrow(s.NextId(), 0, "Nav_Forge_Button"); });
    Try();
}

TEST(TutorialCriteria, MatchGameActions) {
    const struct {
        GameActionCriteria criteria;
        Action action;
        const char* id;
        bool signals;
    } cases[] = {
        {{Action::SelectTile, ""}, Action::SelectTile, "Collision_3_2", true},
        {{Action::SelectTile, "Collision_1_1"}, Action::SelectTile, "Collision_3_2", false},
        {{Action::SelectTile, ""}, Action::Any, "", false},
        {{Action::Any, "ignored"}, Action::ChangeTurn, "ai", true},
        {{Action::ChangedModule, "Battle", true}, Action::ChangedModule, "WorldMap", true},
        {{Action::ChangedModule, "Battle", true}, Action::ChangedModule, "Battle", false},
        {{Action::ChangedModule, "Battle", true}, Action::Custom, "WorldMap", false},
    };
    for (auto row : cases) {
        bool signalled = false;
        row.criteria.OnSuccess = [&] { signalled = true; };
        row.criteria.EvaluateGameAction(row.action, row.id);
        EXPECT_EQ(signalled, row.signals) << NameOf(row.action) << ' ' << row.id;
    }
}

}  // namespace
}  // namespace Diza::TutorialScripts
