#include "engine/container/SignalBus.h"
#include "engine/drawing/Camera.h"
#include "engine/input/Collider.h"
#include "engine/input/GestureKit.h"
#include "engine/input/Touches.h"
#include "engine/script/SeenScreen.h"
#include "engine/storage/KeyValueStore.h"
#include "features/worldmap/MapGame.h"
#include "features/worldmap/elements/BattleIndicator.h"
#include "features/worldmap/elements/PointOfInterestElement.h"
#include "features/worldmap/invasions/BanditSpawnService.h"
#include "features/worldmap/nameplates/NamePlateIndicator.h"
#include "features/worldmap/nameplates/sitePlates.h"
#include "features/worldmap/scenery/WorldMapScenery.h"
#include "features/worldmap/view/LastBattle.h"
#include "features/worldmap/view/MapHints.h"
#include "features/worldmap/view/MapMarkers.h"
#include "features/worldmap/view/ShireView.h"
#include "features/worldmap/view/WorldMapObjectProvider.h"
#include "features/worldmap/view/WorldMapViewHandler.h"
#include "foundation/time/DizaTime.h"
#include "model/map/IMissionCacheService.h"
#include "model/missions/APlayableMission.h"
#include "model/missions/IInvasionService.h"
#include "model/missions/ParsedMissionConfig.h"
#include "model/signals/eventSignals.h"
#include "model/state/worldRecords.h"
#include "net/INetworkService.h"
#include "ui/input/InputBlockerService.h"
#include "ui/presenters/world/IMissionPresenter.h"
#include "visuals/camera/ICameraService.h"

