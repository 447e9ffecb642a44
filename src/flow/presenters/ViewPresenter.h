#pragma once
#include "engine/container/Container.h"
#include "engine/container/lifecycle.h"
#include "ui/presenters/IViewPresenter.h"

namespace Diza {

class DailyLoginRewardsController;
class IUIExecutor;
class PlayerInventoryPresenter;
class SubscriptionPresenter;

/// Lives for the whole run. Because many controllers depend on it, it looks them up in its container only when it needs
/// them.
class ViewPresenter final : public base::Object, public IViewPresenter, public engine::IDisposable {
public:
    explicit ViewPresenter(engine::Container& container) : _container(container) {}

    /// Called once, before any screen is shown.
    void Init();
    /// Called whenever a new meta game has been built.
    void InjectStateMachine(IUIExecutor& uiStateMachine);
    void TriggerReloadControllersFinished();
    void Dispose() override;

    Ptr<IRegimentPresenter> GetRegiment(const std::string& id) override;
    std::vector<Ptr<IRegimentPresenter>> GetUnlockedPlayerRegiments() override;
    std::vector<Ptr<IRegimentPresenter>> GetAllRegiments() override;
    Ptr<IRegimentCollection> GetRegimentCollection() override;
    Ptr<IRegimentCollection> GetRecoverAll() override;
    Ptr<ISelectedRegimentPresenter> SelectedRegiment() const override;
    void SetSelectedRegiment(const Ptr<IRegimentPresenter>& regiment) override;
    Ptr<IAbilityPresenter> GetAbility(const std::string& id) override;
    IPlayerInventoryPresenter& Inventory() override;
    std::vector<Ptr<IUpgradePresenter>> GetGroupedUpgrades() override;
    Ptr<IUpgradePresenter> GetUpgrade(const std::string& id) override;
    Ptr<IUpgradePresenter> GetRewardUpgrade(const std::string& id, int amount) override;
    std::vector<Ptr<IItemPresenter>> GetItems() override;
    Ptr<IItemPresenter> GetItem(const std::string& id) override;
    Ptr<IItemPresenter> GetRewardItem(const std::string& id) override;
    Ptr<IItemPresenter> GetItemUpgrading() override;
    std::vector<Ptr<IItemPresenter>> GetEquippableItemsForRegimentOnSlot(const Ptr<IRegimentPresenter>& regiment,
                                                                         Slot slot) override;
    std::vector<Ptr<IItemPresenter>> GetItemsForRegimentOnSlot(const Ptr<IRegimentPresenter>& regiment,
                                                               Slot slot) override;
    Ptr<IForgeStatusPresenter> GetForgeStatusObserver() override;
    Ptr<IConsumablePresenter> GetConsumable(const std::string& consumableId, ConsumableType type) override;
    Ptr<IConsumablePresenter> CreateConsumable(const std::string& consumableId, int amount,
                                               ConsumableType type) override;
    std::vector<Ptr<IConsumablePresenter>> GetConsumables(ConsumableType type) override;
    Ptr<IUserResourcePresenter> GetPlayerResource(const std::string& type) override;
    std::vector<Ptr<IUserResourcePresenter>> GetPlayerResources() override;
    bool CanAfford(const Ptr<ICostPresenter>& cost, bool withSubstitution) override;
    bool CanAfford(const CostPresenters& costs, bool withSubstitution) override;
    Ptr<ICostPresenter> GetHCNecessaryForSubstitution(const Ptr<ICostPresenter>& cost) override;
    void TriggerResourceGranted(const std::string& resource, std::optional<Vec3> origin) override;
    Ptr<IShopItemPresenter> GetShopItem(const std::string& id) override;
    std::vector<Ptr<IShopItemPresenter>> GetUnlockedShopItemsOfType(const std::string& type) override;
    bool HasUnlockedAnyShopItemOfType(const std::string& type) override;
    Ptr<IMerchantPresenter> GetMerchantPresenter(MerchantsController& merchant) override;
    Ptr<IMerchantPresenter> GetFactionMerchantPresenter(FactionMerchantController& controller) override;
    Ptr<ISubscriptionPresenter> GetSubscription() override;
    bool HasItemImprovementForAnyRegiment() override;
    bool HasAffordableForgeImprovementForAnyRegiment() override;
    bool HasUpgradeForAnyRegiment() override;
    bool HasClaimableUpgradeSetBonusForAnyRegiment() override;
    bool CanPromoteAnyRegiment() override;
    bool CanUnlockAnyRegiment() override;
    Ptr<INavigationPresenter> GetBarracksButtonPresenter() override;
    Ptr<INavigationPresenter> GetDrillSgtButtonPresenter() override;
    Ptr<INavigationPresenter> GetForgeButtonPresenter() override;
    Ptr<INavigationPresenter> GetWorldMapButtonPresenter() override;
    Ptr<WorldmapUiStatePresenter> GetNavigationBarPresenter() override;
    Ptr<IBossPresenter> GetBossForShire(const std::string& shireId) override;
    int CalculateSkullRating(double enemyArmyScoreDevidedByOwnArmyScore) override;
    IWorldMap3DActions& WorldMap3DActions() override;
    Ptr<IPVSEPresenter> PVSEPresenter() override;
    Ptr<IExpeditionDataPresenter> GetExpeditions() override;
    IExpeditionActions& ExpeditionActions() override;
    IDailyLoginRewardsPresenterSource& DailyLoginRewardsPresenterSource() override;
    void CollectDailyLoginReward() override;
    LeaderboardsController& LeaderboardsCtrl() override;
    void ListenUpgradeState(IRegimentUpgradeObserver& observer) override;
    void UnlistenUpgradeState(IRegimentUpgradeObserver& observer) override;
    void RegisterWaitingTime(const Ptr<IWaitingTimePresenter>& waitingPresenter,
                             IWaitingTimeObserver& waitingObserver) override;
    void UnregisterWaiting(IWaitingTimeObserver& observer) override;
    void UnregisterAll() override;
    TrackingCallPresenter& Tracking() override;
    NameValidationPresenter& NameValidation() override;
    ::Diza::GameConfig& GameConfig() override;
    IPresenterSource& PresenterSource() override;

private:
    Ptr<ICostPresenter> RegenerationCostOf(const MerchantsController& merchant);
    template <class T>
    T& Get() const {
        return _container.Resolve<T>();
    }

    engine::Container& _container;
    Ptr<IPresenterSource> _source;
    Ptr<TrackingCallPresenter> _tracking;
    Ptr<DailyLoginRewardsController> _dailyLoginRewardsController;
    Ptr<IWorldMap3DActions> _worldMap3DActions;
    Ptr<NameValidationPresenter> _nameValidation;
    Ptr<PlayerInventoryPresenter> _inventory;
    Ptr<SubscriptionPresenter> _subscription;
    Ptr<IPVSEPresenter> _pvsePresenter;
    Ptr<ISelectedRegimentPresenter> _selectedRegiment;
    Ref<IUIExecutor> _uiStateMachine;
};

}  // namespace Diza
