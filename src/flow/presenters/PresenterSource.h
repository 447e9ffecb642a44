#pragma once
#include "base/Observers.h"
#include "engine/container/Factory.h"
#include "frame/composition/MetaService.h"
#include "ui/presenters/IPresenterSource.h"
#include "ui/presenters/WaitingTimeTicker.h"

namespace Diza {

class AbilitiesController;
class GameConfig;
class GameModel;
class IEquipmentService;
class IRegimentsModel;
class IRegimentsRecoveryService;
class ISupplyController;
class ItemFusionController;
class ItemPresenter;
class ItemsController;
class MasterAssetSettings;
class RegimentsController;
class RegimentUpgradesController;
class ResourceController;
class ShopController;
class StatefulRegiment;
struct StatefulRegimentUpgradeSetItem;

class PresenterSource final : public base::Object, public IPresenterSource {
public:
    PresenterSource(RegimentsController& regimentsController, AbilitiesController& abilities, ItemsController& items,
                    ItemFusionController& fusions, ResourceController& resourceController,
                    RegimentUpgradesController& upgrades, ISupplyController& supplyController, GameModel& gameModel,
                    IRegimentsModel& regimentsModel, GameConfig& gameConfig, ShopController& shopController,
                    IEquipmentService& equipment, const MasterAssetSettings& settings,
                    MetaService<IRegimentsRecoveryService> recovery,
                    const engine::Factory<ItemPresenter, Ptr<StatefulItem>>& itemPresenterFactory);

    std::vector<Ptr<IRegimentPresenter>> GetAllRegiments() override;
    std::vector<Ptr<IRegimentPresenter>> GetPlayerOwnedRegiments(bool sort) override;
    std::vector<Ptr<IRegimentPresenter>> GetLockedRegiments();
    Ptr<IRegimentCollection> GetRegimentCollection() override;
    /// Returns null for a regiment that the player doesn't own.
    Ptr<IRecoveringWaitingTimePresenter> GetRecoveryTimeForRegiment(const IRegimentPresenter& regiment) override;
    Ptr<IRecoveringWaitingTimePresenter> GetRecoveryAll() override;
    Ptr<IAbilityPresenter> GetAbility(const std::string& id) override { return PresentAbility(id, false); }
    Ptr<IAbilityPresenter> GetRegimentAbility(const std::string& regimentId, const std::string& abilityId) override;
    int CalculateSkullRating(double enemyArmyScoreDevidedByOwnArmyScore) override;

    Ptr<IStatPresenter> GetStat(BattleLogic::NewAffectedStats affectedStats, float value) override;
    Ptr<IStatPresenter> GetStat(StatType type, float value, bool isPercentage) override;
    Ptr<IStatsPresenter> GetRegimentStats(const std::string& regimentId) override {
        return PresentStats(regimentId, nullptr, ItemSlot::None);
    }
    Ptr<IStatsPresenter> GetStatsForRegimentWithItem(const std::string& regimentId, const std::string& itemId) override;
    Ptr<IStatsPresenter> GetStatsForRegimentWithForgingItem(const std::string& regimentId,
                                                            const std::string& itemId) override;

    std::vector<Ptr<IItemPresenter>> GetItems() override;
    std::vector<Ptr<IItemPresenter>> GetAllEquippedItems();
    Ptr<IItemPresenter> GetItem(const std::string& id) override;
    Ptr<IItemPresenter> GetItem(const Ptr<StatefulItem>& item) const;
    Ptr<IItemPresenter> GetRewardItem(const std::string& id) override;
    std::vector<Ptr<IItemPresenter>> GetEquippableItemsForRegimentOnSlot(const std::string& id, Slot slot) override;
    std::vector<Ptr<IItemPresenter>> GetItemsForRegimentOnSlot(const std::string& id, Slot slot) override;
    bool IsItemAnImprovement(const IItemPresenter& item) override;
    bool IsItemAnImprovementComparedTo(const IItemPresenter& item, const IItemPresenter& comparedItem) override;
    std::vector<Ptr<IRegimentPresenter>> GetRegimentsAbleToEquip(const StatefulItem& item) override;
    Ptr<IRegimentPresenter> GetRegimentEquippingItem(const IItemPresenter& itemPresenter) override;
    bool CanEquipRarity(const std::string& rarity, int starLevel) override;
    int GetRequiredRegimentLevelForRarity(const std::string& rarity) override;
    std::vector<Ptr<IRarityPresenter>> UsableItemRaritiesForStarLevel(int level) override;

