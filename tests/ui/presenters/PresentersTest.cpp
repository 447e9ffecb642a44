#include "features/offers/subscription/SubscriptionController.h"
#include "foundation/StringUtils.h"
#include "foundation/json/JsonParser.h"
#include "frame/composition/MetaGameInstaller.h"
#include "meta/economy/ISupplyController.h"
#include "meta/presenters/ICostPresenter.h"
#include "model/map/Shire.h"
#include "model/missions/APlayableMission.h"
#include "model/missions/MissionBuilder.h"
#include "model/missions/ParsedMissionConfig.h"
#include "model/registries/GameConfig.h"
#include "model/state/ParsedStatefulRegiment.h"
#include "support/game/Veteran.h"
#include "ui/presenters/IPresenterSource.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/navigation/INavigationPresenter.h"
#include "ui/presenters/regiments/IRegimentCollection.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/shop/ISubscriptionPresenter.h"
#include "ui/presenters/stats/IAbilityPresenter.h"
#include "ui/presenters/stats/IStatPresenter.h"
#include "ui/presenters/time/WaitingTimePresenter.h"
#include "ui/presenters/upgrades/IRegimentUpgradeSetPresenter.h"
#include "ui/presenters/upgrades/IStarPromotionPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"
#include "ui/presenters/world/MissionPresenter.h"
#include <set>

namespace Diza {

TEST(WaitingTime, ABegunSecondCountsAndProgressStaysWithinItsEnds) {
    const WaitingTimePresenter wait(100, 200);
    for (const auto& [now, left, progress] :
         {std::tuple{50.0, 150, 0.f}, {125.0, 75, 0.25f}, {199.5, 1, 0.995f}, {300.0, 0, 1.f}}) {
        EXPECT_EQ(wait.RemainingSeconds(now), left) << now;
        EXPECT_NEAR(wait.ProgressPercentage(now), progress, 0.006) << now;
    }
    EXPECT_EQ(WaitingTimePresenter(100, 100).ProgressPercentage(100), 1);
}

class Presenters : public Veteran {
protected:
    struct Countdown : base::Object, IWaitingTimeObserver {
        void RemainingTimeChanged() override {
            ++ticks;
            if (then) then();
        }
        int ticks = 0;
        std::function<void()> then;
    };

    /// Collects texts that players couldn't read: keys, and texts with unfilled placeholders.
    void Read(const std::string& text) {
        if (text.empty() || text.find_first_of("_{") != std::string::npos) unreadable.insert(text);
    }
    void ReadKey(const std::string& key) { Read(StringUtils::GetLocalizedString(key)); }
    void Read(const IUpgradePresenter& card) {
        ReadKey(card.Name());
        ReadKey(card.Description());
        for (const auto& stat : card.AffectedStats()) Read(stat->Title());
    }
    Ptr<MissionPresenter> Mission(const std::string& members) {
        const auto shire = Make<Shire>(ParsedShireConfig{.id = "C01_T001"});
        shire->Type = "PVE";
        shire->MissionInfo = JsonParser::Deserialize<ParsedMissionConfig>(
            R"({"type": "PVE", "mapId": "Hamlet", "rewardPreviews": [{"rewards": [
                {"rewardType": "resource", "details": {"name": "gold"}}, {"rewardType": "resource", "details": {"name": "dust"}}]}], )" +
                members + "}",
            "mission");
        const auto mission =
            MissionBuilder(Get<GameConfig>().BattleConfig()->Types, Get<MissionServices>()).Build("PVE");
        mission->Setup(shire);
        return Get<engine::Container>().Create<MissionPresenter>(mission);
    }

    std::set<std::string> unreadable;
};

TEST_F(Presenters, EveryRegimentAndItemOfTheWorldCanBeRead) {
    Given({{"itemStates.blade", R"({"itemId": "EpicWeapon", "level": 2, "availableAt": 0, "createdAt": 1})"}});
    const auto regiments = View().GetAllRegiments();
    ASSERT_GT(regiments.size(), 10u);
    for (const auto& regiment : regiments) {
        if (regiment->State() > RegimentState::Locked) continue;
        for (const std::string& key :
             {regiment->Name(), regiment->ClassName(), regiment->SpeciesName(), regiment->Narrative()})
            ReadKey(key);
        for (const std::string& text :
             {regiment->RankName(), regiment->XPProgressString(), regiment->DecimateTargetsCSV()})
            Read(text);
        const auto sheet = regiment->Stats();
        for (const auto& row : sheet->Stats().Values()) Read(row->Title()), Read(row->Description());
        for (const auto& ability : regiment->Abilities()) ReadKey(ability->Name()), Read(ability->Description());
        for (const auto& set : regiment->UpgradeSets()) {
            ReadKey(set->Name());
            for (const auto& place : set->Upgrades()) Read(*place->Upgrade());
            for (const auto& bonus : set->CompletionBonus()) Read(*bonus);
        }
        for (const auto& star : regiment->StarLevelConfigs())
            for (const auto& bonus : star->Upgrades()) Read(*bonus);
    }
    for (const auto& item : View().GetItems()) {
        Read(item->LocalizedName());
        for (const auto& stat : item->AffectedStatsAfterFusing()) Read(stat->Title());
    }
    EXPECT_THAT(unreadable, testing::IsEmpty());
}

