#include "support/game/TrackedEvents.h"
#include "engine/Clock.h"
#include "engine/Player.h"
#include "engine/storage/KeyValueStore.h"
#include "foundation/CryptoUtility.h"
#include "foundation/argumentErrors.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/tracking/OnrampFunnel.h"
#include "frame/tracking/trackingRecords.h"
#include "services/developer/FPSWatcher.h"
#include "services/tracking/TrackLoadingTimeService.h"
#include "services/tracking/session/SessionTracker.h"
#include "support/SteppedEngine.h"
#include "tutorial/FunnelStepPrecondition.h"

namespace Diza {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::StartsWith;

class Analytics : public testing::Test {
protected:
    Analytics() {
        MainGameInstaller::UseContainer(root);
        root.Bind<TrackingConfiguration>().Single();
    }

    SteppedEngine engine;
    engine::Container root;
    TrackedEvents events{root};
};

TEST_F(Analytics, ARecordIsSentOnceWithItsKeysInOrder) {
    TrackPurchaseData purchase;
    purchase.Item = TrackPurchaseData::RECOVER;
    purchase.SetCostParameters("gold", 150.9);
    purchase.SetCostParameters("hardCurrency", 20);
    purchase.SetCostParameters("dust", 7);
    purchase.send();
    purchase.send();

    TrackEndOfLeague league;
    league.LeagueRank = 0;
    league.Tier = 3;
    league.send();
    EXPECT_THAT(events.Take(), ElementsAre("purchase gold=150 diamond=20 item=recover card= timer=0 details=",
                                           "eol battles=0 division=0 leagueid= lrank=null tier=3 trophies=0 wins=0"));
}

TEST_F(Analytics, AMerchantsOfferIsNamedByItsValuesInTheOrderOfTheirKeys) {
    TrackMerchantData{.Items = {{"sword", 1, 100.5f, "gold", false, true}}, .Purchased = true}.Send();
    EXPECT_THAT(
        events.Take(),
        ElementsAre("merchant item1=sword quanity1=1 price1=100 currency1=gold sold1=0 sale1=1 refresh=paid offerid=" +
                    CryptoUtility::GetMD5String("goldsword100110").substr(0, 5) + " merchant_name=null"));
}

TEST_F(Analytics, AMilestoneIsSentOnceAndTheProgressOnlyRises) {
    OnrampFunnel::TrackFinishBattle("C01_T011");
    OnrampFunnel::TrackBuyExploreProvice("C01_P02");
    OnrampFunnel::TrackStartBattle("C01_T001");  // this battle is no milestone
    EXPECT_FALSE(OnrampFunnel::Tutorial_Battle_Grubak_Finished().Track());
    EXPECT_TRUE((FunnelStep{"shop", "first", 2000}.Track()));

    EXPECT_THAT(events.Take(),
                ElementsAre("funnel funnel=onramp step_description=tut_battle_grubak_finish step_number=880",
                            "funnel funnel=onramp step_description=world_map_buy_explore step_number=500",
                            StartsWith("funnel funnel=shop")));
    EXPECT_EQ(engine::KeyValueStore::GetInt("OnrampFunnelProgress"), 880);
    EXPECT_EQ(engine::KeyValueStore::GetInt("funnel_onramp_500"), 1);
}

TEST_F(Analytics, AStepOfTheTutorialSendsItsMilestoneWhenItEnds) {
    FunnelStepPrecondition precondition(std::nullopt, OnrampFunnel::Upgrade_Tap());
    precondition.Apply();
    EXPECT_THAT(events.Take(), IsEmpty());
    precondition.Revert();
    EXPECT_THAT(events.Take(), ElementsAre(testing::EndsWith("step_number=280")));
    EXPECT_THROW(FunnelStepPrecondition(std::nullopt, std::nullopt), ArgumentException);
}

TEST_F(Analytics, ASessionOutlastsABreakOfAMinute) {
    bool isReady = false;
    TrackingService::SetOnSessionStart([&](TrackingData&) { return isReady; });
    auto& tracker = engine.Add<SessionTracker>();
    tracker.Init();
    engine.Step(60);
    const std::vector<std::string> first = events.Take();
    ASSERT_THAT(first, ElementsAre(StartsWith("awake awake_id=")));

    isReady = true;
    engine.Step(60);
    const std::string start = ReplaceAll(first[0], "awake ", "pgr ");
    EXPECT_THAT(events.Take(), ElementsAre(start));

    const auto breakOf = [&](int seconds) {
        auto& clock = dynamic_cast<engine::Clock&>(engine::Player::Clock());
        tracker.OnPaused(true);
        clock.SetUtcTicks(clock.UtcTicks() + seconds * TimeSpan::TicksPerSecond);
        tracker.OnPaused(false);
        return events.Take();
    };
    EXPECT_THAT(breakOf(60), ElementsAre("send"));
    EXPECT_THAT(breakOf(61), ElementsAre("send", start));
}

TEST_F(Analytics, ALoadingTimeCountsFromItsFirstStart) {
    TrackLoadingTimeModel model;
    TrackLoadingTimeService times(model, engine::Player::Clock());
    constexpr auto Battle = TrackingLoadingTarget::Battle;
    EXPECT_FALSE(times.StopTrackingFor(Battle));

    engine.Step();
    EXPECT_TRUE(times.StartTrackingFor(Battle));
    engine.Step(1, 0.25);
    EXPECT_FALSE(times.StartTrackingFor(Battle));
    engine.Step(1, 0.25);
    EXPECT_TRUE(times.StopTrackingFor(Battle));
    EXPECT_THAT(events.Take(), ElementsAre(testing::MatchesRegex("load-time target=Battle time=(499|500)")));

    EXPECT_FALSE(times.StartTrackingFor(Battle, true));
    EXPECT_TRUE(times.StartTrackingFor(Battle, false));
    EXPECT_FALSE(times.StopTrackingFor(Battle)) << "within the same millisecond";
    EXPECT_THAT(events.Take(), IsEmpty());
}

TEST_F(Analytics, TheLowFrameRateIsThatOfAWholeSegment) {
    auto& watcher = engine.Add<FPSWatcher>();
    watcher.StartRecording();
    engine.Step(32 * 19, 0.016);
    EXPECT_EQ(watcher.StopRecording()->lowFps, -1);

    watcher.StartRecording();
    engine.Step(32 * 20, 0.016);
    engine.Step(4, 0.125);
    const Ptr<FPSRecord> record = watcher.StopRecording();
    EXPECT_NEAR(record->lowFps, 62.5, 0.01);
    EXPECT_NEAR(record->minFps, 8, 0.01);

    TrackingData data;
    watcher.AddParametersTo(data);
    engine.Step(10, 0.05);
    watcher.AddParametersTo(data);
    EXPECT_NEAR(data.At("fpsavg").As<float>(), 20, 0.01) << "since the last event";
    data.Clear();
    watcher.AddParametersTo(data);
    EXPECT_TRUE(data.IsEmpty()) << "no time has passed";
}

}  // namespace

}  // namespace Diza
