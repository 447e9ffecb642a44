#include "flow/presenters/ViewPresenter.h"
#include "features/army/potions/ConsumablesController.h"
#include "features/briefing/brigandisland/PVSEController.h"
#include "features/briefing/brigandisland/PVSEPresenter.h"
#include "features/briefing/expeditions/ExpeditionsController.h"
#include "features/forge/merchants/MerchantPresenter.h"
#include "features/forge/merchants/MerchantsController.h"
#include "features/rewards/dailylogin/DailyLoginRewardsController.h"
#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "features/worldmap/bosses/BossesController.h"
#include "features/worldmap/view/WorldMap3DActions.h"
#include "flow/presenters/PresenterSource.h"
#include "flow/presenters/SubscriptionPresenter.h"
#include "frame/features/IFeatureController.h"
#include "frame/tracking/TrackingCallPresenter.h"
#include "meta/economy/ResourceController.h"
#include "meta/metaGameSignals.h"
#include "model/GameModel.h"
#include "model/config/ParsedCost.h"
#include "model/state/ParsedUserState.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/NameValidationPresenter.h"
#include "ui/presenters/navigation/NavigationPresenter.h"
#include "ui/presenters/navigation/WorldmapUiStatePresenter.h"
#include "ui/presenters/regiments/SelectedRegimentPresenter.h"
#include "ui/presenters/upgrades/PlayerInventoryPresenter.h"

