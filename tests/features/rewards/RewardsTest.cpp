#include "assets/IResourcesManager.h"
#include "assets/settings/FactionAssetSettings.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/ui/results/BattleResultsShownSignal.h"
#include "engine/drawing/Texture.h"
#include "engine/drawing/madeup/pictures.h"
#include "engine/storage/KeyValueStore.h"
#include "engine/ui/UIAtlas.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"
#include "features/factions/results/FactionBattleResults.h"
#include "features/results/BattleResults.h"
#include "features/rewards/chests/GatchaRewardScreenView.h"
#include "foundation/ParsedReward.h"
#include "foundation/time/DizaTime.h"
#include "frame/composition/MetaGameInstaller.h"
#include "meta/presenters/RewardResourcePresenter.h"
#include "meta/rewards/Reward.h"
#include "model/config/questRecords.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/signals/questSignals.h"
#include "support/game/PlayedGame.h"
#include "ui/cards/items/ItemSlotWidget.h"
#include "ui/cards/portraits/RegimentPortraitWidget.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/regiments/EmptyRegimentPresenter.h"
#include "ui/presenters/regiments/RegimentHelper.h"
#include "ui/presenters/rewards/MultipleRewardResourcesPresenter.h"
#include "ui/rewards/tooltips/RewardTooltipWidget.h"
#include "ui/rewards/widgets/BattleRewardWidget.h"
#include "ui/rewards/widgets/rewardSprites.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/tooltips/KeepOnScreen.h"
#include "ui/tooltips/TooltipPool.h"
#include "ui/tooltips/managers/BaseTooltipManager.h"

namespace Diza {

namespace {

struct RewardsTest : testing::Test {
    RewardsTest() { game.Arrive(GameModule::WorldMap); }

    template <class T>
    static Ref<T> Open(const AssetReference& source) {
        return UiUtils::ResourcesManager().CreateInstanceFromPath<T>(source);
    }
    static Ptr<Reward> Resource(const char* name, int amount, const char* category = "") {
        return Make<Reward>(name, category, amount, RewardType::Resource);
    }