TEST_F(Presenters, ABetterItemIsAnImprovementAndItsSheetShowsTheGain) {
    Given({{"regiments.GUA_1.items", "[]"},
           {"regiments.GUA_1.starLevel", "3"},
           {"itemStates.blade", R"({"itemId": "CommonWeapon", "level": 5, "availableAt": 0, "createdAt": 1})"}});
    const auto regiment = View().GetRegiment("GUA_1");
    const auto blade = View().GetItem("blade");
    EXPECT_TRUE(regiment->IsItemImprovementAvailable(Slot::Weapon));
    EXPECT_TRUE(blade->ForgingValidity()->MaxLevelReached());
    const auto sheet = regiment->CompareStatsWithItem(blade);
    const auto gain = blade->AffectedStats().at(0);
    const auto row = sheet->Stats().Item(gain->Type());
    EXPECT_EQ(row->Comparision(), ComparisionType::Positive);
    EXPECT_EQ(row->Value() - row->PrevValue(), gain->Value());
    EXPECT_EQ(sheet->Stats().Item(StatType::MovementRange)->Comparision(), ComparisionType::Neutral);
}

TEST_F(Presenters, TheTickRunsWhileSomebodyWaitsAndSparesThoseWhoLeaveDuringIt) {
    View().UnregisterAll();
    Countdown first, second;
    std::optional<Countdown> ended(std::in_place);
    for (Countdown* countdown : {&first, &first, &second, &*ended}) View().RegisterWaitingTime(nullptr, *countdown);
    ended.reset();
    first.then = [&] { View().UnregisterWaiting(second); };
    game.Play("step 2");
    EXPECT_EQ(first.ticks, 2);
    EXPECT_EQ(second.ticks, 0);
    View().UnregisterWaiting(first);
    game.Play("step 2");
    EXPECT_EQ(first.ticks, 2);
}

TEST_F(Presenters, ThoseThatOutliveAReloadUseTheNewServices) {
    const auto subscription = View().GetSubscription();
    EXPECT_EQ(View().GetRecoverAll()->TotalSoldiersToRecover(), 0);
    Given({{"regiments.GUA_1.recoveryPerUnit", "100"}, {"regiments.GUA_1.availableAt", In(290)}});

    const auto regiment = View().GetRegiment("GUA_1");
    EXPECT_EQ(regiment->RecoveredStackSize() - regiment->CurrentStackSize(), 3);
    EXPECT_NEAR(regiment->CurrentRecovery()->RemainingSeconds(DizaTime::UtcNowUnix()), 280, 10);
    EXPECT_EQ(View().GetRecoverAll()->TotalSoldiersToRecover(), 3);
    EXPECT_EQ(View().GetRecoverAll()->Recovery()->InstantFinishCost()->Amount(), 6);

    int changes = 0;
    const auto listening = subscription->OnStateChanged.Listen([&](SubscriptionState) { ++changes; });
    MetaGameInstaller::Resolve<SubscriptionController>().OnStateChanged.Raise(subscription->State());
    EXPECT_EQ(changes, 1);
}

TEST_F(Presenters, AMissionsSkullsFollowTheEnemyAndAnEmptyArmyHasNoPreviews) {
    const std::string army = R"("army": [{"regimentId": "Goblins", "stackSize": 3}], "armyScore": )";
    const auto easy = Mission(army + "1");
    EXPECT_EQ(easy->Difficulty(), 1);
    EXPECT_EQ(easy->StarRewardPreviews().at(1)->SupplyType(), "gold");
    EXPECT_GT(Mission(army + "1000000")->Difficulty(), 3);

    const auto deserted = Mission(R"("army": [], "armyScore": 50)");
    EXPECT_EQ(deserted->Difficulty(), 0);
    EXPECT_THAT(deserted->StarRewardPreviews(), testing::IsEmpty());
    EXPECT_THAT(deserted->CrushingRewardPreviews(), testing::IsEmpty());
}

TEST_F(Presenters, WhoeverListensToAMissionsDifficultyHearsOfEachChangeOnceUntilItLeaves) {
    struct Listener : base::Object, IMissionDifficultyObserver {
        void OnMissionDifficultyChanged(const Ptr<IMissionPresenter>& mission) override {
            heard.push_back(mission->Difficulty());
        }
        std::vector<int> heard;
    } listener;
    const auto mission = Mission(R"("army": [{"regimentId": "Goblins", "stackSize": 3}], "armyScore": 1)");
    const auto strengthen = [&](double factor) {
        for (const auto& [id, regiment] : Player().regiments) regiment->score *= factor;
        game.Play("step 1.2");
    };
    for (int i = 0; i < 2; ++i) mission->AddDifficultyChangedListener(listener);
    strengthen(1);
    EXPECT_THAT(listener.heard, testing::IsEmpty());
    strengthen(1e-9);
    EXPECT_THAT(listener.heard, testing::ElementsAre(testing::Gt(1)));
    mission->RemoveDifficultyChangedListener(listener);
    strengthen(1e9);
    EXPECT_THAT(listener.heard, testing::SizeIs(1));
}

TEST_F(Presenters, AButtonOfTheNavigationBarIsRefreshedOnlyWhileItIsRegistered) {
    for (const auto& button :
         {View().GetBarracksButtonPresenter(), View().GetDrillSgtButtonPresenter(), View().GetForgeButtonPresenter()}) {
        Countdown owner;
        button->RegisterRefresh(owner, [&] { ++owner.ticks; });
        Get<ISupplyController>().IncreaseSupply("gold", 1);
        button->UnregisterRefresh(owner);
        Get<ISupplyController>().IncreaseSupply("gold", 1);
        EXPECT_EQ(owner.ticks, 1);
    }
}

}  // namespace Diza
