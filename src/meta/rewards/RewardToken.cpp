#include "meta/rewards/RewardToken.h"
#include "model/state/rewardRecords.h"

namespace Diza {

void RewardToken::LoadTokenFromConfig(const std::string& id, const ParsedRewardToken& token, bool aggregateRewards) {
    _id = id;
    _loottableId = token.rewardTableId;
    _timestampCreated = token.created;
    _quality = token.quality;
    _isUsed = token.used;

    std::vector<ParsedReward> records;  // copied, because the player's state owns the token
    for (const auto& reward : token.rewards) {
        const auto same = std::ranges::find_if(records, [&](const ParsedReward& kept) {
            return aggregateRewards && RewardItemsAreIdentical(kept, *reward);
        });
        if (same != records.end())
            same->amount += reward->amount;
        else
            records.push_back(*reward);
    }
    _rewards.clear();
    for (const ParsedReward& record : records) _rewards.push_back(_rewardFactory.Create(record));
}

void RewardToken::RedeemRewards() {
    _isUsed = true;
    for (const auto& reward : _rewards) reward->ApplyReward();
}

bool RewardToken::RewardItemsAreIdentical(const ParsedReward& a, const ParsedReward& b) {
    return a.name == b.name && a.type == b.type && a.category == b.category;
}

}  // namespace Diza