    int GetItemSellAmount(const StatefulItem& item) override;
    ItemFusionInformation GetFusionInformationForItem(const StatefulItem& item) override;
    ItemUpgradeRequirementCheck GetForgeValidity(const StatefulItem& item) override;
    bool HasItemReachedMaxLevel(const StatefulItem& item) override;
    bool IsAnyItemUpgrading() override;
    Ptr<IItemPresenter> GetFusingItem() override;
    Ptr<IForgeStatusPresenter> GetForgeStatusObserver() override;

    Ptr<IPlayerInventoryPresenter> Inventory() const override { return _inventory; }
    void SetInventory(Ptr<IPlayerInventoryPresenter> inventory) override { _inventory = std::move(inventory); }
    Ptr<IUpgradePresenter> GetUpgrade(const std::string& id) override;
    Ptr<IUpgradePresenter> GetRewardUpgrade(const std::string& id, int amount) override;
    Ptr<IUpgradePresenter> GetUpgradeForRegiment(const std::string& upgradeId, const std::string&) override {
        return GetUpgrade(upgradeId);
    }
    bool HasUpgradeOfPlayer(const std::string& upgradeId) override;

    std::vector<Ptr<IUserResourcePresenter>> GetPlayerResources() override;
    CostPresenters GetCosts(const OrderedMap<std::string, int>& cost) override;
    Ptr<ICostPresenter> GetCost(const std::string& type, int amount) override;
    bool CanAfford(const CostPresenters& costs, bool withSubstitution) override;
    CostPresenters MissingResources(const CostPresenters& costs) override;
    bool CanSubstituteResource(const std::string& type) override;
    int GetHCSubstitutionValue(const ICostPresenter& cost) const;
    Ptr<ICostPresenter> GetHCNecessaryForSubstitution(const Ptr<ICostPresenter>& cost) override;
    Ptr<IShopItemPresenter> GetShopItem(const std::string& id) override;
    std::vector<Ptr<IShopItemPresenter>> GetUnlockedShopItemsOfType(const std::string& type) override;
    bool HasUnlockedAnyShopItemOfType(const std::string& type) override {
        return !GetUnlockedShopItemsOfType(type).empty();
    }
    bool HasUnlockedShopItem(const IShopItemPresenter& shopItemPresenter) override;
    int GetVouchersFor(const std::string& shopItemId) override;

    bool HasItemImprovementForAnyRegiment() override;
    bool HasAffordableForgeImprovementForAnyRegiment() override;
    bool HasUpgradeImprovementForAnyRegiment() override;
    bool HasClaimableUpgradeSetBonusForAnyRegiment() override;
    bool CanPromoteAnyRegiment() override;
    bool CanUnlockAnyRegiment() override;

    void RegisterUpgrading(IRegimentUpgradeObserver& observer) override { _upgradingObservers.Add(observer); }
    void UnregisterUpgrading(IRegimentUpgradeObserver& observer) override { _upgradingObservers.Remove(observer); }
    void RegisterUpgradeDestroy(IUpgradeDestroyObserver& observer) override { _upgradeDestroyObservers.Add(observer); }
    void UnregisterUpgradeDestroy(IUpgradeDestroyObserver& observer) override {
        _upgradeDestroyObservers.Remove(observer);
    }
    void RegisterRegimentPurchase(IRegimentPurchaseObserver& observer) override {
        _regimentPurchaseObservers.Add(observer);
    }
    void UnregisterRegimentPurchase(IRegimentPurchaseObserver& observer) override {
        _regimentPurchaseObservers.Remove(observer);
    }
    void RegisterReloadControllersFinished(IReloadObserver& observer) override { _reloadObservers.Add(observer); }
    void UnregisterReloadControllersFinished(IReloadObserver& observer) override { _reloadObservers.Remove(observer); }
    void RegisterConsumablePopupClosedObserver(IConsumablePopupClosedObserver& observer) override {
        _consumablePopupClosedObservers.Add(observer);
    }
    void UnregisterConsumablePopupClosedObserver(IConsumablePopupClosedObserver& observer) override {
        _consumablePopupClosedObservers.Remove(observer);
    }
    void RegisterSupplyChange(ISupplyChangeObserver& observer) override;
    void UnregisterSupplyChange(ISupplyChangeObserver& observer) override;
    void RegisterResourceChange(IUserResourcePresenter& userResource) override;
    void UnregisterResourceChange(IUserResourcePresenter& userResource) override;
    void RegisterWaiting(IWaitingTimeObserver& observer) override { _ticker.Register(observer); }
    void RegisterWaitingTime(const Ptr<IWaitingTimePresenter>& waitingPresenter,
                             IWaitingTimeObserver& observer) override {
        _ticker.Register(observer, waitingPresenter);
    }
    void UnregisterWaiting(IWaitingTimeObserver& observer) override { _ticker.Unregister(observer); }
    void UnregisterAll() override;

