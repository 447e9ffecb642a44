#pragma once
#include "base/OrderedMap.h"
#include "engine/container/parameters.h"
#include "model/items/ConsumableType.h"

namespace Diza {

class GameModel;
class IConsumablePresenter;
class ICrashlyticsService;
class IDizaMessage;
class INetworkPopupSender;
class IRegimentPresenter;
class IResourceController;
class ITrackingController;
struct ParsedConsumableConfig;
struct ParsedConsumableInventory;

/// Manages the player's potions and scrolls, and applies potions to regiments.
class ConsumablesController final : public base::Object {
public:
    ConsumablesController(GameModel& gameModel, IResourceController& resourceController,
                          engine::Lazy<INetworkPopupSender> sender, engine::Lazy<ITrackingController> tracking,
                          engine::Lazy<ICrashlyticsService> crashlytics)
        : _gameModel(gameModel),
          _resourceController(resourceController),
          _sender(sender),
          _tracking(tracking),
          _crashlytics(crashlytics) {}

    /// For All, returns the potions followed by the scrolls.
    std::vector<Ptr<ParsedConsumableConfig>> GetConsumableConfigsFor(ConsumableType type) const;
    /// Reports an unknown id if `log` is true.
    Ptr<ParsedConsumableConfig> FindConsumableInConfig(const std::string& id, ConsumableType type,
                                                       bool log = true) const;
    /// Replaces All by the type of the consumable with this id, if there is one.
    ConsumableType GetConcreteTypeForConsumable(const std::string& id, ConsumableType type, bool log = true) const;
    Ptr<ParsedConsumableInventory> FindConsumableInInventory(const std::string& id) const;
    bool HasConsumable(ConsumableType type) const;

    Ptr<IConsumablePresenter> GetConsumable(const std::string& id, ConsumableType type) const;
    /// Uses the given amount instead of the player's, for example for a reward.
    Ptr<IConsumablePresenter> GetConsumable(const std::string& id, ConsumableType type, int amount) const;
    std::vector<Ptr<IConsumablePresenter>> GetConsumables(ConsumableType type) const;

    // These functions remove the potions from the inventory at once, and correct it when the server answers. Both
    // callbacks may be empty.

    void ApplyPotion(const Ptr<IRegimentPresenter>& regiment, const std::string& potionId,
                     std::function<void()> onSuccess, std::function<void()> onRefused = {});
    void ApplyPotionsForLevel(const Ptr<IRegimentPresenter>& regiment, const OrderedMap<std::string, int>& potions,
                              std::function<void()> onSuccess, std::function<void()> onRefused = {});

private:
    Ptr<IConsumablePresenter> Present(const std::string& id, ConsumableType type,
                                      Ptr<ParsedConsumableInventory> stock) const;
    void Apply(Ptr<IDizaMessage> request, const Ptr<IRegimentPresenter>& regiment,
               const OrderedMap<std::string, int>& potions, std::function<void()> onSuccess,
               std::function<void()> onRefused = {});
    void Report(const std::string& message) const;

    GameModel& _gameModel;
    IResourceController& _resourceController;
    engine::Lazy<INetworkPopupSender> _sender;
    engine::Lazy<ITrackingController> _tracking;
    engine::Lazy<ICrashlyticsService> _crashlytics;
};

}  // namespace Diza
