#pragma once
#include "base/OrderedMap.h"
#include "foundation/enumerations.h"
#include "meta/presenters/IUserResourcePresenter.h"
#include "model/items/Slot.h"

namespace BattleLogic {
enum class NewAffectedStats;
}

namespace Diza {

class IAbilityPresenter;
class IForgeStatusPresenter;
class IPlayerInventoryPresenter;
class IRarityPresenter;
class IRecoveringWaitingTimePresenter;
class IRegimentCollection;
class IStatPresenter;
class IStatsPresenter;
class IUpgradePresenter;
class IWaitingTimePresenter;
class StatefulItem;
struct ItemFusionInformation;
struct ItemUpgradeRequirementCheck;

/// Gives presenters access to the model and the controllers, and lets them register for changes. Screens use
/// IViewPresenter.
class IPresenterSource : public IResourcesObserver {
public:
    // Regiments

    virtual std::vector<Ptr<IRegimentPresenter>> GetAllRegiments() = 0;
    virtual std::vector<Ptr<IRegimentPresenter>> GetPlayerOwnedRegiments(bool sort) = 0;
    virtual Ptr<IRegimentCollection> GetRegimentCollection() = 0;
    virtual Ptr<IRecoveringWaitingTimePresenter> GetRecoveryTimeForRegiment(const IRegimentPresenter& regiment) = 0;
    virtual Ptr<IRecoveringWaitingTimePresenter> GetRecoveryAll() = 0;
    virtual Ptr<IAbilityPresenter> GetAbility(const std::string& id) = 0;
    virtual Ptr<IAbilityPresenter> GetRegimentAbility(const std::string& regimentId, const std::string& abilityId) = 0;
    virtual int CalculateSkullRating(double enemyArmyScoreDevidedByOwnArmyScore) = 0;

    // Statistics

    virtual Ptr<IStatPresenter> GetStat(BattleLogic::NewAffectedStats affectedStats, float value) = 0;
    virtual Ptr<IStatPresenter> GetStat(StatType type, float value, bool isPercentage) = 0;
    virtual Ptr<IStatsPresenter> GetRegimentStats(const std::string& regimentId) = 0;
    /// The statistics with this item in place of the equipped one in its slot.
    virtual Ptr<IStatsPresenter> GetStatsForRegimentWithItem(const std::string& regimentId,
                                                             const std::string& itemId) = 0;
    /// The statistics with the equipped item in this item's slot one level higher.
    virtual Ptr<IStatsPresenter> GetStatsForRegimentWithForgingItem(const std::string& regimentId,
                                                                    const std::string& itemId) = 0;

    // Items

    virtual std::vector<Ptr<IItemPresenter>> GetItems() = 0;
    virtual Ptr<IItemPresenter> GetItem(const std::string& id) = 0;
    virtual Ptr<IItemPresenter> GetRewardItem(const std::string& id) = 0;
    virtual std::vector<Ptr<IItemPresenter>> GetEquippableItemsForRegimentOnSlot(const std::string& id, Slot slot) = 0;
    virtual std::vector<Ptr<IItemPresenter>> GetItemsForRegimentOnSlot(const std::string& id, Slot slot) = 0;
    virtual bool IsItemAnImprovement(const IItemPresenter& item) = 0;
    virtual bool IsItemAnImprovementComparedTo(const IItemPresenter& item, const IItemPresenter& comparedItem) = 0;
    virtual std::vector<Ptr<IRegimentPresenter>> GetRegimentsAbleToEquip(const StatefulItem& item) = 0;
    virtual Ptr<IRegimentPresenter> GetRegimentEquippingItem(const IItemPresenter& itemPresenter) = 0;
    virtual bool CanEquipRarity(const std::string& rarity, int starLevel) = 0;
    virtual int GetRequiredRegimentLevelForRarity(const std::string& rarity) = 0;
    virtual std::vector<Ptr<IRarityPresenter>> UsableItemRaritiesForStarLevel(int level) = 0;

    // The forge

    virtual int GetItemSellAmount(const StatefulItem& item) = 0;
    virtual ItemFusionInformation GetFusionInformationForItem(const StatefulItem& item) = 0;
    virtual ItemUpgradeRequirementCheck GetForgeValidity(const StatefulItem& item) = 0;
    virtual bool HasItemReachedMaxLevel(const StatefulItem& item) = 0;
    virtual bool IsAnyItemUpgrading() = 0;
    virtual Ptr<IItemPresenter> GetFusingItem() = 0;
    virtual Ptr<IForgeStatusPresenter> GetForgeStatusObserver() = 0;

