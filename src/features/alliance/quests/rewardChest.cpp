#include "features/alliance/quests/rewardChest.h"
#include "engine/container/SignalBus.h"
#include "features/rewards/chests/gatchaSignals.h"
#include "meta/rewards/RewardToken.h"
#include "model/state/ParsedUserState.h"
#include "model/state/rewardRecords.h"

namespace Diza {

void OpenAllianceChest(const ParsedUserState& user, const Reward::Factory& rewards, engine::SignalBus& signalBus) {
    if (user.redeemables.IsEmpty()) return;
    const auto& [id, last] = *std::prev(user.redeemables.end());
    if (!last) return;
    const auto token = Make<RewardToken>(rewards);
    token->LoadTokenFromConfig(id, *last);
    token->RedeemRewards();
    signalBus.Fire(GatchaShowAllianceQuestRewardsSignal{token, true});
}

}  // namespace Diza
