#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"

namespace Diza {

class GameModel;
class RewardToken;

/// Keeps the tokens of finished battles until the world map shows them.
class RewardTokenController final : public base::Object {
public:
    explicit RewardTokenController(GameModel& gameModel) : _gameModel(gameModel) {}

    /// The first token with an id stays.
    void AddToken(const Ptr<RewardToken>& token);
    /// None when the shire's liberation brought none.
    Ptr<RewardToken> GetRedeemedShireLiberationReward(const std::string& shireId) const;
    /// Also from the player's state. A later win over bandits in that shire must not show it again.
    void RemoveRewardAfterLiberation(const std::string& shireId);
    void Destroy() { _userRewardTokens.Clear(); }

private:
    OrderedMap<std::string, Ptr<RewardToken>> _userRewardTokens;
    GameModel& _gameModel;
};

}  // namespace Diza
