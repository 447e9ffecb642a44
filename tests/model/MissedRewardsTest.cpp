#include "model/player/MissedRewards.h"
#include "engine/storage/KeyValueStore.h"
#include "model/state/rewardRecords.h"
#include "net/accounts/IdentityPreferences.h"
#include "support/game/ModelStage.h"

namespace Diza {
namespace {

MissedRewards::Tokens Told(const std::string& id, int created) {
    const auto gold = Make<ParsedReward>(ParsedReward{"gold", "resource", 5, ""});
    return {{id, Make<ParsedRewardToken>(ParsedRewardToken{.created = created, .rewards = {gold}})}};
}

std::vector<std::string> Missed() { return MissedRewards::All().Keys(); }

class MissedRewardsTest : public ModelStage {
protected:
    MissedRewardsTest() {
        BeginAs("anna");
        MissedRewards::TakeFromLogin(Told("past", 5));  // the first login on this device
    }
    static void BeginAs(const std::string& player) { IdentityPreferences::SetIdentity("userId", player); }
};

TEST_F(MissedRewardsTest, WhatALoginTellsStaysUntilTheMapHasShownIt) {
    MissedRewards::TakeFromLogin(Told("ship", 10));
    MissedRewards::TakeFromLogin({});
    ASSERT_EQ(Missed(), std::vector<std::string>{"ship@10"});
    EXPECT_EQ(MissedRewards::All().At("ship@10")->rewards.at(0)->amount, 5);
    BeginAs("bruno");
    EXPECT_THAT(Missed(), testing::IsEmpty());
    BeginAs("anna");

    MissedRewards::Forget("ship@10");
    MissedRewards::TakeFromLogin(Told("ship", 10));  // no call has followed the login
    EXPECT_THAT(Missed(), testing::IsEmpty());
}

TEST_F(MissedRewardsTest, DamagedNotesAreDropped) {
    for (const char* damaged : {R"({"missed":{"ship@10":null}})", R"({"missed":{"ship@10":{"rewards":[null]}}})"}) {
        engine::KeyValueStore::SetText("missedRewards_anna", damaged);
        EXPECT_THAT(Missed(), testing::IsEmpty()) << damaged;
    }
}

TEST_F(MissedRewardsTest, TheFirstRewardsOfWhoHasPlayedAnEarlierVersionAreMissed) {
    BeginAs("bruno");
    engine::KeyValueStore::SetText("notesOfPlayer", "bruno");
    MissedRewards::TakeFromLogin(Told("ship", 10));
    EXPECT_EQ(Missed(), std::vector<std::string>{"ship@10"});
}

TEST_F(MissedRewardsTest, WhatAFeatureHasShownIsNotMissed) {
    MissedRewards::NoteShown(Told("spin", 20));
    MissedRewards::TakeFromLogin(Told("spin", 20));
    MissedRewards::TakeFromLogin(Told("C01_S017_unlock", 20));  // the map celebrates the site itself
    EXPECT_THAT(Missed(), testing::IsEmpty());
    MissedRewards::TakeFromLogin(Told("spin", 21));
    EXPECT_EQ(Missed(), std::vector<std::string>{"spin@21"});
    MissedRewards::Forget("spin@21");

    // Some servers repeat the old ones at each login. One whose reply was lost may be older than others.
    MissedRewards::NoteShown(Told("ship", 30));
    MissedRewards::NoteShown(Told("chest", 30));
    MissedRewards::Tokens told;
    for (const auto& [id, created] : {std::pair("spin", 21), {"lost", 29}, {"ship", 30}, {"chest", 30}})
        told[id] = Told(id, created).At(id);
    MissedRewards::TakeFromLogin(told);
    EXPECT_EQ(Missed(), std::vector<std::string>{"lost@29"});
}

}  // namespace
}  // namespace Diza
