#include "engine/drawing/Camera.h"
#include "engine/drawing/Drawing.h"
#include "frame/crash/ICrashlyticsService.h"
#include "support/game/ScreenStage.h"
#include "ui/popups/PopupFactory.h"
#include "ui/popups/queue/WorldMapPopupQueue.h"
#include "ui/popups/queue/popupOperations.h"

namespace Diza {

namespace {

struct QueueCrashes final : Object, ICrashlyticsService {
    void Log(const std::string&, const std::exception*) override {}
    void RecordException(const std::string& name, const std::string& reason, const std::exception*) override {
        reports.push_back(name + reason);
    }
    void LogCustomEvent(const std::string&) override {}
    void SetUserId(const std::string&) override {}

    std::vector<std::string> reports;
};

struct FailingOperation final : QueueablePopupOperation {
    std::string Id() const override { return "failing"; }
    QueueablePopupOperationOrder Priority() const override { return QueueablePopupOperationOrder::DailyLogin; }
    void Execute(IUIExecutor&, IPopupFactory&, Callback) override { throw GameError("no reward"); }
};

struct SettingsOfPlayer final : Object, IPopup {
    void Close() override { isOpen = false; }
    bool IsShown() const override { return isOpen; }

    bool isOpen = true;
};

struct SilentDelivery final : QueueablePopupOperation {
    bool NeedsBareMap() const override { return false; }
    void Execute(IUIExecutor&, IPopupFactory&, Callback onFinishedCallback) override {
        SteppedEngine::Record("delivered");
        onFinishedCallback();
    }
};

class PopupQueue : public ScreenStage {
protected:
    explicit PopupQueue(engine::PlayerSettings settings = {}) : ScreenStage(std::move(settings)) {
        services.Bind<ICrashlyticsService>().FromInstance(crashes);
        services.Bind<IPopupFactory>().To<PopupFactory>().Single();
        queue = services.Create<WorldMapPopupQueue>();
        queue->AddPopup(Make<NewSeasonPopupOperation>("spring"));
        queue->AddPopup(Make<LeaderboardBracketChangedPopupOperation>("silver"));
    }

    QueueCrashes crashes;
    Ptr<WorldMapPopupQueue> queue;
};

TEST_F(PopupQueue, PopupsWaitForTheMapAndComeOneAtATimeByPriorityPastOneThatFails) {
    queue->AddPopup(Make<FailingOperation>());
    EXPECT_TRUE(queue->Contains<FailingOperation>("failing"));
    EXPECT_FALSE(queue->Contains<NewSeasonPopupOperation>("failing"));
    Screens().OpenChat();
    Steps();
    queue->Refresh();
    EXPECT_EQ(Steps(), "");

    Screens().OpenWorldMap();
    Screens().OpenScreen(State::Eventlog);  // which belongs to the map
    Steps();
    queue->Refresh();
    EXPECT_EQ(Steps(), "");

    Screens().OpenWorldMap();
    Steps();
    queue->Refresh();
    EXPECT_THAT(crashes.reports, testing::ElementsAre(testing::HasSubstr(
                                     "[WorldMap]QueueablePopupOperation fail to execute FailingOperation")));
    queue->Refresh();
    EXPECT_EQ(Steps(), "+LeaderboardNewSeason(spring)");
    EXPECT_FALSE(queue->Contains<NewSeasonPopupOperation>());
    Screens().CloseState();
    EXPECT_EQ(Steps(), "-LeaderboardNewSeason, +WorldMap, +LeaderboardBracketChanged(silver)");
    EXPECT_TRUE(queue->QueueIsEmpty());
}

TEST_F(PopupQueue, NewsWaitsForAnOpenPopupButADeliveryThatCoversNothingDoesNot) {
    Screens().OpenWorldMap();
    Steps();
    const auto settings = Make<SettingsOfPlayer>();
    services.Resolve<IPopupFactory>().SetCurrentPopup(settings);
    queue->Refresh();
    EXPECT_EQ(Steps(), "");

    queue->AddPopup(Make<SilentDelivery>());
    queue->Refresh();
    engine.Step();
    EXPECT_EQ(Steps(), "delivered");

    settings->Close();
    engine.Step();
    EXPECT_EQ(Steps(), "+LeaderboardNewSeason(spring)");
}

class DrawnPopupQueue : public PopupQueue {
protected:
    DrawnPopupQueue() : PopupQueue({.display = engine::Display::OffScreen, .width = 64, .height = 48}) {}
};

TEST_F(DrawnPopupQueue, TheMapDoesNotFlashUpBetweenTwoPopups) {
    struct Colored final : QueueablePopupOperation {
        Colored(engine::Camera& camera, const Color& color) : camera(camera), color(color) {}
        QueueablePopupOperationOrder Priority() const override { return QueueablePopupOperationOrder::DailyLogin; }
        void Execute(IUIExecutor&, IPopupFactory&, Callback onFinishedCallback) override {
            onFinished = std::move(onFinishedCallback);
            camera.StartRoutine(Load());
        }
        engine::Routine Load() {
            co_yield engine::NextFrame{};
            camera.SetBackground(color);
        }
        void Close() {
            camera.SetBackground(Color::Black);
            onFinished();
        }

        engine::Camera& camera;
        Color color;
        Callback onFinished;
    };
    auto& camera = engine.Add<engine::Camera>();
    const auto first = Make<Colored>(camera, Color::Red);
    queue->AddPopup(first);
    queue->AddPopup(Make<Colored>(camera, Color::Green));
    Screens().OpenWorldMap();
    Steps();
    engine::Drawing::Current().drawsChanges = true;
    queue->Refresh();
    engine.Step(3);
    first->Close();
    EXPECT_EQ(Seen(), "red red green green ");
}

TEST_F(PopupQueue, LeavingTheMapFromAPopupKeepsTheNextOneForTheReturn) {
    Screens().OpenWorldMap();
    queue->Refresh();
    Screens().OpenChat();
    Steps();
    EXPECT_EQ(Screens().CurrentState(), State::Chat);

    Screens().OpenWorldMap();
    queue->Refresh();
    EXPECT_EQ(Screens().CurrentState(), State::LeaderboardBracketChanged);
}

}  // namespace

}  // namespace Diza
