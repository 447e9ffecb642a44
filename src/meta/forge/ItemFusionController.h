#pragma once
#include "engine/container/SignalBus.h"
#include "engine/container/parameters.h"
#include "meta/forge/fusionRecords.h"
#include "model/items/ItemUpgradeConversionRates.h"

namespace Diza {

class GameModel;
class IGameModelService;
class IInstantCurrencyController;
class INetworkPopupSender;
class IResourceController;
class ISupplyController;
class ItemsController;
class ScalarTablesController;
class StatefulItem;
class StatefulRegiment;
struct JsonParsedItemState;
struct ParsedRarityConfig;

/// Upgrades items by one level at a time, which costs a resource and time, and sells items. All changes are shown at
/// once, and corrected when the server answers.
class ItemFusionController final : public base::Object {
public:
    ItemFusionController(ISupplyController& supplyController, IInstantCurrencyController& instantCurrencyController,
                         GameModel& gameModel, engine::SignalBus& signalBus, ITaskScheduler& taskScheduler,
                         engine::Lazy<INetworkPopupSender> sender, engine::Lazy<IGameModelService> gameModelService);

    /// Called for each new configuration. Clears the running fusions.
    void Init(ScalarTablesController& scalarTables, ItemUpgradeConversionRates conversionRates,
              ItemsController& itemsController, IResourceController& resourceController);
    void LoadRaritiesFromConfig(const std::vector<Ptr<ParsedRarityConfig>>& rarities);
    void ContinueItemFusingFromUserState(const OrderedMap<std::string, Ptr<JsonParsedItemState>>& itemStates);
    void Destroy();

    const std::string& ResourceForUpgrading() const { return _conversionRates.SupplyType; }
    /// Logs an error and returns -1 for an unknown rarity.
    int GetRarityLevel(const std::string& rarity) const;
    /// Returns zeros for an item at its highest level.
    ItemFusionInformation GetFusionInformation(const StatefulItem& item) const;
    ItemFusionInformation GetUpgradeInformation(const StatefulItem& item) const;
    bool CheckMaxLevelReached(const StatefulItem& item) const;
    ItemUpgradeRequirementCheck CanUpgradeItem(const StatefulItem& item) const;
    bool CanUpgradeAnyEquippedItem() const;
    bool CheckEnoughHardCurrency(const StatefulItem& item) const;
    int CalculateHardCurrencyForMissingResources(const StatefulItem& item) const;
    /// Returns 0 for an item that isn't being fused.
    int CalculateCostForInstantFinish(const StatefulItem& item) const;
    bool CanInstantUpgrade(const StatefulItem& item) const;
    /// Returns the resources gained by selling one piece.
    int CalculateDestroyCraft(const StatefulItem& item) const;

    bool IsItemUpgrading(const std::string& itemId) const { return _running.HasItem(itemId); }
    bool IsAnyItemUpgrading() const { return _running.HasItems(); }
    /// Returns an empty state for an item that isn't being fused.
    Ptr<ItemState> GetItemStateWithId(const std::string& itemId) const;
    const std::vector<Ptr<ItemState>>& GetItemsCurrentlyFusing() const { return _running.GetItems(); }
    bool IsItemSlotCurrentlyUpgrading(const StatefulItem& item, const StatefulRegiment& regiment) const;

    void UpgradeItem(const std::string& itemId);
    void InstantFinishUpgradeItem(const std::string& itemId);
    void SellItem(const Ptr<StatefulItem>& item, int amount);
    void ContinueItemFusing(const Ptr<ItemState>& state);
    void OnFuseItemsComplete(const std::string& itemId);

private:
    const ItemUpgradeValue& ValueOf(const StatefulItem& item) const;
    /// Returns the total for all steps up to `level`.
    int Accumulated(const std::string& scalarId, int baseValue, int level) const;
    void OnUpgradeAnswered(const std::string& itemId);
    void AnnounceCompletion(std::string itemId);
    void UpdateRegimentScores();

    ISupplyController& _supplyController;
    IInstantCurrencyController& _instantCurrencyController;
    GameModel& _gameModel;
    engine::SignalBus& _signalBus;
    engine::Lazy<INetworkPopupSender> _sender;
    engine::Lazy<IGameModelService> _gameModelService;
    Ref<ScalarTablesController> _scalarTables;
    Ref<ItemsController> _itemsController;
    Ref<IResourceController> _resourceController;
    ItemUpgradeConversionRates _conversionRates;
    OrderedMap<std::string, int> _rarityLevels;
    UpgradeQueue<ItemState> _running;
};

}  // namespace Diza
