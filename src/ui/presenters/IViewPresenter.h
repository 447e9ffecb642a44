#pragma once
#include "meta/presenters/IRewardPresenters.h"
#include "meta/presenters/observers.h"
#include "meta/presenters/traits.h"
#include "model/items/ConsumableType.h"
#include "model/items/Slot.h"

namespace Diza {

class FactionMerchantController;
class GameConfig;
class IAbilityPresenter;
class IBossPresenter;
class IConsumablePresenter;
class IDailyLoginRewardsPresenterSource;
class IExpeditionActions;
class IExpeditionDataPresenter;
class IForgeStatusPresenter;
class IMerchantPresenter;
class INavigationPresenter;
class IPVSEPresenter;
class IPlayerInventoryPresenter;
class IPresenterSource;
class IRegimentCollection;
class ISelectedRegimentPresenter;
class ISubscriptionPresenter;
class IUpgradePresenter;
class IUserResourcePresenter;
class IWaitingTimePresenter;
class IWorldMap3DActions;
class LeaderboardsController;
class MerchantsController;
class NameValidationPresenter;
class TrackingCallPresenter;
class WorldmapUiStatePresenter;

/// The interface through which screens read the game. Each call returns new presenters unless its comment says
/// otherwise; a lookup that finds nothing returns null.
class IViewPresenter : public IRewardPresenters {
public:
    // Regiments

    virtual Ptr<IRegimentPresenter> GetRegiment(const std::string& id) = 0;
    /// Both lists are in the order of RegimentComperator.
    virtual std::vector<Ptr<IRegimentPresenter>> GetUnlockedPlayerRegiments() = 0;
    virtual std::vector<Ptr<IRegimentPresenter>> GetAllRegiments() = 0;
    virtual Ptr<IRegimentCollection> GetRegimentCollection() = 0;
    virtual Ptr<IRegimentCollection> GetRecoverAll() = 0;
    virtual Ptr<ISelectedRegimentPresenter> SelectedRegiment() const = 0;
    /// Null clears the selection.
    virtual void SetSelectedRegiment(const Ptr<IRegimentPresenter>& regiment) = 0;
    virtual Ptr<IAbilityPresenter> GetAbility(const std::string& id) = 0;

    // Training cards, items and consumables

    virtual IPlayerInventoryPresenter& Inventory() = 0;
    virtual std::vector<Ptr<IUpgradePresenter>> GetGroupedUpgrades() = 0;
    virtual Ptr<IUpgradePresenter> GetUpgrade(const std::string& id) = 0;
    virtual std::vector<Ptr<IItemPresenter>> GetItems() = 0;
    virtual Ptr<IItemPresenter> GetItem(const std::string& id) = 0;
    virtual Ptr<IItemPresenter> GetItemUpgrading() = 0;
    virtual std::vector<Ptr<IItemPresenter>>
    GetEquippableItemsForRegimentOnSlot(const Ptr<IRegimentPresenter>& regiment, Slot slot) = 0;
    virtual std::vector<Ptr<IItemPresenter>> GetItemsForRegimentOnSlot(const Ptr<IRegimentPresenter>& regiment,
                                                                       Slot slot) = 0;
    virtual Ptr<IForgeStatusPresenter> GetForgeStatusObserver() = 0;
    virtual Ptr<IConsumablePresenter> GetConsumable(const std::string& consumableId, ConsumableType type) = 0;
    virtual std::vector<Ptr<IConsumablePresenter>> GetConsumables(ConsumableType type) = 0;

    // Resources and goods

