#include "frame/features/IFeatureController.h"
#include "meta/features/FeaturesUnlockController.h"
#include "meta/rewards/RewardToken.h"
#include "model/state/playerRecords.h"
#include "model/state/rewardRecords.h"
#include "support/game/Veteran.h"

namespace Diza {

TEST(FeatureGate, AFeatureNeedsThePlayersUnlockAndTheGlobalSwitch) {
    engine::SignalBus signals;
    FeaturesUnlockController gate(signals);
    const auto unlocks = Make<ParsedUnlocks>();
    for (const char* name : {"Booster", "Chat", "NoSuchFeature"}) unlocks->features.Set(name, 1);
    gate.LoadUnlocks(unlocks, {"Booster", "Alliance", "NoSuchFeature"});
    EXPECT_TRUE(gate.IsFeatureUnlocked(FeatureType::Booster));
    EXPECT_FALSE(gate.IsFeatureUnlocked(FeatureType::Chat));
    EXPECT_FALSE(gate.IsFeatureUnlocked(FeatureType::Alliance));
    EXPECT_FALSE(gate.IsFeatureUnlocked(FeatureType::None));
    gate.LoadUnlocks(nullptr, {"Booster"});
    EXPECT_FALSE(gate.IsFeatureUnlocked(FeatureType::Booster));
}

using RewardTokens = Veteran;

TEST_F(RewardTokens, LikeRewardsAddUpWithoutChangingTheStateAndRedeemingOpensFeatures) {
    ParsedRewardToken parsed;
    for (const ParsedReward& reward : std::vector<ParsedReward>{{"gold", "resource", 10, "stars"},
                                                                {"Chat", "feature", 1, ""},
                                                                {"gold", "resource", 5, "stars"},
                                                                {"gold", "resource", 3, "loot"}})
        parsed.rewards.push_back(Make<ParsedReward>(reward));
    auto& gate = Get<FeaturesUnlockController>();
    gate.LoadUnlocks(nullptr, {"Chat"});

    RewardToken token(Get<Reward::Factory>());
    for (int load = 0; load < 2; ++load) token.LoadTokenFromConfig("battle", parsed, true);
    std::vector<int> amounts;
    for (const auto& reward : token.Rewards()) amounts.push_back(reward->Amount());
    EXPECT_THAT(amounts, testing::ElementsAre(15, 1, 3));
    EXPECT_FALSE(gate.IsFeatureUnlocked(FeatureType::Chat));
    token.RedeemRewards();
    EXPECT_TRUE(gate.IsFeatureUnlocked(FeatureType::Chat));
}

}  // namespace Diza
