/*
 * Reads and changes the player's stocks directly in the user model's state and passes changes on
 * to registered observers. Granting and deducting write the stock, then announce it in the model
 * under the key path of its type; OnValueChanged turns such an announcement into calls to the
 * observers. A reload takes the same path, but only for the types whose amount differs from the
 * cached one. Events of the supply controller reach the same observers. Prices in hard currency
 * come from the instant currency controller.
 */
#include "meta/economy/ResourceController.h"
#include "foundation/logging/DebugLog.h"
#include "frame/lookups.h"
#include "meta/economy/IInstantCurrencyController.h"
#include "meta/economy/ISupplyController.h"
#include "meta/economy/resourceTypes.h"
#include "meta/presenters/CostPresenter.h"
#include "meta/presenters/UserResourcePresenter.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/ParsedCost.h"
#include "model/config/ParsedItemDustConfig.h"
#include "model/config/ParsedUltraProgression.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"

namespace Diza {
namespace {
// Ends with a dot, so that cutting off this prefix leaves the bare type: "user.resources.gold"
// gives "gold".
constexpr std::string_view ResourceKeyPath = "user.resources.";
}

ResourceController::ResourceController(ISupplyController& supplyController,
                                       IInstantCurrencyController& instantCurrencyController, GameModel& gameModel)
    : _supplyController(supplyController),
      _instantCurrencyController(instantCurrencyController),
      _gameModel(gameModel) {
    _gameModel.User().RegisterObserver(*this);
    // This first load only fills the cache. With no earlier amounts to compare, it announces
    // nothing.
    ReplaceDataFromModel();
    _supplyController.OnSupplyChanged.Add(this, &ResourceController::OnAmountChanged);
    _gameModel.User().RegisterObserverForKeyPath(*this, ResourceKeyPath);
}

void ResourceController::Dispose() {
    _gameModel.User().UnRegisterObserver(*this);
    UnregisterAll();
}

// Finds what a reload has changed. With gold 100 and dust 5 cached, a state with gold 80 and dust
// 5 announces gold alone. A type that has vanished from the state counts as changed too, and
// announcing it puts it back with a stock of 0.
void ResourceController::ReplaceDataFromModel() {
    const auto user = _gameModel.User().State();
    if (!user) return;
    OrderedMap<std::string, std::optional<int>> now;
    for (const auto& [type, resource] : user->resources) now.Set(type, resource ? resource->stock : 0);
    // The cache is replaced before anything is announced, so that OnValueChanged finds equal
    // amounts and doesn't clear them.
    const auto before = std::exchange(_cachedResources, now);
    if (!before) return;

    // An emptied cache entry differs from every number, so a type changed since the last load is
    // reported even if its amount is the same again.
    std::vector<std::string> changed;
    for (const auto& [type, stock] : *before)
        if (!now.Has(type) || now.At(type) != stock) changed.push_back(type);
    for (const auto& [type, stock] : now)
        if (!before->Has(type)) changed.push_back(type);
    if (changed.empty()) return;

    for (const std::string& type : changed) {
        DebugLog::Info("Resource Changed: {0}", type);
        AnnounceInModel(type);
    }
    // SupplyController reloads its amounts only on this path and ignores those of single types.
    _gameModel.User().NotifyValueChanged("user.resources", user, &ParsedUserState::resources);
}

void ResourceController::AnnounceInModel(const std::string& type) {
    _gameModel.User().NotifyValueChanged(std::string(ResourceKeyPath) + type, GetUserResource(type));
}

void ResourceController::OnValueChanged(const std::string& keyPath, const Value& value) {
    const auto* resource = value.FindObject<ParsedResource>();
    // This check has to come before substr, which throws for a key path shorter than the prefix,
    // such as "user.resources".
    if (!resource) return;
    const std::string type = keyPath.substr(ResourceKeyPath.size());
    // Clear the cached amount, so that a later reload counts as a change even if it restores that amount.
    if (_cachedResources && _cachedResources->Get(type).value_or(0) != resource->stock)
        _cachedResources->Set(type, std::nullopt);
    OnAmountChanged(type, resource->stock);
}

int ResourceController::GetAvailableAmount(const std::string& resourceType) {
    return GetUserResource(resourceType)->stock;
}

// Never returns null. The result is the object in the player's state, so writing to its stock
// changes the state. Without a user it is a detached object, and what is written to it is lost.
Ptr<ParsedResource> ResourceController::GetUserResource(const std::string& type) {
    const auto user = _gameModel.User().State();
    if (!user) return Make<ParsedResource>(ParsedResource{0});
    Ptr<ParsedResource>& resource = user->resources[type];
    if (!resource) resource = Make<ParsedResource>(ParsedResource{0});
    return resource;
}

std::optional<int> ResourceController::GetResourceCap(const std::string& resource) const {
    const int* cap = _resourcesCap.Find(resource);
    return cap ? std::optional(*cap) : std::nullopt;
}

bool ResourceController::IsRewardExceedingMaxCap(const std::string& resource, int reward) {
    const auto cap = GetResourceCap(resource);
    // With a cap of 100 and 90 held, a reward of 10 still fits and 11 exceeds it. The sum is made
    // in 64 bits, so a large reward can't overflow it.
    return cap && *cap < int64_t{GetAvailableAmount(resource)} + reward;
}

Ptr<IUserResourcePresenter> ResourceController::GetPlayerResource(const std::string& resourceType,
                                                                  IResourcesObserver& observer) {
    return Make<UserResourcePresenter>(resourceType, GetAvailableAmount(resourceType), observer,
                                       GetDustCostPresenter(resourceType));
}

Ptr<ICostPresenter> ResourceController::GetDustCostPresenter(const std::string& itemId) const {
    const auto config = GetDustConfig(itemId);
    return Make<CostPresenter>(ResourceTypes::Dust, config ? config->value : 0);
}

// Returns null while the configuration or its ultra_progression part isn't there;
// GetDustCostPresenter turns null into 0 dust.
Ptr<ParsedItemDustConfig> ResourceController::GetDustConfig(const std::string& itemId) const {
    const auto& config = _gameModel.Config().ConfigFile();
    if (!config || !config->ultra_progression) return nullptr;
    return FirstWith(config->ultra_progression->items, &ParsedItemDustConfig::itemId, itemId);
}

void ResourceController::GrantResource(const ParsedCost& cost) {
    GetUserResource(cost.resource)->stock += cost.amount;
    AnnounceInModel(cost.resource);
}

// With 30 held, a cost of 50 leaves a shortfall of 20 and a stock of 0; with 80 held, the
// shortfall is -30 and 30 remain. The stock is written before the hard currency is deducted, so
// whoever hears of that deduction already reads the new amount here.
void ResourceController::DeductResource(const ParsedCost& cost) {
    const auto resource = GetUserResource(cost.resource);
    const int shortfall = cost.amount - resource->stock;
    resource->stock = std::max(0, -shortfall);
    if (shortfall > 0 && cost.substitutable)
        DeductResource({.resource = ResourceTypes::HardCurrency,
                        .amount = _instantCurrencyController.CalculateInstaBuyCost(cost.resource, shortfall)});
    AnnounceInModel(cost.resource);
}

// Both output parameters are set on every path, also when the result is false. For 50 gold with 30
// held, `missing` is 20; if those 20 cost 4 hard currency, `hcNecessary` is 4 and the player must
// hold at least 4.
bool ResourceController::CanAfford(const ParsedCost& cost, bool withSubstitution, ParsedCost& missing,
                                   int& hcNecessary) {
    hcNecessary = cost.resource == ResourceTypes::HardCurrency ? cost.amount : 0;
    missing = {.resource = cost.resource, .amount = std::max(0, cost.amount - GetAvailableAmount(cost.resource))};
    if (missing.amount == 0) return true;
    if (!withSubstitution || !cost.substitutable) return false;
    hcNecessary += _instantCurrencyController.CalculateInstaBuyCost(cost.resource, missing.amount);
    return GetAvailableAmount(ResourceTypes::HardCurrency) >= hcNecessary;
}

bool ResourceController::CanAfford(ICostPresenter& cost, bool withSubstitution) {
    bool cannotAfford = false;
    const int necessary = GetNecessaryAmount(cost, 0, withSubstitution, cannotAfford);
    // GetNecessaryAmount doesn't compare its total with the hard currency held, so that happens
    // here.
    return !cannotAfford && GetAvailableResources() >= necessary;
}

int ResourceController::GetAvailableResources() { return GetAvailableAmount(_supplyController.GetHCType()); }

// Adds one cost to a running total: with 10 passed in, a cost of 50 gold, 30 held and a price of 4
// for the missing 20, it returns 14. `cannotAfford` is reset by each call, so a caller that sums
// several costs has to check it after each one.
int ResourceController::GetNecessaryAmount(ICostPresenter& cost, int hcNecessary, bool withSubstitution,
                                           bool& cannotAfford) {
    cost.SetHasHCConversion(true);
    cannotAfford = false;
    const std::string type = cost.Type();
    if (type.empty() && cost.CostsZero())
        return hcNecessary;  // without this check, the player would get a resource without a name
    const bool isHardCurrency = type == _supplyController.GetHCType();
    if (isHardCurrency) hcNecessary += RoundToInt(cost.Amount());
    const auto available = static_cast<float>(GetAvailableAmount(type));
    if (available >= cost.Amount()) return hcNecessary;

    const int missing = RoundToInt(cost.Amount() - available);
    if (type == ResourceTypes::Gold) cost.SetMissingCurrencyAmount(missing);
    if (!isHardCurrency && withSubstitution && _supplyController.CanInstaBuy(type))
        return hcNecessary + _supplyController.CalculateInstaBuyCost(type, missing);
    // Reached when hard currency itself is short, substitution is off or the resource can't be
    // bought. The total then leaves out the missing part.
    cannotAfford = true;
    return hcNecessary;
}

void ResourceController::RegisterResourceChange(IUserResourcePresenter& presenter) {
    _resourceChangeObservers[presenter.Type()].Add(presenter);
}

void ResourceController::UnregisterResourceChange(IUserResourcePresenter& presenter) {
    _resourceChangeObservers[presenter.Type()].Remove(presenter);
}

void ResourceController::UnregisterAll() {
    // Clear the lists instead of removing them, because one of them may be notifying its observers.
    for (auto& [type, observers] : _resourceChangeObservers) observers.Clear();
    _supplyChangedObservers.Clear();
    _pausedResourceNotifications = false;  // the screen that paused them no longer exists
}

// Isn't held back by a pause, unlike the amounts.
void ResourceController::TriggerResourceGranted(const std::string& type, std::optional<Vec3> origin) {
    _resourceChangeObservers[type].Notify(&IUserResourceChangeObserver::ResourceGranted, origin);
}

void ResourceController::SetPausedResourceNotifications(bool paused) {
    // The flag must change first, because the notifying methods check it.
    _pausedResourceNotifications = paused;
    if (!paused) NotifyAllChanged();
}

void ResourceController::NotifyAllChanged() {
    // No single amount fits a change of everything, so supply observers get 0 here.
    NotifySupplyObservers(0);
    if (const auto user = _gameModel.User().State())
        for (const std::string& type : user->resources.Keys()) NotifyResourceObservers(type, GetAvailableAmount(type));
}

// The amount is passed along rather than read from the state, because an event of the supply
// controller may carry one that the state doesn't have.
void ResourceController::OnAmountChanged(const std::string& type, int amount) {
    NotifyResourceObservers(type, amount);
    NotifySupplyObservers(amount);
}

void ResourceController::NotifyResourceObservers(const std::string& type, int amount) {
    if (!_pausedResourceNotifications)
        _resourceChangeObservers[type].Notify(&IUserResourceChangeObserver::ResourceChanged, amount);
}

void ResourceController::NotifySupplyObservers(int amount) {
    if (!_pausedResourceNotifications) _supplyChangedObservers.Notify(&ISupplyChangeObserver::OnSupplyChanged, amount);
}

}  // namespace Diza