    virtual Ptr<IUserResourcePresenter> GetPlayerResource(const std::string& type) = 0;
    virtual std::vector<Ptr<IUserResourcePresenter>> GetPlayerResources() = 0;
    /// Both forms of CanAfford write the missing amounts into the costs.
    virtual bool CanAfford(const Ptr<ICostPresenter>& cost, bool withSubstitution) = 0;
    virtual bool CanAfford(const CostPresenters& costs, bool withSubstitution) = 0;
    /// The price in diamonds of what is missing. Call CanAfford with the same cost object first.
    virtual Ptr<ICostPresenter> GetHCNecessaryForSubstitution(const Ptr<ICostPresenter>& cost) = 0;
    virtual void TriggerResourceGranted(const std::string& resource, std::optional<Vec3> origin) = 0;
    virtual Ptr<IShopItemPresenter> GetShopItem(const std::string& id) = 0;
    virtual std::vector<Ptr<IShopItemPresenter>> GetUnlockedShopItemsOfType(const std::string& type) = 0;
    virtual bool HasUnlockedAnyShopItemOfType(const std::string& type) = 0;
    virtual Ptr<IMerchantPresenter> GetMerchantPresenter(MerchantsController& merchant) = 0;
    virtual Ptr<IMerchantPresenter> GetFactionMerchantPresenter(FactionMerchantController& controller) = 0;
    /// Always returns the same presenter; null until the player's state is loaded.
    virtual Ptr<ISubscriptionPresenter> GetSubscription() = 0;

    // Hints for badges

    virtual bool HasItemImprovementForAnyRegiment() = 0;
    virtual bool HasAffordableForgeImprovementForAnyRegiment() = 0;
    virtual bool HasUpgradeForAnyRegiment() = 0;
    virtual bool HasClaimableUpgradeSetBonusForAnyRegiment() = 0;
    virtual bool CanPromoteAnyRegiment() = 0;
    virtual bool CanUnlockAnyRegiment() = 0;

    // The navigation bar

    virtual Ptr<INavigationPresenter> GetBarracksButtonPresenter() = 0;
    virtual Ptr<INavigationPresenter> GetDrillSgtButtonPresenter() = 0;
    virtual Ptr<INavigationPresenter> GetForgeButtonPresenter() = 0;
    virtual Ptr<INavigationPresenter> GetWorldMapButtonPresenter() = 0;
    virtual Ptr<WorldmapUiStatePresenter> GetNavigationBarPresenter() = 0;

    // The world map

    virtual Ptr<IBossPresenter> GetBossForShire(const std::string& shireId) = 0;
    /// The rating is at least 1.
    virtual int CalculateSkullRating(double enemyArmyScoreDevidedByOwnArmyScore) = 0;
    virtual IWorldMap3DActions& WorldMap3DActions() = 0;
    /// PVSEPresenter and GetExpeditions always return the same presenter.
    virtual Ptr<IPVSEPresenter> PVSEPresenter() = 0;
    virtual Ptr<IExpeditionDataPresenter> GetExpeditions() = 0;
    virtual IExpeditionActions& ExpeditionActions() = 0;
    virtual IDailyLoginRewardsPresenterSource& DailyLoginRewardsPresenterSource() = 0;
    virtual void CollectDailyLoginReward() = 0;
    virtual LeaderboardsController& LeaderboardsCtrl() = 0;

    // Observers

    virtual void ListenUpgradeState(IRegimentUpgradeObserver& observer) = 0;
    virtual void UnlistenUpgradeState(IRegimentUpgradeObserver& observer) = 0;
    /// The observer is notified once a second. The presenter is kept alive while it is registered.
    virtual void RegisterWaitingTime(const Ptr<IWaitingTimePresenter>& waitingPresenter,
                                     IWaitingTimeObserver& waitingObserver) = 0;
    virtual void UnregisterWaiting(IWaitingTimeObserver& observer) = 0;
    /// Removes all observers. Called whenever the screens are reset.
    virtual void UnregisterAll() = 0;

    virtual TrackingCallPresenter& Tracking() = 0;
    virtual NameValidationPresenter& NameValidation() = 0;
    virtual ::Diza::GameConfig& GameConfig() = 0;
    virtual IPresenterSource& PresenterSource() = 0;
};

}  // namespace Diza
