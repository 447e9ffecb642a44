#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Drawing.h"
#include "engine/storage/ScratchFolder.h"
#include "engine/storage/files.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIRect.h"
#include "features/factions/briefing/FactionBattleBriefingDataProvider.h"
#include "features/factions/campaigns/CampaignEditorCamera.h"
#include "features/factions/campaigns/CampaignSettings.h"
#include "features/factions/energy/GeneratingValueView.h"
#include "features/factions/map/FactionMapView.h"
#include "features/factions/service/FactionSchedulerService.h"
#include "features/factions/service/FactionService.h"
#include "features/factions/story/FactionStoryMediator.h"
#include "frame/composition/MetaGameInstaller.h"
#include "meta/contracts/IUpgradeFinderService.h"
#include "meta/rewards/Reward.h"
#include "model/GameModel.h"
#include "model/conditions/conditions.h"
#include "model/config/ParsedConfigFactions.h"
#include "model/config/ParsedConfigFile.h"
#include "model/signals/factionSignals.h"
#include "model/state/ParsedStateFactions.h"
#include "model/state/ParsedUserState.h"
#include "net/INetworkPopupSender.h"
#include "support/game/PlayedGame.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/screens/IUIExecutor.h"
#include "visuals/lines/LineRendererPathMover.h"

namespace Diza {
namespace {

using Grade = FactionStageCompletionStatus;

/// The shipped campaigns, on the world map of a player who has unlocked everything.
struct Factions : testing::Test {
    Factions() {
        game.Play("state DailyLoginRewards\n tap Collect\n state LeaderboardNewSeason\n tap CloseButton\n state "
                  "WorldMap\n step 1");
    }

    static FactionService& Service() { return MetaGameInstaller::Resolve<FactionService>(); }
    static IUIExecutor& Screens() { return MetaGameInstaller::Resolve<IUIExecutor>(); }
    static ParsedStateFactions& Progress() { return *PlayedGame::Get<GameModel>().User().State()->factions; }
    static ParsedConfigFactions& Config() { return *PlayedGame::Get<GameModel>().Config().ConfigFile()->factions; }

    /// Sets the reached stages of the first faction, in the order of the campaign.
    static void Reach(const std::vector<Grade>& grades) {
        auto& reached = Progress().unlockedFactions.at(0)->unlockedStages;
        reached.clear();
        for (const Grade grade : grades)
            reached.push_back(Make<ParsedStateFactionStage>(
                ParsedStateFactionStage{Config().factions.at(0)->stages.at(reached.size())->stageId, grade}));
    }

