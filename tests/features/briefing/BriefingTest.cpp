#include <gmock/gmock.h>

#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Texture.h"
#include "engine/ui/UIGrid.h"
#include "features/briefing/harbour/shipDropChances.h"
#include "features/briefing/map/WorldMapScreen.h"
#include "features/briefing/missions/MissionService.h"
#include "features/briefing/missions/NormalBattleBriefingWidget.h"
#include "features/briefing/wargate/PvpWarGateScreenView.h"
#include "features/results/BrigandIslandMedalScreen.h"
#include "features/rewards/leaderboards/ILeaderboardService.h"
#include "features/rewards/leaderboards/leaderboardReplies.h"
#include "features/worldmap/model/WorldMapController.h"
#include "frame/composition/MetaGameInstaller.h"
#include "frame/tracking/integrationSignals.h"
#include "model/map/IMissionCacheService.h"
#include "model/missions/ParsedMissionConfig.h"
#include "support/game/PlayedGame.h"
#include "ui/presenters/world/IMissionPresenter.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/State.h"

namespace Diza {

TEST(MissionService, NewsOfAClosedMissionLeavesTheOpenBriefingAlone) {
    PlayedGame game("all");
    game.Arrive(GameModule::WorldMap);
    const auto shires = PlayedGame::Get<WorldMapController>().PlayableMissions().Keys();
    auto& missions = MetaGameInstaller::Resolve<IMissionCacheService>();
    const auto closed = missions.GetMission(shires.at(0)), open = missions.GetMission(shires.at(1));
    auto& service = MetaGameInstaller::Resolve<MissionService>();

    service.ShowMissionBriefing(closed);
    service.HideBriefing();
    EXPECT_EQ(engine::FindComponent<NormalBattleBriefingWidget>(), nullptr);

    service.ShowMissionBriefing(open);
    const auto* briefing = engine::FindComponent<NormalBattleBriefingWidget>();
    ASSERT_NE(briefing, nullptr);
    service.UpdateBriefing(closed);
    EXPECT_EQ(briefing->Mission()->Id(), open->Id());
    MetaGameInstaller::Resolve<engine::SignalBus>().Fire(InvasionTargetChangedSignal{closed});
    EXPECT_EQ(briefing->Mission()->Id(), open->Id());

    service.ShowMissionBriefing(closed);
    EXPECT_THAT(engine::FindComponents<NormalBattleBriefingWidget>(), testing::SizeIs(1));
}

TEST(WorldMapScreen, ATapOnFreeLandLeavesItsViewVisible) {
    PlayedGame game("map");
    game.Play("state DailyLoginRewards \n tap Collect \n state WorldMap \n step 1");
    const auto* view = engine::FindComponent<WorldMapScreenView>();
    ASSERT_NE(view, nullptr);
    MetaGameInstaller::Resolve<IUIExecutor>().OpenWorldMap();  // the map is entered again
    EXPECT_TRUE(view->Object().IsActiveInHierarchy());
}

TEST(WorldMapScreen, IsNotSeenBareBetweenPagesAndNews) {
    PlayedGame game("all", engine::Display::OffScreen);
    game.Play("state DailyLoginRewards \n step 1");
    engine::Drawing::Current().drawsChanges = true;
    const auto showsBareMap = [&](std::string_view lines) {
        constexpr double LightOfMap = 0.46;  // all pages and popups here are darker
        double lightest = 0;
        const Subscription watching = game.Script().stepped.Listen([&] {
            const auto picture = engine::Drawing::Current().Picture(16);
            double sum = 0;
            for (const engine::Texture::Pixel& pixel : picture->Pixels()) sum += pixel[0] + pixel[1] + pixel[2];
            lightest = std::max(lightest, sum / (3 * 255.0 * static_cast<double>(picture->Pixels().size())));
        });
        game.Play(lines);
        return lightest > LightOfMap;
    };
    EXPECT_FALSE(showsBareMap("tap Collect \n state LeaderboardNewSeason \n step 1"));
    EXPECT_TRUE(showsBareMap("tap CloseButton \n screen WorldMap \n step 1"));
    game.Play("visit C01_S207 \n tap \"The Wayfarers\" \n wait Join \n step 1");
    EXPECT_FALSE(showsBareMap("tap Join \n wait Onward \n step 1"));
    game.Play("tap Onward \n screen WorldMap \n visit C01_S207 \n tap Details \n wait Leave \n step 1");
    EXPECT_FALSE(showsBareMap("tap Leave \n tap \"Okay\" \n wait \"Found an Alliance\" \n step 1"));
    game.Play("leave \n visit C01_S203 \n tap Story_Button \n state FactionStory \n step 3");
    EXPECT_FALSE(showsBareMap("tap Back \n wait Story_Button \n step 1"));
    game.Play("tap Story_Button \n state FactionStory \n step 3 \n disturb RefetchFactions late:3");
    EXPECT_FALSE(showsBareMap("tap Back \n wait \"Waiting for the Messenger\""));
    EXPECT_TRUE(showsBareMap("step 0.1")) << "the player isn't told why nothing happens";
}

TEST(MissionService, EveryMissionOfTheWorldHasABriefing) {
    for (const char* start : {"map", "all"}) {
        PlayedGame game(start);
        game.Arrive(GameModule::WorldMap);
        auto& service = MetaGameInstaller::Resolve<MissionService>();
        for (const std::string& shire : PlayedGame::Get<WorldMapController>().PlayableMissions().Keys()) {
            service.ShowMissionBriefing(MetaGameInstaller::Resolve<IMissionCacheService>().GetMission(shire));
            game.Play("step 0.1");
            const auto* briefing = engine::FindComponent<NormalBattleBriefingWidget>();
            ASSERT_NE(briefing, nullptr) << shire;
            EXPECT_THAT(briefing->portraitTable->Object().Children(), testing::Not(testing::IsEmpty())) << shire;
            service.HideBriefing();
        }
    }
}

TEST(NotificationScreen, ShowsItsMessageOverTheMapUntilItIsConfirmed) {
    PlayedGame game("map");
    for (const char* line : {"state DailyLoginRewards", "tap Collect", "state WorldMap", "step 1"}) game.Play(line);
    auto& screens = MetaGameInstaller::Resolve<IUIExecutor>();
    screens.ShowNotificationPopup("The bridge is down.");
    game.Play("wait \"The bridge is down.\"");
    game.Play("tap \"Confirm\"");
    game.Play("gone \"The bridge is down.\"");
    EXPECT_EQ(screens.CurrentState(), State::WorldMap);
}

TEST(WarGate, ShowsANameAsItsPlayerWroteIt) {
    PlayedGame game("all");
    game.Arrive(GameModule::WorldMap);
    const auto gate =
        UiUtils::ResourcesManager().CreateInstanceFromPath<PvpWarGateScreenView>(UiUtils::Templates().PVP_WAR_GATE);
    ParsedTopLastSeason tops;
    tops.rankings = {Make<MonthlyRanking>(MonthlyRanking{.points = 5, .playerName = "[b]Ivo[/b]"})};
    gate->SetTops(tops);
    EXPECT_EQ(gate->MedalInfos.at(0).PlayerName->Layout().Letters(), "[b]Ivo[/b]");
}

TEST(IslandMedals, EachTierIsHeldEarnedOrMissed) {
    using Medal = MedalDisplayState;
    const struct {
        int tier, held;
        ParsedPerformanceDescription limits;  // turns, losses, and whether both are required
        int turns, losses;
        Medal expected;
    } cases[] = {
        {1, 2, {1, 0, 1}, 9, 9, Medal::pickedUp},     {2, 2, {10, 0, 1}, 10, 0, Medal::needPickUp},
        {2, 2, {10, 0, 1}, 11, 0, Medal::off},        {2, 0, {10, 0, 1}, 10, 1, Medal::off},
        {1, 0, {10, 0, 0}, 11, 0, Medal::needPickUp}, {1, 0, {10, 0, 0}, 11, 1, Medal::off},
        {0, 0, {-1, 0, 0}, 99, 5, Medal::needPickUp},
    };
    for (const auto& one : cases) {
        const auto results = Make<BattleResultsInfo>();
        for (int i = 0; i < one.turns; ++i) results->NewTurn();
        for (int i = 0; i < one.losses; ++i) results->LoseUnit();
        const auto limits = Make<ParsedPerformanceDescription>(one.limits);
        EXPECT_EQ(BrigandIslandMedalScreen::ComputeDisplayState(one.tier, results, limits, one.held), one.expected)
            << "case " << &one - cases;
    }
    EXPECT_EQ(BrigandIslandMedalScreen::ComputeDisplayState(0, nullptr, nullptr, 0), Medal::needPickUp);
}

TEST(ShipDropChances, AreShownAsARangeAndAShortPercentage) {
    const auto single = DewHarborShipRewardCellViewData::Of({"Gold", 1, 1, 0.07f});
    EXPECT_EQ(single.AmountRange, "1");
    EXPECT_EQ(single.DropChance, "7%");
    const auto range = DewHarborShipRewardCellViewData::Of({"Gold", 2, 5, 0.125f});
    EXPECT_EQ(range.AmountRange, "2 - 5");
    EXPECT_EQ(range.DropChance, "12.5%");
}

}  // namespace Diza