    void TriggerResourceGranted(const std::string& resource, std::optional<Vec3> origin) override;
    void TriggerReloadControllersFinished() override { _reloadObservers.Notify(&IReloadObserver::OnReload); }
    void OnUpgradeStart(const std::string& regimentId, const Ptr<StatefulRegimentUpgradeSetItem>& upgrade);
    void OnUpgradeFinished(const std::string& regimentId, const Ptr<StatefulRegimentUpgradeSetItem>& upgrade);
    void OnUpgradeApplied(const std::string& regimentId);
    void OnConsumablePopupClosed(const Ptr<IRegimentPresenter>& regiment, bool didRegimentLevelUp);

private:
    /// Leaves out regiments whose template is unknown.
    std::vector<Ptr<IRegimentPresenter>> PresentRegiments(const std::vector<Ptr<StatefulRegiment>>& regiments) const;
    std::vector<Ptr<IItemPresenter>> PresentItems(const std::vector<Ptr<StatefulItem>>& items) const;
    Ptr<IAbilityPresenter> PresentAbility(const std::string& id, bool locked) const;
    /// Presents the statistics with `candidate`, unless it is null, in place of the item in its slot, and with the item
    /// of `forgedSlot` one level higher.
    Ptr<IStatsPresenter> PresentStats(const std::string& regimentId, const Ptr<StatefulItem>& candidate,
                                      ItemSlot forgedSlot) const;

    void OnRegimentPurchase(const std::string& regimentId) {
        _regimentPurchaseObservers.Notify(&IRegimentPurchaseObserver::OnRegimentPurchase, regimentId);
    }
    void HandleOnUpgradeApplied(const std::string& regimentId, const std::string& upgradeId, const std::string& setId,
                                int setIndex);
    void HandleOnSetClaimed(const std::string& regimentId, const std::string&) { OnUpgradeApplied(regimentId); }
    void OnDestroyUpgradeConfirmed() { _upgradeDestroyObservers.Notify(&IUpgradeDestroyObserver::OnDestroyUpgrade); }

    AbilitiesController& _abilities;
    ItemsController& _items;
    ItemFusionController& _fusions;
    ResourceController& _resourceController;
    RegimentUpgradesController& _upgrades;
    ISupplyController& _supplyController;
    GameModel& _gameModel;
    IRegimentsModel& _regimentsModel;
    GameConfig& _gameConfig;
    ShopController& _shopController;
    IEquipmentService& _equipment;
    const MasterAssetSettings& _settings;
    MetaService<IRegimentsRecoveryService> _recovery;
    const engine::Factory<ItemPresenter, Ptr<StatefulItem>>& _itemPresenterFactory;

    Ptr<IPlayerInventoryPresenter> _inventory;
    Ptr<IForgeStatusPresenter> _forgeStatusObserver;
    WaitingTimeTicker _ticker;
    Observers<IRegimentUpgradeObserver> _upgradingObservers;
    Observers<IRegimentPurchaseObserver> _regimentPurchaseObservers;
    Observers<IUpgradeDestroyObserver> _upgradeDestroyObservers;
    Observers<IReloadObserver> _reloadObservers;
    Observers<IConsumablePopupClosedObserver> _consumablePopupClosedObservers;
};

}  // namespace Diza