namespace Diza {
namespace {

bool IsOnTheMap(const std::string& name) { return engine::SceneObject::Find(name) != nullptr; }

/// Tells the state in which the map draws a shire, or whether it shows a province.
std::string_view LookOf(const std::string& name) {
    const auto& table = engine::FindComponent<BatchedWorldMapInfo>()->IndexToShireName;
    const int pixel = static_cast<int>(std::ranges::find(table, name) - table.begin());
    const Color color = engine::FindComponent<ShireVisualStateManager>()->LookupTexture()->PixelAt(pixel, 0);
    if (name.find("_P") != name.npos) return color.a > 0 ? "shown" : "hidden";
    using enum ShireState;
    for (const ShireState state : {ReachableNoMission, UnreachableNoMission, ReachableMission, UnreachableMission})
        if (ShireView::GetColorForState(state) == color) return NameOf(state);
    return "none";
}

void DiscoverMistfen(MapGame& game) {
    game.Provinces().UnlockProvince("C01_P34");
    game.Play("step 1");
    game.Provinces().InstantFinishUnlock("C01_P34");
    game.WaitUntil([&] { return game.Map().GetMission("C01_S017") != nullptr; });
    game.Play("step 0.2");
}

TEST(WorldMap, AProvinceIsExploredDiscoveredAndThenOffersItsFirstBattle) {
    MapGame game("map");
    EXPECT_EQ(LookOf("C01_S011"), "ReachableNoMission");
    EXPECT_EQ(LookOf("C01_S017"), "UnreachableNoMission");
    EXPECT_EQ(LookOf("C01_P34"), "shown");

    game.LookAt("C01_S017");
    game.Play("tap Explore_C01_P34\n wait CostWidget\n key back\n gone CostWidget");
    // The reports leave a part of the map open.
    game.Play("tap Nav_Eventlog_Button\n state Eventlog\n step 1\n visit C01_S017\n tap CostWidget");
    game.Play("tap Sheet/Close\n screen WorldMap\n wait \"Exploring\"");
    EXPECT_TRUE(game.Provinces().IsShireInUnlockingProvince("C01_S020"));
    game.Play("wait \"Discover\"\n tap \"Discover\"\n gone Explore_C01_P34\n step 3");
    EXPECT_EQ(LookOf("C01_S017"), "ReachableMission");
    EXPECT_EQ(LookOf("C01_S141"), "UnreachableMission");
    EXPECT_EQ(LookOf("C01_P34"), "hidden");
    for (const auto& pixel : engine::FindComponent<ShireVisualStateManager>()->LookupTexture()->Pixels())
        ASSERT_EQ(pixel[2], 0) << "the exploration's highlight goes on";
    EXPECT_THAT(engine::FindComponents<BattleIndicator>(), testing::SizeIs(1));
    game.Play("tap 50% 50%\n state MissionBriefing");
}

TEST(WorldMap, TapsAreIgnoredWhileInteractionIsOff) {
    MapGame game("map");
    DiscoverMistfen(game);
    game.LookAt("C01_S017");
    game.View().DisableInteraction();
    game.Play("tap 50% 50%\n step 1");
    EXPECT_EQ(game.Screens().CurrentState(), State::WorldMap);
}

TEST(WorldMap, ADragMovesTheMapAlsoFromWhatATapOpens) {
    MapGame game("all");
    const engine::SceneObject& ship = *WorldMapObjectProvider::GetWorldMapObjectFor(WorldMapObject::DazerudEventShip);
    const auto shipOnScreen = [&] {
        return engine::Camera::Main()->WorldToScreen(ship.Get<engine::Collider>()->Bounds().center).XY();
    };
    const auto nameOnScreen = [] {
        return *engine::SeenScreen::PointToTap(*engine::SceneObject::Find("Nameplate_DazerudStronghold"));
    };
    for (const std::function<Vec2()>& place : {std::function<Vec2()>(shipOnScreen), {nameOnScreen}}) {
        game.LookAt("C01_E001");
        const Vec2 start = place();
        game.Script().Drag(start, start + Vec2(100, 0));
        EXPECT_NEAR(place().x, start.x + 100, 20);
        EXPECT_EQ(game.Screens().CurrentState(), State::WorldMap);

        // In a pinch, one finger may rest there.
        const float zoom = game.Meta<ICameraService>().ZoomPosition();
        const Vec2 resting = place();
        engine::Touches::Down(0, resting);
        engine::Touches::Down(1, resting + Vec2(0, 100));
        game.Play("step 0.1");
        engine::Touches::Move(1, resting + Vec2(0, 130));
        game.Play("step 0.1");
        engine::Touches::Up(1, resting + Vec2(0, 130));
        engine::Touches::Up(0, resting);
        game.Play("step 0.5");
        EXPECT_GT(game.Meta<ICameraService>().ZoomPosition(), zoom);
        EXPECT_EQ(game.Screens().CurrentState(), State::WorldMap);

        const float turned = game.Meta<ICameraService>().ZoomPosition();
        engine::Touches::Scroll(place(), -1);
        game.Play("step 0.5");
        EXPECT_LT(game.Meta<ICameraService>().ZoomPosition(), turned);

        engine::Touches::Tap(place());
        game.Play("state BrigandStronghold");
        game.Screens().OpenWorldMap();
        game.Play("screen WorldMap\n step 1");
    }
}

TEST(WorldMap, ATapOnANameThatAPendingAnswerKeepsFromItOpensNothingBehind) {
    MapGame game("all");
    game.LookAt("C01_E001");
    const Vec2 name = *engine::SeenScreen::PointToTap(*engine::SceneObject::Find("Nameplate_Alliance"));
    auto answer = PlayedGame::Get<IInputBlockerService>().Block();
    engine::Touches::Down(0, name);
    game.Play("step 0.1");
    answer = nullptr;
    engine::Touches::Up(0, name);
    game.Play("step 1");
    EXPECT_EQ(game.Screens().CurrentState(), State::WorldMap);
}

TEST(WorldMap, ASiteThatIsStillAheadTellsItsStory) {
    MapGame game("map");
    game.LookAt("C01_S222");
    game.Play("tap \"Nordvig\"\n state PointOfInterest");

    for (const auto& [shireId, site] : game.Map().PointOfInterests()) {
        const Ptr<Shire> shire = game.Map().GetShire(shireId);
        if (shire->Reachable || game.Provinces().IsNextProvince(shire->ProvinceId)) continue;
        game.Screens().OpenWorldMap();
        game.Play("screen WorldMap");
        game.View().TestAutomationTapShire(shireId);
        game.Play("step 0.1");
        const bool isHidden = site->Id == "C04_Boss_Kerozard";  // until the heart of the desert opens
        EXPECT_EQ(game.Screens().CurrentState(), isHidden ? State::WorldMap : State::PointOfInterest) << site->Id;
    }
}

TEST(WorldMap, TheSitesOfEventsWaitOnlyForTheirDateOnceThePlayerHasEvents) {
    MapGame game("map");
    EXPECT_THAT(game.Meta<MapHints>().WhatComesBefore("C01_E002"), testing::HasSubstr("Mistfen"));
    game.Server().SetValue("unlocks.features.Events", "1");
    game.Reload();
    EXPECT_EQ(game.Meta<MapHints>().WhatComesBefore("C01_E002"), "");
    EXPECT_THAT(game.Meta<MapHints>().WhatComesBefore("C01_S076"), testing::HasSubstr("Mistfen")) << "its neighbour";
}

TEST(WorldMap, SitesKeepTheirNamesFromFarAwayButNotBehindAScreen) {
    MapGame game("all");
    for (const float zoom : {-8.f, -12.f})
        for (const auto& [shireId, name] : {std::pair("C01_S203", "Tavern"), {"C01_S181", "Thornkeep"}}) {
            game.View().FocusShire(shireId, zoom, 0.5f, 0.5f, false, 0);
            game.Play(Format("step 0.2\n wait \"{0}\"", {name}));
        }

    const Ref<engine::SceneObject> tavern = engine::SceneObject::Find("Nameplate_FactionTavern");
    game.Play("tap Nav_Barracks_Button\n tap grid_GUA_1\n state Barracks\n step 1");
    EXPECT_FALSE(tavern->IsActiveInHierarchy());
    game.Play("tap WeaponBag\n state UnitItems\n step 1");
    EXPECT_FALSE(tavern->IsActiveInHierarchy());
    game.Play("tap Nav_Map_Button\n screen WorldMap\n step 1");
    EXPECT_TRUE(tavern->IsActiveInHierarchy());
}

TEST(WorldMap, OnlyAnotherPlayerLosesTheLiberatedSites) {
    MapGame game("map");
    const Ptr<PointOfInterest> merchant = game.Map().GetPointOfInterestForShire("C01_S011");
    game.Player().world->shires.clear();
    game.Map().LoadFromUserState();
    EXPECT_TRUE(merchant->IsMissionDefeated);
    EXPECT_FALSE(game.Map().IsPoiUnlocked(*merchant));

    game.Get<GameModel>().User().PlayerState()->uuid = "somebody else";
    game.Map().LoadFromUserState();
    EXPECT_FALSE(merchant->IsMissionDefeated);
}

TEST(WorldMap, WhatTheConfigurationLacksIsReportedAndTheRestWorks) {
    MapGame game("map");
    DiscoverMistfen(game);
    game.Play("error Atlantis\n error Jousting\n error Avalon");
    ParsedWorldConfig& world = *game.Player().world;
    world.shires.push_back(Make<ParsedPlayableShire>());
    world.shires.back()->id = "Atlantis";
    world.GetShire("C01_S141")->mission->type = "Jousting";
    world.nextProvinces = {"Avalon", "C01_P35"};
    GameFlowManager::Instance()->ReloadUserState();

    EXPECT_FALSE(game.Map().GetMission("C01_S141"));
    EXPECT_TRUE(game.Map().GetMission("C01_S017"));
    EXPECT_EQ(game.Provinces().NextProvinces(), std::vector<std::string>{"C01_P35"});
}

TEST(WorldMap, ASceneWithoutTheMapsTablesIsReported) {
    MapGame game("map");
    auto& scenery = *engine::FindComponent<WorldMapScenery>();
    scenery.handler->BatchedWorldMapInfo = scenery.anchorage;
    EXPECT_THROW(scenery.OnCreated(), MissingObject);
}

TEST(WorldMap, DisposingEndsAllElementsAndARebuildMakesEachOnce) {
    MapGame game("map");
    DiscoverMistfen(game);
    const size_t nameplates = engine::FindComponents<NamePlateIndicatorWidget>().size();
    const Ref<PointOfInterestElement> harbour = game.Meta<MapMarkers>().GetPoiElement("Harbor");
    const Ref<WorldMapViewHandler> handler = engine::FindComponent<WorldMapViewHandler>();
    game.View().Dispose();
    game.View().Dispose();
    EXPECT_FALSE(harbour);
    EXPECT_THAT(engine::FindComponents<NamePlateIndicatorWidget>(), testing::IsEmpty());

    for (int build = 0; build < 2; ++build) game.View().Init(engine::FindComponent<engine::TapRecognizer>(), handler);
    EXPECT_THAT(engine::FindComponents<BattleIndicator>(), testing::SizeIs(1));
    EXPECT_EQ(engine::FindComponents<NamePlateIndicatorWidget>().size(), nameplates);
}

TEST(WorldMap, ANameplateIsMadeAnewOnTheMapOfThePresentMetaGame) {
    MapGame game("map");
    for (int visit = 0; visit < 2; ++visit) {
        if (visit) game.Reload();
        const Ref<engine::SceneObject> before = engine::SceneObject::Find("Nameplate_Harbor");
        ASSERT_TRUE(before);
        game.Get<engine::SignalBus>().Fire(UpdateNameplateSignal{"C01_T001"});
        EXPECT_FALSE(before);
        EXPECT_TRUE(IsOnTheMap("Nameplate_Harbor"));
    }
}

TEST(WorldMap, ARecoveringBossGoesOnCountingAfterTheSitesAreUpdated) {
    MapGame game("map");
    DiscoverMistfen(game);
    const int now = DizaTime::UtcNowUnix();
    game.Player().world->GetShire("C01_S020")->reachable = true;
    game.Player().bosses.Set("trut", Make<ParsedBossState>(ParsedBossState{now - 10, now + 10, 1}));
    game.Map().LoadFromUserState();
    game.View().Init(engine::FindComponent<engine::TapRecognizer>(), engine::FindComponent<WorldMapViewHandler>());
    const Ref<BossNamePlateIndicatorWidget> plate =
        engine::SceneObject::Find("Nameplate_Boss2")->Get<BossNamePlateIndicatorWidget>();
    EXPECT_FALSE(IsOnTheMap("ProgressObjectHolder/C01_S020"));

    game.Meta<MapMarkers>().UpdatePOIs();
    game.Play("step 5");
    EXPECT_NEAR(plate->Full.ProgressBar->Value(), 0.25f, 0.1f);
    game.Play("step 7");
    EXPECT_FALSE(plate->FullContainer->IsActive());
    EXPECT_TRUE(IsOnTheMap("ProgressObjectHolder/C01_S020"));
}

/// Returns 0 if the shire is in the middle of the screen.
float DistanceFromMiddle(std::string_view shireId) {
    const Vec3 seen =
        engine::Camera::Main()->WorldToViewport(engine::SceneObject::Find(shireId)->Transform().Position());
    return Distance(seen.XY(), Vec2(0.5f, 0.5f));
}

TEST(WorldMap, TheCameraReturnsToTheLastBattleOnce) {
    MapGame game("all");
    LastBattle::SaveShireAsLastPlayedMission(*game.Map().GetShire("C01_S200"));
    game.Reload();
    EXPECT_LT(DistanceFromMiddle("C01_S200"), 0.05f);
    EXPECT_FALSE(engine::KeyValueStore::Has(LastBattle::LAST_PLAYED_MISSION_PLAYER_PREFS));
}

TEST(WorldMap, TheCameraKeepsItsPlaceWhenTheGameIsClosed) {
    MapGame game("all");
    game.LookAt("C01_S200");
    game.Play("restart");
    game.Open();
    EXPECT_LT(DistanceFromMiddle("C01_S200"), 0.05f);
}

TEST(WorldMap, PushedBanditsTakeAFreeShire) {
    MapGame game("map");
    DiscoverMistfen(game);
    const auto push = Make<ParsedSocketBanditSpawnPayload>();
    push->shireId = Make<ParsedPlayableShire>(*game.Player().world->GetShire("C01_S017"));
    push->shireId->id = "C01_S009";
    push->eventLogEntry = Make<ParsedEventlogItem>();
    game.Meta<BanditSpawnService>().Handle(push);
    game.LookAt("C01_S009");
    EXPECT_EQ(LookOf("C01_S009"), "ReachableMission");
    game.Play("tap 50% 50%\n state MissionBriefing");
}

TEST(WorldMap, AReplacedTargetReachesTheCachedPresenter) {
    MapGame game("all");
    const auto mission = game.Meta<IMissionCacheService>().GetMission("C01_S030");
    const std::string before = mission->EnemyPVPid();
    game.Meta<IInvasionService>().ReplaceMissionTarget(mission);
    game.WaitUntil([&] { return mission->EnemyPVPid() != before; });
    EXPECT_EQ(game.Server().Count("BuyInvasionTarget"), 1);
}

TEST(WorldMap, ARefusedNameReachesThePopupOnBothWaysOfSending) {
    for (const bool isNewer : {false, true}) {
        SCOPED_TRACE(isNewer);
        MapGame game("map");
        if (isNewer) {
            game.Server().SetValue("unlocks.features.NetworkStack", "1");
            game.Reload();
        }
        ASSERT_EQ(game.Get<INetworkService>().UseNewNetworkStack(), isNewer);
        std::string name;
        game.Server().Disturb("UpdatePlayerName", "UpdatePlayerNameFailedException");
        game.Meta<IInvasionService>().GetPlayerName([&](const std::string& given) { name = given; }, {});
        game.Play("tap InputField\n type Aldric\n tap ConfimButton\n wait \"could not be saved\"");
        game.Server().Disturb("UpdatePlayerName", "UpdatePlayerNameFailedException:TAKEN");
        game.Play("tap ConfimButton\n wait \"bears this name\"\n tap InputField\n type a");
        game.Play("tap ConfimButton\n gone InputField");
        EXPECT_THAT(game.Server().ValueOf("player.name"), testing::StartsWith("Aldric"));
    }
}

}  // namespace
}  // namespace Diza
