#include <gmock/gmock.h>

#include "battle/ui/results/BattleResultsShownSignal.h"
#include "engine/animation/Animator.h"
#include "engine/script/SeenScreen.h"
#include "engine/services/StandIns.h"
#include "features/alliance/quests/cards/AllianceQuestCardView.h"
#include "features/alliance/quests/notifications/AllianceQuestNotificationView.h"
#include "features/alliance/quests/screen/AllianceQuestMediator.h"
#include "features/alliance/raids/AllianceRaidCardView.h"
#include "features/alliance/raids/IAllianceRaidService.h"
#include "features/worldmap/nameplates/sitePlates.h"
#include "features/worldmap/view/WorldMapObjectProvider.h"
#include "foundation/time/DizaTime.h"
#include "frame/composition/MetaGameInstaller.h"
#include "meta/contracts/IAllianceQuestService.h"
#include "meta/contracts/IAllianceService.h"
#include "meta/rewards/RewardToken.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/ParsedGameConfig.h"
#include "model/signals/questSignals.h"
#include "model/state/allStateRecords.h"
#include "model/state/bonusObjectives.h"
#include "support/game/PlayedGame.h"
#include "support/game/SentEvents.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {
namespace {

/// A veteran on the world map who has joined the open alliance.
class InAnAlliance : public testing::Test {
protected:
    InAnAlliance() {
        game.Play(
            "state DailyLoginRewards\n tap Collect\n state LeaderboardNewSeason\n tap CloseButton\n state WorldMap");
        game.Play("visit C01_S207\n tap \"The Wayfarers\"\n tap Join\n tap Onward\n state WorldMap");
    }

    template <class T>
    static T& Get() {
        return MetaGameInstaller::Resolve<T>();
    }
    static ParsedUserState& User() { return *Get<GameModel>().User().State(); }
    void OpenQuests() {
        Get<IUIExecutor>().OpenAllianceQuest(nullptr);
        game.Play("wait QuestTask2");
    }
    AllianceRaidCardView& OpenRaid() {
        Get<IUIExecutor>().OpenAllianceRaid(nullptr);
        game.Play("state AllianceRaid\n wait Horns");
        return *engine::FindComponent<AllianceRaidCardView>();
    }
    static Ptr<ParsedAllianceRaidData> Raid(std::string_view state, int secondsLeft) {
        return Make<ParsedAllianceRaidData>(ParsedAllianceRaidData{
            .id = 99, .raidEnd = DizaTime::UtcNowUnix() + secondsLeft, .state = std::string(state)});
    }

