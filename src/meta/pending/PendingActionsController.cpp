#include "meta/pending/PendingActionsController.h"
#include "frame/lookups.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"
#include "model/state/rewardRecords.h"

namespace Diza {

PendingActionsController::PendingActionsController(GameModel& gameModel) : _userModel(gameModel.User()) {}

PendingActions PendingActionsController::GetPendingActions(const std::vector<PendingActionType>& types) const {
    PendingActions actions;
    const auto user = _userModel.State();
    if (!user) return actions;
    for (const auto& action : user->pendingActions)
        if (action && std::ranges::count(types, action->actionType, &PendingActionType::ActionType) > 0)
            actions.push_back(action);
    return actions;
}

void PendingActionsController::SetPendingActionToState(const std::string& uuid, PendingActionState state) {
    const auto user = _userModel.State();
    if (const auto action = user ? FirstWith(user->pendingActions, &ParsedPendingAction::uuid, uuid) : nullptr)
        action->state = state;
}

}  // namespace Diza
