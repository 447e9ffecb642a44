#include "meta/forge/ItemUpgradesController.h"
#include "foundation/logging/DebugLog.h"
#include "model/GameModel.h"
#include "model/state/JsonParsedItemState.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedUserStateQueues.h"

namespace Diza {

int Controllers::ItemState::GetAvailableAt() const {
    return itemState->availableAt - CeilToInt(networkPingRoundtrip) - 1;
}

ItemUpgradesController::ItemUpgradesController(GameModel& gameModel, ITaskScheduler& taskScheduler)
    : _userModel(gameModel.User()), _running("itemupgrades", taskScheduler) {
    _userModel.RegisterObserver(*this);
    _running.OnQueuedItemCompleted = [this](const std::string& itemId) { OnItemUpgradeCompleted(itemId); };
}

void ItemUpgradesController::Dispose() {
    _userModel.UnRegisterObserver(*this);
    _running.Clear();
}

void ItemUpgradesController::LoadTimersFromModel() {
    const auto user = _userModel.State();
    if (!user) {
        DebugLog::SilentWarning("Reloading Timers but no session is set yet");
        return;
    }
    _running.Clear();
    if (!user->queues) return;
    for (const auto& [itemId, state] : user->queues->itemStates)
        _running.Add(itemId, Make<Controllers::ItemState>(_userModel.LastNetworkPingRoundtrip(), state));
}

void ItemUpgradesController::OnItemUpgradeCompleted(const std::string& itemId) {
    const auto upgrade = _running.GetItem(itemId);
    RemoveUpgradeFromQueue(itemId);
    ApplyItemUpgradeToModel(itemId, *upgrade);
    _running.Remove(itemId);
}

void ItemUpgradesController::RemoveUpgradeFromQueue(const std::string& itemId) {
    if (const auto user = _userModel.State(); user && user->queues) user->queues->itemStates.Remove(itemId);
}

void ItemUpgradesController::ApplyItemUpgradeToModel(const std::string& itemId, const Controllers::ItemState& upgrade) {
    const int level = upgrade.itemState->level;
    DebugLog::Info("Finished Item Upgrade: itemupgradeId({0}).level={1}", itemId, level);
    const auto user = _userModel.State();
    if (const auto item = user ? user->itemStates.Get(itemId) : nullptr) item->SetLevel(level);
}

}  // namespace Diza
