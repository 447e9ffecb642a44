#pragma once
#include "base/Ptr.h"
#include <string>
#include <vector>

namespace Diza {

class GameModel;
class UserModel;
struct ParsedPendingAction;
enum class PendingActionState;

/// A type of action that the server keeps until the player collects it.
struct PendingActionType {
    std::string_view ActionType;

    static const PendingActionType DailyLoginReward, LeaderboardSeasonReward, SubscriptionReward, SubscriptionEnded;
};

inline constexpr PendingActionType PendingActionType::DailyLoginReward{"dailyLoginReward"},
    PendingActionType::LeaderboardSeasonReward{"leaderboardSeasonReward"},
    PendingActionType::SubscriptionReward{"subscriptionReward"},
    PendingActionType::SubscriptionEnded{"subscriptionEnded"};

using PendingActions = std::vector<Ptr<ParsedPendingAction>>;

/// Finds pending actions in the player's state.
class PendingActionsController final : public base::Object {
public:
    explicit PendingActionsController(GameModel& gameModel);

    /// Returns the actions in the server's order, including claimed ones.
    PendingActions GetPendingActions(PendingActionType type) const { return GetPendingActions(std::vector{type}); }
    PendingActions GetPendingActions(const std::vector<PendingActionType>& types) const;
    /// Changes only the state on the client.
    void SetPendingActionToState(const std::string& uuid, PendingActionState state);

private:
    UserModel& _userModel;
};

}  // namespace Diza