    PlayedGame game{"all"};
};

struct Potions final : IEffectConsumable {
    Potions(int effect, int amount) : effect(effect), amount(amount) {}
    int Amount() const override { return amount; }
    int EffectAmount() const override { return effect; }
    int effect, amount;
};

struct LockedRegiment final : DisplayOnlyRegimentPresenter {
    explicit LockedRegiment(const char* atlas) : atlas(atlas) {}
    RegimentState State() const override { return RegimentState::Locked; }
    AssetReference PortraitAtlasPath() const override { return AssetReference(atlas); }
    AssetReference PortraitAtlasPathGrey() const override { return AssetReference(atlas); }
    std::string PortraitIcon() const override { return "S01_C01_H01"; }
    std::string ClassIcon() const override { return "ClassIcon_C01"; }
    bool IsRecovering() const override { return false; }
    int CurrentStackSize() const override { return 10; }
    int RecoveredStackSize() const override { return fullStack; }
    int StarLevel() const override { return 2; }
    const char* atlas;
    int fullStack = 10;
};

}  // namespace

TEST(RegimentHelperTest, TheBagOfPotionsWastesTheLeast) {
    const std::vector kinds{Make<Potions>(300, 5), Make<Potions>(1000, 2), Make<Potions>(50, 0)};
    const struct {
        int needed, small, large;
    } cases[] = {{0, 0, 0}, {50, 1, 0}, {1100, 4, 0}, {1200, 4, 0}, {1300, 1, 1}, {2000, 0, 2}, {3500, 5, 2}};
    for (const auto& [needed, small, large] : cases) {
        const auto bag = RegimentHelper::PutPotionsInBag(kinds, needed);
        ASSERT_TRUE(bag) << needed;
        EXPECT_EQ(std::tuple(bag->Get(kinds[0]), bag->Get(kinds[1]), bag->Get(kinds[2])), std::tuple(small, large, 0))
            << needed;
    }
    EXPECT_FALSE(RegimentHelper::PutPotionsInBag(kinds, 3600));
}

TEST_F(RewardsTest, ARecycledLockedCardTakesTheGreyAtlasOfItsNewSpecies) {
    const auto card = UiUtils::ResourcesManager().GetInstance<RegimentPortraitWidget>();
    for (const char* atlas : {"ui/Common", "ui/Common_Grey"}) {
        card->Show(Make<LockedRegiment>(atlas), {.KeepImprovementHidden = true, .HideQuest = true}, true);
        EXPECT_TRUE(card->lockedState->IsActive());
        EXPECT_EQ(card->portraitSpriteDark->Atlas(),
                  UiUtils::ResourcesManager().Load<engine::UIAtlas>(AssetReference(atlas)).Get());
    }
    EXPECT_TRUE(card->starRatings[1]->IsActive());
    EXPECT_FALSE(card->starRatings[2]->IsActive());
}

TEST_F(RewardsTest, AResourceThatNoLongerFitsIsGreyUnlessItIsClaimed) {
    const auto widget = UiUtils::ResourcesManager().GetInstance<RewardWidget>();
    widget->ShowReward({}, Resource("faction1_coins", 5000), false);
    const auto color = [&] { return widget->Object().GetInChildren<ResourceSpriteHandler>()->Sprite->Color(); };
    const Color full = color();
    EXPECT_NE(full, Color::White);
    for (const bool isClaimed : {false, true, false}) {
        widget->SetActive(isClaimed);
        EXPECT_EQ(color(), isClaimed ? IClaimable::ClaimedColor : full);
    }
}

TEST_F(RewardsTest, AnEnemysCardShowsItsFigureInTheEnemysColoursAlsoWhenRecycled) {
    const auto card = UiUtils::ResourcesManager().GetInstance<RegimentPortraitWidget>();
    const auto pixels = [&] {
        const auto picture = engine::Pictures::Icon(card->portraitSprite->SpriteName());
        return std::vector(picture->Pixels().begin(), picture->Pixels().end());
    };
    const auto show = [&] {
        card->Show(Make<LockedRegiment>("ui/Common"), {.KeepImprovementHidden = true, .HideQuest = true}, true);
    };
    show();
    const auto friendly = pixels();
    card->LookLikeStranger();
    EXPECT_TRUE(pixels() == friendly);
    card->LookLikeEnemy();
    const auto enemy = pixels();
    EXPECT_TRUE(enemy != friendly);
    show();
    EXPECT_TRUE(pixels() == enemy);
    EXPECT_TRUE(engine::Pictures::IsKnown(card->portraitSprite->SpriteName()));
}

TEST_F(RewardsTest, ARecycledCardColoursTheSameNumberOfSoldiersForItsNewRegiment) {
    const auto card = UiUtils::ResourcesManager().GetInstance<RegimentPortraitWidget>();
    for (const auto& [fullStack, color] : {std::pair(20, Color::FromBytes(229, 77, 0)), {10, Color::White}}) {
        const auto regiment = Make<LockedRegiment>("ui/Common");
        regiment->fullStack = fullStack;
        card->Show(regiment, {.KeepImprovementHidden = true, .HideQuest = true}, true);
        EXPECT_EQ(card->amountLabel->Color(), color) << fullStack;
    }
}

TEST_F(RewardsTest, TheFullStackIsWhiteAlsoForAWoundedRegiment) {
    const auto card = UiUtils::ResourcesManager().GetInstance<RegimentPortraitWidget>();
    const auto regiment = Make<LockedRegiment>("ui/Common");
    regiment->fullStack = 20;
    card->Show(regiment, {.KeepImprovementHidden = true, .HideRecovering = true, .HideQuest = true}, true);
    EXPECT_EQ(card->amountLabel->Text(), "20");
    EXPECT_EQ(card->amountLabel->Color(), Color::White);
}

TEST_F(RewardsTest, OnlyABattlesRewardCountsEqualTrainingCards) {
    const auto shownCount = [](RewardWidget& widget, int amount) {
        widget.ShowReward({}, Make<Reward>("health", "", amount, RewardType::RegimentUpgrade), false);
        const auto* label = widget.Object().GetInChildren<engine::UILabel>();
        return label ? label->Text() : "";
    };
    auto& resources = UiUtils::ResourcesManager();
    EXPECT_EQ(shownCount(*resources.GetInstance<BattleRewardWidget>(), 2), "x2");
    EXPECT_EQ(shownCount(*resources.GetInstance<BattleRewardWidget>(), 1), "");
    EXPECT_EQ(shownCount(*resources.GetInstance<RewardWidget>(), 2), "");
}

TEST_F(RewardsTest, AnItemShinesUntilItWasTappedOutsideOfRewards) {
    const auto item = game.Get<IViewPresenter>().GetItems().at(0);
    const auto slot = UiUtils::ResourcesManager().GetInstance<ItemSlotWidget>();
    const auto shinesThenTap = [&](NewItemEffect effect) {
        slot->ShowItem(item, {.NewItem = effect});
        const bool shines = slot->NewIndicator->Object().IsActive();
        slot->HandleOnClicked();
        return shines;
    };
    EXPECT_TRUE(shinesThenTap(NewItemEffect::ShineOnceAndDontSaveAsSeen));
    EXPECT_TRUE(shinesThenTap(NewItemEffect::ShineLoop));
    EXPECT_FALSE(shinesThenTap(NewItemEffect::ShineLoop));
}

TEST_F(RewardsTest, AllGoldOfABattleIsOneRewardAfterTheOthersAndLootWaitsInItsWagon) {
    engine::SceneObject& parent = UiUtils::RootPanel().Object();
    const auto widgets = BattleRewardScreen(nullptr, parent)
                             .CreateRewardWidgets({Resource("gold", 5, "stars"), Resource("dust", 2, "lootwagon"),
                                                   Resource("gold", 3, "crushing")},
                                                  0, false);
    ASSERT_THAT(widgets, testing::SizeIs(2));
    const auto* loot = widgets[0]->Object().GetInChildren<ResourceSpriteHandler>(engine::Search::All);
    EXPECT_EQ(widgets[1]->Object().GetInChildren<ResourceSpriteHandler>(engine::Search::All)->AmountLabel->Text(), "8");

    widgets[0]->Show();
    game.Play("step 0.4");
    EXPECT_FALSE(loot->Object().IsActiveInHierarchy());
    game.Play("step 2");
    EXPECT_TRUE(loot->Object().IsActiveInHierarchy());
    EXPECT_THROW(MultipleRewardResourcesPresenter({Resource("gold", 1), Resource("dust", 1)}), GameError);
}

TEST_F(RewardsTest, EveryKindOfRewardShowsAndHasItsTooltip) {
    const std::pair<const char*, RewardType> kinds[] = {
        {"gold", RewardType::Resource},          {"Forge", RewardType::Feature},  {"ARC_1", RewardType::Regiment},
        {"health", RewardType::RegimentUpgrade}, {"RareArmor", RewardType::Item}, {"PotionS", RewardType::Potion},
        {"ScrollOfWisdomXS", RewardType::Scroll}};
    for (const auto& [name, type] : kinds) {
        const auto widget = UiUtils::ResourcesManager().GetInstance<RewardWidget>();
        widget->ShowReward(Make<BaseTooltipManager>(Make<TooltipPool>()), Make<Reward>(name, "stars", 2, type), false);
        game.Play("step 0.1");
        Ref(widget->Object().GetInChildren<engine::UIButton>())->clicks.Run();
        EXPECT_TRUE(engine::FindComponent<KeepOnScreen>()) << name;
        if (auto* tooltip = engine::FindComponent<KeepOnScreen>()) tooltip->Object().Destroy();
        widget->Dispose();
    }
}

TEST_F(RewardsTest, TheEstimatedExperienceNeverOverwritesTheServers) {
    const auto regiment = game.Get<IRegimentsModel>().GetPlayerRegiment("GUA_1");
    const int xp = regiment->CurrentXP();
    const auto xpAfterResults = [&](bool isAnswered, const BattleResults::ByRegiment& before) {
        const auto results = Open<BattleResults>(UiUtils::Templates().BATTLE_RESULT_SCREEN);
        results->Load();
        if (isAnswered) results->OnRewardsReceived({});
        results->ShowSimple({"GUA_1"}, true, before, {{"GUA_1", 40}}, {}, false);
        results->Object().Destroy();
        return regiment->CurrentXP();
    };
    EXPECT_EQ(xpAfterResults(true, {{"GUA_1", xp}}), xp);
    EXPECT_EQ(xpAfterResults(false, {{"GUA_1", xp - 10}}), xp);
    EXPECT_EQ(xpAfterResults(false, {}), xp);
    EXPECT_EQ(xpAfterResults(false, {{"GUA_1", xp}}), xp + 40);
}

TEST_F(RewardsTest, AWrongEstimateOfTheExperienceGivesWayToWhatTheServerHasGiven) {
    const auto regiment = game.Get<IRegimentsModel>().GetPlayerRegiment("GUA_1");
    const int xp = regiment->CurrentXP();
    const auto results = Open<BattleResults>(UiUtils::Templates().BATTLE_RESULT_SCREEN);
    results->Load();
    results->IsVictory = true;
    results->ShowSimple({"GUA_1"}, true, {{"GUA_1", xp}}, {{"GUA_1", 40}}, {}, false);
    game.Play("wait \"+40 XP\"");
    regiment->SetCurrentXP(xp + 55);
    results->OnRewardsReceived({Resource("gold", 5)});
    game.Play("wait \"+55 XP\" \n gone \"+40 XP\" \n wait VictoryButton");
}

TEST_F(RewardsTest, TheButtonOfTheResultsComesAfterTheRankUpAndOnlyWithTheRewards) {
    const auto results = Open<BattleResults>(UiUtils::Templates().BATTLE_RESULT_SCREEN);
    int finished = 0;
    results->Load();
    results->IsVictory = true;
    results->OnAnimationsFinish = [&] { ++finished; };
    results->ShowSimple({"GUA_1"}, true, {{"GUA_1", 0}}, {{"GUA_1", 5000}}, {}, false);
    game.Play("wait LevelUp\n step 5");
    EXPECT_FALSE(results->VictoryButton->IsActive());
    results->OnRewardsReceived({Resource("gold", 5)});
    game.Play("step 3");
    EXPECT_TRUE(results->VictoryButton->IsActive());
    EXPECT_EQ(finished, 1);
}

TEST_F(RewardsTest, ManySpoilsStayInTheirFrameAndThatOnANarrowScreen) {
    const auto results = Open<BattleResults>(UiUtils::Templates().BATTLE_RESULT_SCREEN);
    results->Load();
    results->OnRewardsReceived(std::vector(12, Resource("dust", 5)));
    const engine::UIWidget& frame = *results->VictoryPanelWidget;
    EXPECT_LT(frame.Width(), engine::UIRoot::First()->Width());
    const auto spoils = results->Object().GetAllInChildren<BattleRewardWidget>(engine::Search::All);
    ASSERT_EQ(spoils.size(), 12);
    EXPECT_GT(spoils.front()->Transform().Position().x, frame.WorldCorners()[0].x);
    EXPECT_LT(spoils.back()->Transform().Position().x, frame.WorldCorners()[2].x);
}

TEST_F(RewardsTest, AllThatACampaignBattleCanGiveHasRoomOnTheScreen) {
    const auto results =
        Open<FactionBattleResults>(game.Get<MasterAssetSettings>().FactionAssetSettings->BattleResultPrefab());
    results->SetFarmState();
    results->OnRewardsReceived(std::vector(12, Resource("gold", 5)));
    game.Play("step 1");
    const auto* title = engine::SceneObject::Find("Ribbon")->Get<engine::UIRect>();
    EXPECT_LT(title->WorldCorners()[1].y,
              engine::UIRoot::First()->Object().Get<engine::UIPanel>()->WorldCorners()[1].y);
}

TEST_F(RewardsTest, ACampaignBattleListsTheGoldOfFinishedQuestsOnce) {
    const auto quest = [](int gold, bool isCompleted) {
        const auto data = Make<ParsedAllianceQuestDynamicData>();
        data->rewards = {Make<ParsedReward>(ParsedReward{"gold", "resource", gold})};
        data->isCompleted = isCompleted;
        return data;
    };
    const auto shown = [&](std::vector<Ptr<Reward>> fromServer) {
        const auto results =
            Open<FactionBattleResults>(game.Get<MasterAssetSettings>().FactionAssetSettings->BattleResultPrefab());
        game.Get<engine::SignalBus>().Fire(AllianceQuestProgressSignal{{quest(600, true), quest(1600, false)}});
        results->OnRewardsReceived(std::move(fromServer));
        std::vector<std::string> amounts;
        for (const auto& prize : results->Object().GetAllInChildren<ResourceSpriteHandler>(engine::Search::All))
            amounts.push_back(prize->AmountLabel->Text());
        results->Object().Destroy();
        return amounts;
    };
    EXPECT_THAT(shown({}), testing::ElementsAre("600"));
    EXPECT_THAT(shown({Resource("gold", 600, "alliancequest")}), testing::ElementsAre("600"));
}

TEST_F(RewardsTest, TheMilestonesOfACampaignStandSideBySideBelowTheirHeading) {
    const auto quest = Make<ParsedAllianceQuestDynamicData>();
    quest->rewards = {Make<ParsedReward>(ParsedReward{"gold", "resource", 600})};
    quest->isCompleted = true;
    quest->regiment = "GUA_1";
    for (const size_t others : {1, 2, 3, 4, 8}) {
        const auto results =
            Open<FactionBattleResults>(game.Get<MasterAssetSettings>().FactionAssetSettings->BattleResultPrefab());
        results->SetFarmState();
        game.Get<engine::SignalBus>().Fire(AllianceQuestProgressSignal{{quest}});
        std::vector rewards(others, Resource("gold", 5));
        rewards.insert(rewards.end(), 3, Resource("hardCurrency", 5, RewardScreen::MilestoneRewardCategory));
        results->OnRewardsReceived(rewards);
        game.Play("step 1");
        const auto shown = results->Object().GetAllInChildren<BattleRewardWidget>();
        ASSERT_EQ(shown.size(), others + 4);
        const Vec3 first = shown[others + 1]->Transform().Position(), last = shown.back()->Transform().Position();
        EXPECT_FLOAT_EQ(first.y, last.y) << others;
        const auto labels = results->Object().GetAllInChildren<engine::UILabel>();
        const auto heading = std::ranges::find(labels, "Milestone", &engine::UILabel::Text);
        ASSERT_NE(heading, labels.end());
        EXPECT_NEAR(((*heading)->WorldCenter().x - first.x) / (last.x - first.x), 0.5f, 0.01f) << others;
        results->Object().Destroy();
    }
}

TEST_F(RewardsTest, ALostCampaignBattleTellsOfQuestsOnceTheServerHasAnswered) {
    struct Listener {
        void Count() { ++news; }
        int news = 0;
    } listener;
    const Subscription listening =
        game.Get<engine::SignalBus>().Subscribe<BattleResultsShownSignal>(&listener, &Listener::Count);
    const auto results =
        Open<FactionBattleResults>(game.Get<MasterAssetSettings>().FactionAssetSettings->BattleResultPrefab());
    const auto info = Make<BattleResultsInfo>();
    info->SetEndReason(BattleLogic::GameEndReason::Lost);
    results->Show(info, {});
    game.Play("step 1");
    EXPECT_EQ(listener.news, 0);
    results->OnRewardsReceived({});
    EXPECT_EQ(listener.news, 1);
}

TEST_F(RewardsTest, SlotsOfAChestThatWereEmptyServeLaterRewards) {
    const auto chest = Open<GatchaRewardScreenView>(UiUtils::Templates().LEADERBOARD_CHEST_REWARDS_SCREEN);
    chest->Init(Make<RewardScreen>(nullptr, chest->MultipleRewardPivot), false);
    for (const size_t count : {1, 3, 14}) {
        chest->RevealReward(std::vector(count, Resource("gold", 5)));
        game.Play("step 4");
        EXPECT_EQ(chest->Object().GetAllInChildren<BattleRewardWidget>().size(), std::min<size_t>(count, 12));
        EXPECT_EQ(chest->MultipleRewardPivot[2]->IsActiveInHierarchy(), count > 2);
        EXPECT_TRUE(chest->ReturnButton->IsActiveAndEnabled());
    }
}

TEST_F(RewardsTest, TheMapStaysDarkBetweenAPopupAndItsChest) {
    game.Play("tap Collect\n state LeaderboardNewSeason\n tap CloseButton\n screen WorldMap");
    MetaGameInstaller::Resolve<IUIExecutor>().ShowLeaderboardAnimRewards({Resource("gold", 5)}, "Division_1", {});
    game.Play("wait GatchaRewardScreenView");
    EXPECT_EQ(engine::FindComponent<GatchaRewardScreenView>()->BackgroundWidget->Alpha(), 1);
}

TEST_F(RewardsTest, TheSixthQuickTooltipOfGoldIsAJoke) {
    GoldEasterEgg egg;
    for (int tap = 1; tap <= 5; ++tap) EXPECT_EQ(egg.Tap("gold", "usual"), "usual");
    EXPECT_NE(egg.Tap("gold", "usual"), "usual");
    EXPECT_EQ(egg.Tap("dust", "usual"), "usual");
    EXPECT_EQ(egg.Tap("gold", "usual"), "usual");
}

}  // namespace Diza