namespace Diza {

void ViewPresenter::Init() {
    _tracking = Make<TrackingCallPresenter>(*this, Get<ITrackingController>());
    _dailyLoginRewardsController = _container.Create<DailyLoginRewardsController>(*_tracking);
    const auto source = _container.Create<::Diza::PresenterSource>();
    _source = source;
    _worldMap3DActions = _container.Create<::Diza::WorldMap3DActions>();
    _nameValidation = Make<NameValidationPresenter>(GameConfig());
    _inventory = Make<PlayerInventoryPresenter>(*source, Get<GameModel>(), Get<IResourceController>());
    source->SetInventory(_inventory);
    // The first to hear of it: the screens read their presenters then.
    _container.Signals().Subscribe<ControllersReloadedSignal>(this, &ViewPresenter::TriggerReloadControllersFinished);
    Get<IPopupFactory>().SetOnConsumablePopupClosed(
        Guard(source.Get(), std::bind_front(&::Diza::PresenterSource::OnConsumablePopupClosed, source.Get())));
}

void ViewPresenter::InjectStateMachine(IUIExecutor& uiStateMachine) {
    _uiStateMachine = uiStateMachine;
    if (_subscription) _subscription->FollowController();
}

void ViewPresenter::TriggerReloadControllersFinished() { _source->TriggerReloadControllersFinished(); }

void ViewPresenter::Dispose() {
    if (_inventory) _inventory->Dispose();
}

// Regiments

Ptr<IRegimentPresenter> ViewPresenter::GetRegiment(const std::string& id) {
    return Get<IRegimentsModel>().GetRegimentPresenter(id);
}

RegimentPresenters ViewPresenter::GetUnlockedPlayerRegiments() { return _source->GetPlayerOwnedRegiments(true); }

RegimentPresenters ViewPresenter::GetAllRegiments() { return _source->GetAllRegiments(); }

Ptr<IRegimentCollection> ViewPresenter::GetRegimentCollection() { return _source->GetRegimentCollection(); }

Ptr<IRegimentCollection> ViewPresenter::GetRecoverAll() { return GetRegimentCollection(); }

Ptr<ISelectedRegimentPresenter> ViewPresenter::SelectedRegiment() const { return _selectedRegiment; }

void ViewPresenter::SetSelectedRegiment(const Ptr<IRegimentPresenter>& regiment) {
    _selectedRegiment = regiment ? Make<SelectedRegimentPresenter>(regiment->Id(), Get<IRegimentsModel>()) : nullptr;
}

Ptr<IAbilityPresenter> ViewPresenter::GetAbility(const std::string& id) { return _source->GetAbility(id); }

// Training cards, items and consumables

IPlayerInventoryPresenter& ViewPresenter::Inventory() { return *_inventory; }

UpgradePresenters ViewPresenter::GetGroupedUpgrades() { return _inventory->Upgrades(); }

Ptr<IUpgradePresenter> ViewPresenter::GetUpgrade(const std::string& id) { return _inventory->GetUpgrade(id); }

Ptr<IUpgradePresenter> ViewPresenter::GetRewardUpgrade(const std::string& id, int amount) {
    return _source->GetRewardUpgrade(id, amount);
}

std::vector<Ptr<IItemPresenter>> ViewPresenter::GetItems() { return _source->GetItems(); }

Ptr<IItemPresenter> ViewPresenter::GetItem(const std::string& id) { return _source->GetItem(id); }

Ptr<IItemPresenter> ViewPresenter::GetRewardItem(const std::string& id) { return _source->GetRewardItem(id); }

Ptr<IItemPresenter> ViewPresenter::GetItemUpgrading() { return _source->GetFusingItem(); }

std::vector<Ptr<IItemPresenter>>
ViewPresenter::GetEquippableItemsForRegimentOnSlot(const Ptr<IRegimentPresenter>& regiment, Slot slot) {
    return _source->GetEquippableItemsForRegimentOnSlot(regiment->Id(), slot);
}

std::vector<Ptr<IItemPresenter>> ViewPresenter::GetItemsForRegimentOnSlot(const Ptr<IRegimentPresenter>& regiment,
                                                                          Slot slot) {
    return _source->GetItemsForRegimentOnSlot(regiment->Id(), slot);
}

Ptr<IForgeStatusPresenter> ViewPresenter::GetForgeStatusObserver() { return _source->GetForgeStatusObserver(); }

Ptr<IConsumablePresenter> ViewPresenter::GetConsumable(const std::string& consumableId, ConsumableType type) {
    return Get<ConsumablesController>().GetConsumable(consumableId, type);
}

Ptr<IConsumablePresenter> ViewPresenter::CreateConsumable(const std::string& consumableId, int amount,
                                                          ConsumableType type) {
    return Get<ConsumablesController>().GetConsumable(consumableId, type, amount);
}

std::vector<Ptr<IConsumablePresenter>> ViewPresenter::GetConsumables(ConsumableType type) {
    return Get<ConsumablesController>().GetConsumables(type);
}

// Resources and goods

Ptr<IUserResourcePresenter> ViewPresenter::GetPlayerResource(const std::string& type) {
    return Get<ResourceController>().GetPlayerResource(type, *_source);
}

std::vector<Ptr<IUserResourcePresenter>> ViewPresenter::GetPlayerResources() { return _source->GetPlayerResources(); }

bool ViewPresenter::CanAfford(const Ptr<ICostPresenter>& cost, bool withSubstitution) {
    return Get<ResourceController>().CanAfford(*cost, withSubstitution);
}

bool ViewPresenter::CanAfford(const CostPresenters& costs, bool withSubstitution) {
    return _source->CanAfford(costs, withSubstitution);
}

Ptr<ICostPresenter> ViewPresenter::GetHCNecessaryForSubstitution(const Ptr<ICostPresenter>& cost) {
    return _source->GetHCNecessaryForSubstitution(cost);
}

void ViewPresenter::TriggerResourceGranted(const std::string& resource, std::optional<Vec3> origin) {
    _source->TriggerResourceGranted(resource, origin);
}

Ptr<IShopItemPresenter> ViewPresenter::GetShopItem(const std::string& id) { return _source->GetShopItem(id); }

std::vector<Ptr<IShopItemPresenter>> ViewPresenter::GetUnlockedShopItemsOfType(const std::string& type) {
    return _source->GetUnlockedShopItemsOfType(type);
}

bool ViewPresenter::HasUnlockedAnyShopItemOfType(const std::string& type) {
    return _source->HasUnlockedAnyShopItemOfType(type);
}

Ptr<ICostPresenter> ViewPresenter::RegenerationCostOf(const MerchantsController& merchant) {
    const auto cost = merchant.GetRegenerationCost();
    return cost ? _source->GetCost(cost->resource, cost->amount) : nullptr;
}

Ptr<IMerchantPresenter> ViewPresenter::GetMerchantPresenter(MerchantsController& merchant) {
    return Make<MerchantPresenter>(*_source, *this, merchant.GetMerchant(), RegenerationCostOf(merchant));
}

Ptr<IMerchantPresenter> ViewPresenter::GetFactionMerchantPresenter(FactionMerchantController& controller) {
    return Make<FactionMerchantPresenter>(*_source, *this, controller.GetMerchant(), RegenerationCostOf(controller),
                                          Get<GameModel>().User().State()->factions);
}

Ptr<ISubscriptionPresenter> ViewPresenter::GetSubscription() {
    if (!_subscription && Get<GameModel>().User().State())
        _subscription = _container.Create<SubscriptionPresenter>(DiamondSubscriptionId);
    return _subscription;
}

// Hints for badges

bool ViewPresenter::HasItemImprovementForAnyRegiment() { return _source->HasItemImprovementForAnyRegiment(); }

bool ViewPresenter::HasAffordableForgeImprovementForAnyRegiment() {
    return _source->HasAffordableForgeImprovementForAnyRegiment();
}

bool ViewPresenter::HasUpgradeForAnyRegiment() { return _source->HasUpgradeImprovementForAnyRegiment(); }

bool ViewPresenter::HasClaimableUpgradeSetBonusForAnyRegiment() {
    return _source->HasClaimableUpgradeSetBonusForAnyRegiment();
}

bool ViewPresenter::CanPromoteAnyRegiment() { return _source->CanPromoteAnyRegiment(); }

bool ViewPresenter::CanUnlockAnyRegiment() { return _source->CanUnlockAnyRegiment(); }

// The navigation bar

Ptr<INavigationPresenter> ViewPresenter::GetBarracksButtonPresenter() {
    return Make<BarracksNavigationPresenter>(*_source, _container.Signals());
}

Ptr<INavigationPresenter> ViewPresenter::GetDrillSgtButtonPresenter() {
    return Make<DrillSgtNavigationPresenter>(*_source);
}

Ptr<INavigationPresenter> ViewPresenter::GetForgeButtonPresenter() {
    return Make<ForgeNavigationPresenter>(*_source, _container.Signals());
}

Ptr<INavigationPresenter> ViewPresenter::GetWorldMapButtonPresenter() { return Make<MapNavigationPresenter>(); }

Ptr<WorldmapUiStatePresenter> ViewPresenter::GetNavigationBarPresenter() {
    return Make<WorldmapUiStatePresenter>(*_uiStateMachine);
}

// The world map

Ptr<IBossPresenter> ViewPresenter::GetBossForShire(const std::string& shireId) {
    return Get<BossesController>().GetBossForShire(shireId);
}

int ViewPresenter::CalculateSkullRating(double enemyArmyScoreDevidedByOwnArmyScore) {
    return _source->CalculateSkullRating(enemyArmyScoreDevidedByOwnArmyScore);
}

IWorldMap3DActions& ViewPresenter::WorldMap3DActions() { return *_worldMap3DActions; }

Ptr<IPVSEPresenter> ViewPresenter::PVSEPresenter() {
    if (!_pvsePresenter)
        _pvsePresenter =
            Make<::Diza::PVSEPresenter>(Get<IFeatureController>(), Get<PVSEController>(), Get<GameModel>());
    return _pvsePresenter;
}

Ptr<IExpeditionDataPresenter> ViewPresenter::GetExpeditions() {
    return Get<ExpeditionsController>().ExpeditionPresenter();
}

IExpeditionActions& ViewPresenter::ExpeditionActions() { return Get<ExpeditionsController>(); }

IDailyLoginRewardsPresenterSource& ViewPresenter::DailyLoginRewardsPresenterSource() {
    return *_dailyLoginRewardsController;
}

void ViewPresenter::CollectDailyLoginReward() { _dailyLoginRewardsController->CollectDailyLoginReward(); }

LeaderboardsController& ViewPresenter::LeaderboardsCtrl() { return Get<LeaderboardsController>(); }

// Observers

void ViewPresenter::ListenUpgradeState(IRegimentUpgradeObserver& observer) { _source->RegisterUpgrading(observer); }

void ViewPresenter::UnlistenUpgradeState(IRegimentUpgradeObserver& observer) { _source->UnregisterUpgrading(observer); }

void ViewPresenter::RegisterWaitingTime(const Ptr<IWaitingTimePresenter>& waitingPresenter,
                                        IWaitingTimeObserver& waitingObserver) {
    _source->RegisterWaitingTime(waitingPresenter, waitingObserver);
}

void ViewPresenter::UnregisterWaiting(IWaitingTimeObserver& observer) { _source->UnregisterWaiting(observer); }

void ViewPresenter::UnregisterAll() {
    if (_source) _source->UnregisterAll();
}

TrackingCallPresenter& ViewPresenter::Tracking() { return *_tracking; }

NameValidationPresenter& ViewPresenter::NameValidation() { return *_nameValidation; }

GameConfig& ViewPresenter::GameConfig() { return Get<::Diza::GameConfig>(); }

IPresenterSource& ViewPresenter::PresenterSource() { return *_source; }

}  // namespace Diza