    PlayedGame game{"all"};
};

TEST_F(InAnAlliance, TheQuestScreenBearsAnAbsentSeasonAndAnUnknownQuest) {
    OpenQuests();
    Get<IAllianceService>().OwnAlliance()->allianceQuest = nullptr;
    User().allianceQuest->quests[0]->configId = "retired";
    Get<engine::SignalBus>().Fire(AllianceQuestRerolledSignal{});
    game.Play("gone QuestTask0\n wait QuestTask1\n wait QuestTask2\n wait \"First reward: Common Ship\"");
}

TEST_F(InAnAlliance, AQuestScreenThatIsLeftWhileItLoadsStaysAwayAndWorksNextTime) {
    auto& mediator = Get<AllianceQuestMediator>();
    mediator.OnEntryWithArguments(nullptr);
    mediator.OnExit(false);
    game.Play("step 2");
    EXPECT_EQ(engine::FindComponent<AllianceQuestMainView>(), nullptr);

    mediator.OnEntryWithArguments(nullptr);
    mediator.OnExit(false);
    mediator.OnEntryWithArguments(nullptr);
    game.Play("wait QuestTask0\n tap QuestTask0/FreeReroll\n wait QuestTask0/PaidReroll");
}

TEST_F(InAnAlliance, TheQuestScreenClosesWhenItsAllianceIsNoMore) {
    User().player->allianceId = "disbanded";
    Get<IUIExecutor>().OpenAllianceQuest(nullptr);
    game.WaitUntil([&] { return game.Server().Count("RefetchAllianceQuest") == 2; });
    game.Play("state WorldMap");
}

TEST_F(InAnAlliance, ARerollThatIsDeclinedCanBeAskedAgain) {
    OpenQuests();
    Get<GameModel>().Config().ConfigFile()->gameconfig->minimumHCConfirmation = 0;
    game.Play("tap QuestTask0/FreeReroll\n wait DontAskAgain\n tap Deny\n gone DontAskAgain");
    game.Play("tap QuestTask0/FreeReroll\n wait DontAskAgain");
    EXPECT_EQ(game.Server().Count("RerollAllianceQuest"), 0);
}

TEST_F(InAnAlliance, OnlyAChangeOfTabIsTracked) {
    SentEvents events;
    OpenQuests();
    game.Play("tap Tab_Quests\n tap Tab_Members\n tap Back\n state WorldMap");
    std::vector<std::string> told;
    for (const TrackingData& event : events.With("element"))
        told.push_back(
            Format("{0} {1}{2}", {event.At("action"), event.At("element"), event.Has("duration") ? " timed" : ""}));
    EXPECT_THAT(told, testing::ElementsAre("open Quests", "hide Quests timed", "open Members", "hide Members timed"));
}

TEST_F(InAnAlliance, TheGatePulsesForAsLongAsARewardWaits) {
    const auto pulses = [&] {
        game.Play("step 1");
        const auto& gate = *engine::FindComponent<EastGateNamePlateIndicatorWidget>();
        const auto shown = gate.FullAnimator->IsActiveAndEnabled() ? gate.FullAnimator : gate.MiniAnimator;
        auto* lighthouse = WorldMapObjectProvider::GetWorldMapObjectFor(WorldMapObject::EastGatePOILightHouse);
        const bool isOn = shown->State().IsName("On");
        EXPECT_EQ(lighthouse->Get<engine::Animator>()->State().IsName("On"), isOn);
        return isOn;
    };
    game.Play("pan C01_S188");
    EXPECT_FALSE(pulses());
    game.Play("set allianceQuest.quests.0.configId \"win_easy\"\n set allianceQuest.quests.0.regiment \"GUA_1\"");
    game.Play("battle C01_S030\n fight\n wait VictoryButton");
    game.Play("clock 520000\n restart\n state DailyLoginRewards\n tap Collect\n step 4\n leave\n pan C01_S188");
    EXPECT_TRUE(pulses());
    for (const char* away : {"wheel 50% 50% -30", "wheel 50% 50% 30", "pan C01_T001\n step 2",
                             "tap Nav_Barracks_Button\n step 1\n key back\n state WorldMap"}) {
        game.Play(std::string(away) + "\n step 1\n pan C01_S188");
        EXPECT_TRUE(pulses()) << away;
    }
    game.Play(
        "visit C01_S188\n wait Claim\n tap Claim\n wait ReturnButton\n tap ReturnButton\n tap Back\n state WorldMap");
    EXPECT_FALSE(pulses());
}

TEST_F(InAnAlliance, ARerollAskedTwiceIsPaidOnceAndAHiddenCardCatchesUp) {
    OpenQuests();
    auto& card = *engine::SceneObject::Find("QuestTask0")->Get<AllianceQuestCardView>();
    const std::string first = card.Id();
    game.Play("set resources.hardCurrency.stock 50");
    card.OnRerollButton();
    card.OnRerollButton();
    game.WaitUntil([&] { return card.Id() != first; });  // the card is turning over

    auto& screen = *engine::FindComponent<AllianceQuestMainView>();
    screen.OnMembersTab();
    screen.OnQuestsTab();
    game.Play("wait QuestTask0/PaidReroll\n expect resources.hardCurrency.stock 50");
    const std::string second = card.Id();
    game.Play("tap QuestTask0/PaidReroll");
    game.WaitUntil([&] { return card.Id() != second; });
    game.Play("step 2\n expect resources.hardCurrency.stock 40");
    EXPECT_EQ(card.Transform().LocalScale(), Vec3::One);
}

TEST_F(InAnAlliance, ASlowDoubleClickOnAFreeRerollDoesntPayForTheNextOne) {
    OpenQuests();
    game.Play("set resources.hardCurrency.stock 10\n tap QuestTask0/FreeReroll\n wait QuestTask0/PaidReroll");
    game.Play("tap QuestTask0/PaidReroll\n step 2\n expect resources.hardCurrency.stock 10");
}

TEST_F(InAnAlliance, TheBarCountsUpEvenTheSmallestGain) {
    OpenQuests();
    game.Play("step 1");
    auto& season = *Get<IAllianceService>().OwnAlliance()->allianceQuest;
    season.questPoints = 2;
    Get<engine::SignalBus>().Fire(AllianceQuestRerolledSignal{});
    game.Play("wait \"2 / 1500\"\n step 1");
    season.questPoints = 3;
    Get<engine::SignalBus>().Fire(AllianceQuestRerolledSignal{});
    game.Script().Step();
    std::vector<std::string> texts;
    const engine::SeenScreen screen;
    for (const auto* text : screen.Texts()) texts.push_back(text->label->Layout().Letters());
    EXPECT_THAT(texts, testing::Contains(testing::AnyOf("2 / 1500", "3 / 1500"))) << "it doesn't begin anew";
    game.Play("step 2");

    // Others complete a quest while the bar counts.
    const auto* label = engine::SceneObject::Find("_pointsLabel")->Get<engine::UILabel>();
    const auto shown = [&] { return std::stoi(label->Text()); };
    season.questPoints = 100;
    Get<engine::SignalBus>().Fire(AllianceQuestRerolledSignal{});
    game.Play("step 1");
    season.questPoints = 200;
    Get<engine::SignalBus>().Fire(AllianceQuestRerolledSignal{});
    for (int frame = 0, last = shown(); frame < 200 && last < 200; ++frame) {
        game.Script().Step();
        EXPECT_THAT(shown() - last, testing::AllOf(testing::Ge(0), testing::Lt(20)));
        last = shown();
    }
    EXPECT_EQ(shown(), 200);

    season = {.tier = 6, .questPoints = 1500, .extraQuestPoints = 5};
    Get<engine::SignalBus>().Fire(AllianceQuestRerolledSignal{});
    game.Play("wait \"Rare Ship\"\n wait \"Mythical Ship\"\n wait \"+12\"");
}

TEST_F(InAnAlliance, TheSeasonsEndReachesAnOpenScreen) {
    OpenQuests();
    game.Play("clock 520000");
    DizaTime::SetServerUTCNow(DizaTime::UtcNowUnix() + 520000);
    game.Play("wait \"New quests in\"\n wait \"Aldric the Bold\"\n gone QuestTask0");
}

TEST_F(InAnAlliance, EachAdvancedQuestIsToldOnceAndInTurn) {
    OpenQuests();
    const auto quests = User().allianceQuest->quests;
    quests[1]->configId = "retired";
    auto& signals = PlayedGame::Get<engine::SignalBus>();
    signals.Fire(AllianceQuestProgressSignal{quests});
    signals.Fire(BattleResultsShownSignal{});
    signals.Fire(BattleResultsShownSignal{});

    int told = 0;
    while (const Ref<AllianceQuestNotificationView> panel = engine::FindComponent<AllianceQuestNotificationView>()) {
        EXPECT_THAT(engine::FindComponents<AllianceQuestNotificationView>(), testing::SizeIs(1));
        if (++told == 1) panel->PerformDismiss();
        game.WaitUntil([&] { return !panel; });
    }
    EXPECT_EQ(told, 2);
}

TEST_F(InAnAlliance, ARegimentIsMarkedWhileItsQuestIsOpen) {
    OpenQuests();
    auto& service = Get<IAllianceQuestService>();
    const auto quest = User().allianceQuest->quests[0];
    bool canGetBonus = true;
    EXPECT_TRUE(service.RegimentHasIncompleteQuest(quest->regiment, canGetBonus));
    EXPECT_FALSE(canGetBonus) << "no battle is ahead";
    quest->isCompleted = true;
    EXPECT_FALSE(service.RegimentHasIncompleteQuest(quest->regiment, canGetBonus));

    const auto bonus = Make<BattleTypeBonusCondition>();
    bonus->battleType = "PvP";
    EXPECT_EQ(service.GetObjectiveTypeFromClass(bonus), BonusObjectiveType::Pvp);
    game.Play("error Battle Type 'Tea' is unknown");
    bonus->battleType = "Tea";
    EXPECT_EQ(service.GetObjectiveTypeFromClass(bonus), BonusObjectiveType::None);
}

TEST_F(InAnAlliance, LastSeenProgressCountsForTheSameAllianceOrTheSameSeason) {
    LastSeenProgressData{"oath", 120, 1, 500}.Save();
    EXPECT_EQ(LastSeenProgressData::Load("oath", 900).Points, 120);
    EXPECT_EQ(LastSeenProgressData::Load("wolves", 500).Points, 120);
    EXPECT_EQ(LastSeenProgressData::Load("wolves", 900).Points, 0);
}

TEST_F(InAnAlliance, HealingCostsByWholeHoursUpToTheDaysLimit) {
    auto& raids = Get<IAllianceRaidService>();
    for (const auto& [rest, cost] : {std::pair(-9000, 0), {3599, 0}, {7210, 4}})
        EXPECT_EQ(raids.HealCost(DizaTime::UtcNowUnix() + rest), cost) << rest;

    const int midnight = DizaTime::ConvertToUnixTimestamp(DizaTime::UtcLastMidnight());
    for (const char* id : {"GUA_1", "PIK_1"}) User().regiments[id]->lastRaidHeal = midnight + 1;
    User().regiments["ARC_1"]->lastRaidHeal = midnight;
    EXPECT_TRUE(raids.CanHealRegiments());
    ++User().regiments["ARC_1"]->lastRaidHeal;
    EXPECT_FALSE(raids.CanHealRegiments());
}

TEST_F(InAnAlliance, TheRaidCardLeadsToTheCommunity) {
    OpenRaid();
    game.Play("tap CommunityChat\n tap CommunityNews");
    EXPECT_THAT(engine::Player::Current().Part<engine::UrlOpenerStandIn>().opened,
                testing::ElementsAre(testing::StartsWith("https://chat."), testing::StartsWith("https://news.")));
}

TEST_F(InAnAlliance, ACollectedRewardThatIsAnnouncedIsShown) {
    Get<engine::SignalBus>().Fire(AllianceQuestRewardCollectedSignal{Make<RewardToken>(Get<Reward::Factory>())});
    game.Play("state LeaderboardAnimRewards\n leave");
}

TEST_F(InAnAlliance, ARaidsRewardIsShownAlsoIfNewsOvertakeItsLostAnswer) {
    game.Play(R"(set resources.alliance_raid_access_currency.stock 10
                 elsewhere DonateRaidAccessCurrency {"amount":10}
                 elsewhere StartRaidBattle {"regiments":["GUA_1"]}
                 clock 260000
                 news
                 step 2
                 leave)");  // collects the gift of the day
    OpenRaid();
    game.Play("error The connection ended\n disturb CollectAllianceRaidReward Close\n tap Claim\n wait \"Retry\"");
    Get<IAllianceService>().RefreshOwnAlliance();
    game.WaitUntil([] { return !User().allianceRaid->canCollectReward.value_or(false); });
    game.Play("tap \"Retry\"\n tap ReturnButton");
}

TEST_F(InAnAlliance, TheRaidCardBearsAnAbsentRaidAndClosesWithARunningOneOnly) {
    Get<IAllianceService>().OwnAlliance()->allianceRaid = nullptr;
    AllianceRaidCardView& card = OpenRaid();
    EXPECT_TRUE(card.IsEmpty());
    game.Play("gone Confirm\n gone Raider_GUA_1");

    card.Initialize({Raid(AllianceRaidState::DONATION, 600)});
    game.Play("wait \"0/0\"\n tap Raider_GUA_1\n wait \"ready to raid\"");

    card.Initialize({Raid(AllianceRaidState::ENDED, 2)});
    game.Play("step 4\n wait \"No reward\"\n gone \"ready to raid\"");
    EXPECT_EQ(Get<IUIExecutor>().CurrentState(), State::AllianceRaid);

    card.Initialize({Raid(AllianceRaidState::OPEN, 5)});
    game.Play("tap Confirm\n wait \"begun without you\"\n gone Horns\n state WorldMap");
}

}  // namespace
}  // namespace Diza
