#pragma once
#include "meta/rewards/Reward.h"

namespace Diza {

struct ParsedRewardToken;

/// The rewards of one request, from "user.redeemables".
class RewardToken {
public:
    explicit RewardToken(const Reward::Factory& rewardFactory) : _rewardFactory(rewardFactory) {}

    /// If `aggregateRewards` is true, identical rewards are combined, and their amounts are added.
    void LoadTokenFromConfig(const std::string& id, const ParsedRewardToken& token, bool aggregateRewards = false);
    void RedeemRewards();

    const std::vector<Ptr<Reward>>& Rewards() const { return _rewards; }
    void SetRewards(std::vector<Ptr<Reward>> rewards) { _rewards = std::move(rewards); }
    const std::string& ID() const { return _id; }
    const std::string& LoottableId() const { return _loottableId; }
    int TimestampCreated() const { return _timestampCreated; }
    void SetTimestampCreated(int created) { _timestampCreated = created; }
    bool IsUsed() const { return _isUsed; }
    void SetIsUsed(bool isUsed) { _isUsed = isUsed; }
    const std::string& Quality() const { return _quality; }

    /// Compares name, type and category.
    static bool RewardItemsAreIdentical(const ParsedReward& a, const ParsedReward& b);

private:
    std::vector<Ptr<Reward>> _rewards;
    std::string _id;
    std::string _loottableId;
    int _timestampCreated = 0;
    bool _isUsed = false;
    std::string _quality;
    const Reward::Factory& _rewardFactory;
};

}  // namespace Diza