    // Training cards

    virtual Ptr<IPlayerInventoryPresenter> Inventory() const = 0;
    virtual void SetInventory(Ptr<IPlayerInventoryPresenter> inventory) = 0;
    virtual Ptr<IUpgradePresenter> GetUpgrade(const std::string& id) = 0;
    virtual Ptr<IUpgradePresenter> GetRewardUpgrade(const std::string& id, int amount) = 0;
    virtual Ptr<IUpgradePresenter> GetUpgradeForRegiment(const std::string& upgradeId,
                                                         const std::string& regimentId) = 0;
    virtual bool HasUpgradeOfPlayer(const std::string& upgradeId) = 0;

    // Resources and goods

    virtual std::vector<Ptr<IUserResourcePresenter>> GetPlayerResources() = 0;
    virtual CostPresenters GetCosts(const OrderedMap<std::string, int>& cost) = 0;
    virtual Ptr<ICostPresenter> GetCost(const std::string& type, int amount) = 0;
    virtual bool CanAfford(const CostPresenters& costs, bool withSubstitution) = 0;
    /// Returns what the player lacks of each cost, without the costs that the player can pay in full.
    virtual CostPresenters MissingResources(const CostPresenters& costs) = 0;
    virtual bool CanSubstituteResource(const std::string& type) = 0;
    virtual Ptr<ICostPresenter> GetHCNecessaryForSubstitution(const Ptr<ICostPresenter>& cost) = 0;
    virtual Ptr<IShopItemPresenter> GetShopItem(const std::string& id) = 0;
    virtual std::vector<Ptr<IShopItemPresenter>> GetUnlockedShopItemsOfType(const std::string& type) = 0;
    virtual bool HasUnlockedAnyShopItemOfType(const std::string& type) = 0;
    virtual bool HasUnlockedShopItem(const IShopItemPresenter& shopItemPresenter) = 0;
    virtual int GetVouchersFor(const std::string& shopItemId) = 0;

    // Hints for badges

    virtual bool HasItemImprovementForAnyRegiment() = 0;
    virtual bool HasAffordableForgeImprovementForAnyRegiment() = 0;
    virtual bool HasUpgradeImprovementForAnyRegiment() = 0;
    virtual bool HasClaimableUpgradeSetBonusForAnyRegiment() = 0;
    virtual bool CanPromoteAnyRegiment() = 0;
    virtual bool CanUnlockAnyRegiment() = 0;

    // Observers. Registering twice, or unregistering an observer that isn't registered, has no effect.

    virtual void RegisterUpgrading(IRegimentUpgradeObserver& observer) = 0;
    virtual void UnregisterUpgrading(IRegimentUpgradeObserver& observer) = 0;
    virtual void RegisterUpgradeDestroy(IUpgradeDestroyObserver& observer) = 0;
    virtual void UnregisterUpgradeDestroy(IUpgradeDestroyObserver& observer) = 0;
    virtual void RegisterRegimentPurchase(IRegimentPurchaseObserver& observer) = 0;
    virtual void UnregisterRegimentPurchase(IRegimentPurchaseObserver& observer) = 0;
    virtual void RegisterSupplyChange(ISupplyChangeObserver& observer) = 0;
    virtual void UnregisterSupplyChange(ISupplyChangeObserver& observer) = 0;
    virtual void RegisterReloadControllersFinished(IReloadObserver& observer) = 0;
    virtual void UnregisterReloadControllersFinished(IReloadObserver& observer) = 0;
    virtual void RegisterConsumablePopupClosedObserver(IConsumablePopupClosedObserver& observer) = 0;
    virtual void UnregisterConsumablePopupClosedObserver(IConsumablePopupClosedObserver& observer) = 0;
    virtual void RegisterWaiting(IWaitingTimeObserver& observer) = 0;
    virtual void RegisterWaitingTime(const Ptr<IWaitingTimePresenter>& waitingPresenter,
                                     IWaitingTimeObserver& observer) = 0;
    virtual void UnregisterWaiting(IWaitingTimeObserver& observer) = 0;
    virtual void UnregisterAll() = 0;

    virtual void TriggerResourceGranted(const std::string& resource, std::optional<Vec3> origin) = 0;
    virtual void TriggerReloadControllersFinished() = 0;
};

}  // namespace Diza