    PlayedGame game{"all"};
};

TEST_F(Factions, TheFrontierAndTheStoryFollowTheProgress) {
    using enum FactionStageCompletionStatus;
    const struct {
        std::vector<Grade> grades;
        const char* frontier;
        int finished;
        bool isThirdOpen;
    } cases[] = {{{None}, "Faction1_01_01", 0, false},
                 {{Gold, None}, "Faction1_01_02", 1, false},
                 {{Gold, Bronze, Silver, None}, "Faction1_02_01", 3, true},
                 {{Gold, Gold, Gold, Gold, Gold, None}, "Faction1_02_03", 5, true}};
    for (const auto& expected : cases) {
        Reach(expected.grades);
        EXPECT_EQ(Service().GetLastUnlockedStageId(FactionId::Faction1), expected.frontier);
        EXPECT_EQ(Service().GetNumberOfFinishedStages(FactionId::Faction1), expected.finished);
        EXPECT_EQ(Service().HasReachedStage(FactionId::Faction1, "Faction1_01_03"), expected.isThirdOpen);
    }

    const auto story = [](const char* stageId) { return Service().GetStoryContent(FactionId::Faction1, stageId); };
    EXPECT_EQ(story("Faction1_02_01"),
              Localized("Faction1_02_story_content") + "\n\n" + Localized("Faction1_02_01_story_content"));
    EXPECT_EQ(story("Faction1_03_05"), story("Faction1_02_03")) << "the nearest earlier text";
    Reach({Gold, Gold, Gold, Gold, Gold, Bronze});
    EXPECT_TRUE(story("Faction1_02_03").ends_with("\n\n" + Localized("Faction1_story_outro_content")));
    EXPECT_EQ(Service().GetChapterToFinish("Faction1_02_03"), "2");
}

TEST_F(Factions, TheScheduleShowsThePlayersFactionUntilItsRotation) {
    using enum FactionId;
    Config().factionSequence = {Faction1, Faction2, Faction3};
    const DateTime midnight = DizaTime::UtcLastMidnight();
    const struct {
        int startedDaysAgo, daysToRotation;
        std::vector<FactionId> schedule;
    } cases[] = {{3, 1, {Faction1, Faction2, Faction3}},
                 {2, 0, {Faction3, Faction1, Faction2}},
                 {1, 2, {Faction1, Faction1, Faction1}},
                 {-1, 0, {Faction3, Faction1, Faction2}}};
    for (const auto& expected : cases) {
        Config().factionSequenceStart = midnight.AddDays(-expected.startedDaysAgo).ToIso();
        Progress().nextRotation = DizaTime::ConvertToUnixTimestamp(midnight.AddDays(expected.daysToRotation));
        EXPECT_EQ(Service().GetSequenceSchedule(), expected.schedule) << expected.startedDaysAgo;
    }
}

TEST_F(Factions, EnergyGrowsInStepsUpToItsCap) {
    const struct {
        int stock, cap, elapsed, value, next;
    } cases[] = {{40, 50, 1250, 50, -1}, {40, 60, 1250, 50, 550}, {70, 60, 1250, 70, -1}, {40, 60, -20, 40, 620}};
    for (const auto& expected : cases) {
        const FactionEnergyData energy{
            {expected.stock, DizaTime::UtcNowUnix() - expected.elapsed, 600, 5, expected.cap}};
        EXPECT_EQ(GeneratingValueExtensions::ComputeValue(energy), expected.value);
        EXPECT_EQ(energy.CalculateNextEnergyGeneration(), expected.next);
    }
}

TEST_F(Factions, TheBriefingNamesTheFirstThingThatIsInTheWay) {
    Reach({Grade::Gold, Grade::Silver, Grade::None});
    const auto& provider = MetaGameInstaller::Resolve<IFactionBattleBriefingDataProvider>();
    const auto warning = [&](const char* stageId) { return provider.GetViewData(stageId)->Warning(); };
    EXPECT_EQ(warning("Faction1_01_01"), "");
    EXPECT_EQ(warning("Faction1_01_02"), Localized("faction_stage_farm_error_not_on_gold_yet"));
    EXPECT_EQ(warning("Faction1_02_01"), Localized("faction_stage_unlock_error_not_reached"));
    EXPECT_THAT(provider.GetViewData("Faction1_01_02")->MilestoneRewards, testing::IsEmpty());
    EXPECT_THAT(provider.GetViewData("Faction1_01_03")->MilestoneRewards, testing::SizeIs(2));

    const auto farmed = provider.GetViewData("Faction1_01_01");
    farmed->CurrentCoinAmount = farmed->ResourceCap - 2 * farmed->CoinReward->Amount();
    EXPECT_FALSE(farmed->ExceedsCoinCap(2));
    EXPECT_TRUE(farmed->ExceedsCoinCap(3));

    FactionsChapterUnlockCondition& condition = *Config().chapters.at(0)->unlockCondition;
    condition.minRank = 99;
    EXPECT_EQ(warning("Faction1_01_01"), Localized("faction_stage_unlock_error_extra_conditions", 1, 99));
    condition.amount = 50;
    EXPECT_EQ(warning("Faction1_01_01"), Localized("faction_stage_unlock_future_release"));
}

TEST_F(Factions, AllRewardsOfAFirstVictoryFitIntoTheBriefing) {
    Reach({Grade::Gold, Grade::Gold, Grade::Gold, Grade::Gold, Grade::None});
    Screens().OpenFactionStory({});
    game.Play("wait StageFaction1_02_02\n step 0.5\n tap StageFaction1_02_02\n wait \"First victory\"\n step 0.5");
    const auto edgesOf = [](engine::SceneObject& object) {
        const auto corners = object.Get<engine::UIRect>()->WorldCorners();
        return std::pair(corners[0].x, corners[2].x);
    };
    const auto& rewards = engine::SceneObject::Find("_milestoneRewardGrid")->Children();
    ASSERT_EQ(rewards.size(), 3);
    const auto [left, right] = edgesOf(*engine::SceneObject::Find("_mainWidget"));
    EXPECT_GT(edgesOf(*rewards.front()).first, left);
    EXPECT_LT(edgesOf(*rewards.back()).second, right);
}

TEST_F(Factions, TheFinderOpensTheBestStageThatStillGivesTheItem) {
    auto& finder = MetaGameInstaller::Resolve<IUpgradeFinderService>();
    Reach({Grade::Silver, Grade::Gold, Grade::None});
    EXPECT_FALSE(finder.IsUpgradeFindable("vigor")) << "the milestone of a stage that is won";
    EXPECT_TRUE(finder.IsUpgradeFindable("MARC_1_token"));
    EXPECT_FALSE(finder.IsUpgradeFindable("damage")) << "of a stage that is not open";

    Reach({Grade::Silver, Grade::Gold, Grade::Gold, Grade::None});
    PlayedGame::Get<engine::SignalBus>().Fire(ActiveFactionChangedSignal{});
    EXPECT_TRUE(finder.IsUpgradeFindable("damage"));

    finder.NavigateToUpgrade(DataProviderType::Factions, "faction1_coins");
    game.Play("state FactionStory\n tap Story\n wait \"Oaths in the Greenwood\"");
    EXPECT_EQ(Service().GetTargetBriefingStageId(), "");
}

TEST_F(Factions, EnteringTheStoryAgainLeavesOneMapAndLeavingItNone) {
    int closed = 0;
    Screens().OpenFactionStory({});
    game.Play("wait StageFaction1_01_01");
    auto& story = MetaGameInstaller::Resolve<FactionStoryMediator>();
    story.OnExit(true);
    story.OnEntryWithArguments(Screens(), [&] { ++closed; });
    game.Play("step 1\n drag 90% 20% 5% 20%\n tap Jump\n gone Jump");
    EXPECT_THAT(engine::FindComponents<FactionMapView>(), testing::SizeIs(1));

    PlayedGame::Get<engine::SignalBus>().Fire(ActiveFactionChangedSignal{});
    game.Play("state FactionTavern\n wait Story_Button");
    EXPECT_EQ(engine::FindComponent<FactionMapView>(), nullptr);
    EXPECT_EQ(closed, 1);
}

TEST_F(Factions, TheTavernCountsTheEnergyThatCameSinceTheLastVisit) {
    Screens().OpenFactionTavern({});
    game.Play("wait \"60 / 60\"\n key back\n screen WorldMap\n set resources.faction_energy.stock 95");
    Screens().OpenFactionTavern({});
    game.Play("wait TavernEnergy\n wait \"+35\"\n wait \"95 / 60\"");

    // What the player has bought in the campaign isn't counted again.
    game.Play("tap Story_Button\n tap Currency_Widget\n tap BuyEnergy\n wait \"+60\"\n gone \"+60\"\n tap Back");
    game.Play("wait TavernEnergy");
    EXPECT_EQ(engine::FindComponent<GeneratingValueView>()->Object().GetInChildren<engine::UILabel>()->Text(),
              "155 / 60");
}

TEST_F(Factions, TooFewDiamondsBuyNoEnergy) {
    game.Play("set resources.hardCurrency.stock 13");
    Screens().OpenFactionTavern({});
    game.Play("tap TavernEnergy\n tap BuyEnergy\n gone BuyEnergy\n wait \"Diamonds\"\n expect "
              "factions.amountOfEnergyPurchases 0");
}

TEST_F(Factions, ARefetchThatGetsNoAnswerIsRepeatedUntilTheServerHasRotated) {
    struct Sender final : base::Object, INetworkPopupSender {
        void ShowBadConnectionPopup(const std::string&) override {}
        void HideBadConnectionPopup() override {}
        void ShowRetryPopup(bool, const std::string&, std::function<void()>, const std::string&, const std::string&,
                            const std::string&, bool) override {}
        void Send(Ptr<IDizaMessage>, ReplyType, AnyReplyCallback, BadConnectionInfo, BackendExceptionHandler) override {
        }
        void SendWithExtendedResponse(Ptr<IDizaMessage>, ReplyType, AnyReplyCallback) override {}
        void SendWithDiff(Ptr<IDizaMessage>, GameModel&, std::function<void()> onFinish, int64_t,
                          BackendExceptionHandler) override {
            unanswered.push_back(onFinish);
        }
        std::vector<std::function<void()>> unanswered;
    } sender;
    MetaGameInstaller::Resolve<FactionSchedulerService>().Dispose();
    engine::Container container(&MetaGameInstaller::Resolve<engine::Container>());
    container.Bind<INetworkPopupSender>().FromInstance(sender);
    container.Bind<IFactionService>().To<FactionService>().Single();
    container.Bind<FactionSchedulerService>().Single();
    container.Resolve<FactionSchedulerService>();

    const auto sentAfter = [&](int seconds) {
        game.Play("step " + std::to_string(seconds));
        return sender.unanswered.size();
    };
    Progress().nextRotation = DizaTime::UtcNowUnix() + 5;
    container.Signals().Fire(FactionRefetchedSignal{});
    EXPECT_EQ(sentAfter(3), 0u);
    EXPECT_EQ(sentAfter(4), 1u) << "at the rotation";
    EXPECT_EQ(sentAfter(30), 2u) << "the first has failed";
    sender.unanswered.back()();
    EXPECT_EQ(sentAfter(6), 3u) << "the server has not rotated yet";
    Progress().nextRotation += 86400;
    sender.unanswered.back()();
    EXPECT_EQ(sentAfter(70), 3u);
}

TEST_F(Factions, EveryShippedStageIsOnItsMapAndHasItsStory) {
    for (const auto& faction : Config().factions) {
        const ICampaignSettings& campaign = Service().GetCampaignSettings(faction->factionId);
        EXPECT_TRUE(campaign.IsValid());
        Progress().activeFactionIndex = static_cast<int>(
            std::ranges::find(Config().factionSequence, faction->factionId) - Config().factionSequence.begin());
        Screens().OpenFactionStory({});
        game.Play("state FactionStory\n step 1");
        for (const auto& stage : faction->stages) {
            Ref(engine::FindComponent<FactionMapView>()->GetStageView(stage->stageId))->OnFactionStageSelected();
            game.Play("wait Btn_Attack");
            EXPECT_TRUE(LocalizationManager::LocalizationExists(stage->stageId + "_story_content")) << stage->stageId;
        }
        Screens().OpenWorldMap();
        game.Play("gone Currency_Widget\n step 1");
    }
}

TEST_F(Factions, TheChaptersAtBothEdgesOfTheWindowComeFirst) {
    const ICampaignSettings& campaign = Service().GetCampaignSettings(FactionId::Faction1);  // x from -1300 to 1300
    const std::pair<float, std::vector<int>> cases[] = {{-1200, {0}}, {1200, {3}}, {-325, {0, 1, 2}}, {100, {1, 2}}};
    for (const auto& [x, chapters] : cases)
        EXPECT_EQ(FactionStoryMediator::ChaptersInView(campaign, 4, x, 650), chapters) << x;
}

TEST_F(Factions, ThePathMoverWalksAllPointsButNotJustTwo) {
    engine::SceneObject& walker = engine::SceneObject::Make("Walker");
    std::string told;
    const auto walk = [&](std::vector<Vec3> points) {
        told.clear();
        walker.AddComponent<CampaignDoodadView>().StartRoutine(LineRendererPathMover::MoveOverPath(
            walker, points, 1, [&] { told += "start "; }, [&] { told += "finish"; }));
    };
    walk({{5, 0, 0}});
    EXPECT_EQ(told, "");
    walk({{1, 0, 0}, {2, 0, 0}});
    EXPECT_EQ(told, "start finish");
    EXPECT_EQ(walker.Transform().LocalPosition(), Vec3(1, 0, 0));
    walk({{0, 0, 0}, {10, 0, 0}, {10, 10, 0}});
    game.Play("step 1.5");
    EXPECT_NEAR(walker.Transform().LocalPosition().y, 5, 1);
    game.Play("step 1");
    EXPECT_EQ(told, "start finish");
}

TEST(Campaign, ShowsNothingElseWhileItOpensQuickly) {
    PlayedGame game("all", engine::Display::OffScreen);
    game.Play(
        "state DailyLoginRewards\n tap Collect\n state LeaderboardNewSeason\n tap CloseButton\n screen WorldMap\n "
        "step 1\n visit C01_S203\n state FactionTavern\n step 1");
    engine::Drawing& drawing = engine::Drawing::Current();
    const auto colorNow = [&] { return drawing.Picture()->PixelAt(drawing.Picture()->Width() / 2, 100); };
    std::vector<Color> seen{colorNow()};  // of the board in the tavern, then of the campaign's grass
    drawing.drawsChanges = true;
    game.Play("tap Story_Button");
    for (int frame = 0; frame < 20; ++frame) {
        game.Play("step 0.03");
        if (const Color color = colorNow(); color != seen.back()) seen.push_back(color);
    }
    EXPECT_EQ(seen.size(), 2);
    EXPECT_GT(seen.back().g, 0.5f);
}

TEST(CampaignEditorCamera, SavesOnePictureOfTheWholeMapAndLeavesItAsItWas) {
    PlayedGame game("all", engine::Display::OffScreen);
    game.Play("state DailyLoginRewards");
    const engine::ScratchFolder folder;
    engine::SceneObject& studio = engine::SceneObject::Make("Studio");
    const auto map = UiUtils::ResourcesManager().InstantiatePrefab<engine::UIPanel>(
        UiUtils::ResourcesManager().Get<engine::SceneObject>(AssetReference("campaigns/Faction1")), studio);
    for (engine::Camera* other : engine::Camera::All()) other->SetMain(false);
    auto& camera = engine::SceneObject::Make("Camera", &studio).AddComponent<engine::Camera>();
    camera.SetMain(true);
    auto& baker = camera.Object().AddComponent<CampaignEditorCamera>();

    baker.BakeMap(folder.Path() / "first.png");
    baker.BakeMap(folder.Path() / "second.png");
    camera.Render();
    EXPECT_FALSE(std::filesystem::exists(folder.Path() / "first.png"));
    const auto picture = engine::Texture::Decode(engine::ReadFile(folder.Path() / "second.png").value());
    EXPECT_EQ(picture->Width(), 8000);
    EXPECT_EQ(picture->Height(), 820);
    EXPECT_EQ(map->Clipping(), engine::PanelClipping::Soft);
    EXPECT_EQ(camera.TargetTexture(), nullptr);
}

}  // namespace
}  // namespace Diza
