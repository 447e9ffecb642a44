#include "foundation/time/DizaTime.h"
#include "foundation/time/TaskScheduler.h"
#include "frame/IGameModuleService.h"
#include "frame/tracking/ITrackingController.h"
#include "meta/recovery/IRegimentsRecoveryService.h"
#include "meta/recovery/RegimentsInstaller.h"
#include "model/regiments/regimentSignals.h"
#include "net/exceptions.h"
#include "support/game/ModelStage.h"
#include "support/game/TrackedEvents.h"

namespace Diza {

class Recovery : public ModelStage {
protected:
    struct Modules : base::Object, IGameModuleService {
        GameModule CurrentModule() const override { return current; }
        GameModule PreviousModule() const override { return current; }
        void ChangeGameModule(GameModule module, bool) override { current = module; }
        GameModule current = GameModule::WorldMap;
    };
    struct Tracking : base::Object, ITrackingController {
        Ptr<TrackRankUpData> createRankUpCall(const std::string&, int, RankUpXPSource) override { return nullptr; }
        void NotifyBattleStarted(APlayableMission&) override {}
    };

    Recovery() {
        services.Bind<IGameModuleService>().FromInstance(modules);
        services.Bind<ITrackingController>().FromInstance(tracking);
        services.Bind<engine::IClock>().FromInstance(engine::Player::Clock());
        services.Bind<TaskScheduler, ITaskScheduler>().Single();
        RegimentsInstaller(services).InstallBindings();
        Load();
        dynamic_cast<engine::IInitializable&>(Service()).Initialize();
    }

    IRegimentsRecoveryService& Service() { return Get<IRegimentsRecoveryService>(); }
    /// Pikes recover a soldier in 64 seconds. Guards have no recovery time.
    void Wound(int pikesFor, int guardsFor = 0) {
        State().regiments.At("pikes")->availableAt = Now + pikesFor;
        State().regiments.At("guards")->availableAt = Now + guardsFor;
        ReloadControllers();
        Watch<RegimentRecoveryFinishedSignal>("healed");
    }
    void Wait(double seconds) {
        engine.Step(1, seconds);
        Get<TaskScheduler>().Tick();
    }

    Modules modules;
    Tracking tracking;
    TrackedEvents tracked{services};
};

TEST_F(Recovery, SoldiersComeBackOneByOne) {
    Wound(150);
    EXPECT_EQ(Live("pikes").StackSize(), 7);
    Wait(23);
    EXPECT_EQ(Live("pikes").StackSize(), 8) << "the first was back after 22 seconds, not after a whole period";
    Wait(64);
    EXPECT_EQ(Live("pikes").StackSize(), 9);
    DizaTime::SetServerUTCNow(Now);
    EXPECT_EQ(Live("pikes").StackSize(), 7) << "the server has set the clock right";
    Wait(149);
    EXPECT_EQ(engine.Recorded(), "");
    Wait(2);
    EXPECT_EQ(Live("pikes").StackSize(), 10);
    EXPECT_EQ(engine.Recorded(), "healed");
}

TEST_F(Recovery, WithoutATimePerSoldierAllComeBackAtTheEnd) {
    Wound(0, 100);
    Wait(50);
    EXPECT_EQ(Live("guards").StackSize(), 0);
    EXPECT_EQ(engine.Recorded(), "");
    Wait(51);
    EXPECT_EQ(Live("guards").StackSize(), 6);
    EXPECT_EQ(engine.Recorded(), "healed");
}

TEST_F(Recovery, AReloadReplacesTheTimersAndABattleHasNone) {
    Wound(150);
    ReloadControllers();
    engine.Recorded();
    Wait(151);
    EXPECT_EQ(engine.Recorded(), "healed");

    modules.current = GameModule::Core;
    Wound(350);
    engine.Recorded();
    Wait(200);
    EXPECT_EQ(engine.Recorded(), "");
}

TEST_F(Recovery, ThePriceFallsWithWholeSecondsAsOnTheServer) {
    Wound(97);
    Wait(0.5);
    EXPECT_EQ(Service().GetAllRegimentsRecoveryCost(), 13);
    Wait(0.5);
    EXPECT_EQ(Service().GetAllRegimentsRecoveryCost(), 12);
}

TEST_F(Recovery, DiamondsHealAllAtOnceWhenTheServerHasAnswered) {
    Wound(96, 224);
    EXPECT_EQ(Service().GetAllRegimentsRecoveryCost(), 12 + 28);
    Service().RecoverAllRegimentsIfAffordable();
    EXPECT_EQ(server.Waiting(), Texts{R"(recover_regiments {"regimentIds":["pikes","guards"],"free":false})"});
    EXPECT_TRUE(Service().IsRegimentRecovering("pikes"));
    server.Answer();
    EXPECT_THAT(Service().GetRegimentsCurrentlyRecovering(), testing::IsEmpty());
    const std::string purchase = tracked.Take().at(0);
    for (const char* part : {"diamond=40", "item=recover_all", "card=pikes,guards", "timer=320"})
        EXPECT_TRUE(Contains(purchase, part)) << purchase;
}

TEST_F(Recovery, WhatThePlayerCannotPayIsSentOnlyAsAReward) {
    Wound(1000, 1000);
    Service().RecoverAllRegimentsIfAffordable();
    Service().RecoverRegimentIfAffordable("pikes", false);
    Service().RecoverRegimentIfAffordable("pikes", true);
    EXPECT_EQ(server.Waiting(), Texts{R"(recover_regiments {"regimentIds":["pikes"],"free":true})"});

    EXPECT_FALSE(server.Take().refuse(BackendException("no"))) << "the sender tells the player";
    EXPECT_TRUE(Service().IsRegimentRecovering("pikes"));
    EXPECT_EQ(crashes.names, Texts{"[BACKENDEXCEPTION"});
    EXPECT_EQ(tracked.Take(), Texts{});

    services.Signals().Fire(RegimentFullyRecoveredSignal{"guards"});
    EXPECT_FALSE(Service().IsRegimentRecovering("guards"));
}

}  // namespace Diza
