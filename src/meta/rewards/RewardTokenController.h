#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"
#include "meta/rewards/Reward.h"

namespace Diza {

class GameModel;
class RewardToken;

/// Stores the reward tokens of finished battles until the world map shows them.
class RewardTokenController final : public base::Object {
public:
    explicit RewardTokenController(GameModel& gameModel) : _gameModel(gameModel) {}

    /// Ignores a token whose id is already stored.
    void AddToken(const Ptr<RewardToken>& token);
    /// Adds those of the player's state.
    void AddTokens(const Reward::Factory& rewardFactory);
    /// Returns null if the liberation of the shire brought no rewards.
    Ptr<RewardToken> GetRedeemedShireLiberationReward(const std::string& shireId) const;
    /// Also removes the token from the player's state. Otherwise a later victory over bandits in the same shire would
    /// show it again.
    void RemoveRewardAfterLiberation(const std::string& shireId);
    void Destroy() { _userRewardTokens.Clear(); }

private:
    OrderedMap<std::string, Ptr<RewardToken>> _userRewardTokens;
    GameModel& _gameModel;
};

}  // namespace Diza
