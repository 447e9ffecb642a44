#include "meta/rewards/RewardTokenController.h"
#include "meta/rewards/RewardToken.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"

namespace Diza {
namespace {
std::string LiberationTokenId(const std::string& shireId) {
    return shireId + std::string(ParsedRewardToken::LiberationSuffix);
}
}  // namespace

void RewardTokenController::AddToken(const Ptr<RewardToken>& token) { _userRewardTokens.TryAdd(token->ID(), token); }

void RewardTokenController::AddTokens(const Reward::Factory& rewardFactory) {
    for (const auto& [id, parsed] : _gameModel.User().State()->redeemables) {
        const auto token = Make<RewardToken>(rewardFactory);
        token->LoadTokenFromConfig(id, *parsed);
        AddToken(token);
    }
}

Ptr<RewardToken> RewardTokenController::GetRedeemedShireLiberationReward(const std::string& shireId) const {
    return _userRewardTokens.Get(LiberationTokenId(shireId));
}

void RewardTokenController::RemoveRewardAfterLiberation(const std::string& shireId) {
    _userRewardTokens.Remove(LiberationTokenId(shireId));
    if (const auto user = _gameModel.User().State()) user->redeemables.Remove(LiberationTokenId(shireId));
}

}  // namespace Diza
