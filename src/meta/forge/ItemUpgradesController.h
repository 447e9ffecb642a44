#pragma once
#include "engine/container/lifecycle.h"
#include "meta/pending/UpgradeQueue.h"
#include "model/IModelObserver.h"

namespace Diza {

class GameModel;
class UserModel;
struct JsonParsedItemState;

namespace Controllers {

/// An upgrade that runs on the server. The client lets it end slightly earlier, so that it is never shown as running
/// after its end.
struct ItemState final : IUpgradeQueueItem {
    ItemState(float roundtrip, Ptr<JsonParsedItemState> state)
        : networkPingRoundtrip(roundtrip), itemState(std::move(state)) {}
    int GetAvailableAt() const override;

    float networkPingRoundtrip;  // in seconds
    Ptr<JsonParsedItemState> itemState;
};

}  // namespace Controllers

/// Writes the result of each item upgrade into the player's state when its time is over. It notifies nobody.
class ItemUpgradesController final : public base::Object, public IModelObserver, public engine::IDisposable {
public:
    ItemUpgradesController(GameModel& gameModel, ITaskScheduler& taskScheduler);
    void Dispose() override;

    void OnModelReloaded(IModel&) override { LoadTimersFromModel(); }
    void OnValueChanged(const std::string&, const Value&) override {}

    void LoadTimersFromModel();
    void OnItemUpgradeCompleted(const std::string& itemId);
    void RemoveUpgradeFromQueue(const std::string& itemId);
    void ApplyItemUpgradeToModel(const std::string& itemId, const Controllers::ItemState& upgrade);

private:
    UserModel& _userModel;
    UpgradeQueue<Controllers::ItemState> _running;
};

}  // namespace Diza
