#pragma once
#include "base/Event.h"
#include "base/Observers.h"
#include "engine/container/lifecycle.h"
#include "meta/presenters/IUserResourcePresenter.h"
#include "model/IModelObserver.h"
#include "model/player/IResourceController.h"

namespace Diza {

class GameModel;
class IInstantCurrencyController;
class ISupplyController;
struct ParsedResource;

class ResourceController final : public base::Object,
                                 public IModelObserver,
                                 public IResourceController,
                                 public engine::IDisposable {
public:
    ResourceController(ISupplyController& supplyController, IInstantCurrencyController& instantCurrencyController,
                       GameModel& gameModel);
    void Dispose() override;

    void OnModelReloaded(IModel&) override { ReplaceDataFromModel(); }
    void OnValueChanged(const std::string& keyPath, const Value& value) override;
    void LoadFromConfig(const OrderedMap<std::string, int>& resourcesCap) override { _resourcesCap = resourcesCap; }

    int GetAvailableAmount(const std::string& resourceType) override;
    /// For an unknown type, adds an empty stock to the player's resources and returns it.
    Ptr<ParsedResource> GetUserResource(const std::string& type);
    std::optional<int> GetResourceCap(const std::string& resource) const override;
    bool IsRewardExceedingMaxCap(const std::string& resource, int reward) override;
    Ptr<IUserResourcePresenter> GetPlayerResource(const std::string& resourceType, IResourcesObserver& observer);
    Ptr<ICostPresenter> GetDustCostPresenter(const std::string& itemId) const override;
    Ptr<ParsedItemDustConfig> GetDustConfig(const std::string& itemId) const override;

    void GrantResource(const ParsedCost& cost) override;
    void DeductResource(const ParsedCost& cost) override;

    bool CanAfford(const ParsedCost& cost, bool withSubstitution, ParsedCost& missing, int& hcNecessary) override;
    /// Also stores the missing amount in `cost`.
    bool CanAfford(ICostPresenter& cost, bool withSubstitution);
    /// Returns the player's amount of hard currency.
    int GetAvailableResources();
    /// Returns `hcNecessary` plus the hard currency that this cost requires.
    int GetNecessaryAmount(ICostPresenter& cost, int hcNecessary, bool withSubstitution, bool& cannotAfford);

    void RegisterResourceChange(IUserResourcePresenter& presenter) override;
    void UnregisterResourceChange(IUserResourcePresenter& presenter) override;
    void RegisterSupplyChange(ISupplyChangeObserver& observer) override { _supplyChangedObservers.Add(observer); }
    void UnregisterSupplyChange(ISupplyChangeObserver& observer) override { _supplyChangedObservers.Remove(observer); }
    void UnregisterAll();
    void TriggerResourceGranted(const std::string& type, std::optional<Vec3> origin) override;

    /// While notifications are paused, for example during the reveal of a reward, observers aren't notified of changes.
    /// Afterwards they receive all amounts.
    bool PausedResourceNotifications() const { return _pausedResourceNotifications; }
    void SetPausedResourceNotifications(bool paused);
    void NotifyAllChanged();

private:
    void ReplaceDataFromModel();
    void AnnounceInModel(const std::string& type);
    void OnAmountChanged(const std::string& type, int amount);
    void NotifyResourceObservers(const std::string& type, int amount);
    void NotifySupplyObservers(int amount);

    ISupplyController& _supplyController;
    IInstantCurrencyController& _instantCurrencyController;
    GameModel& _gameModel;
    OrderedMap<std::string, int> _resourcesCap;
    /// The amounts at the last full update of the state. An amount is empty if it has changed since then.
    std::optional<OrderedMap<std::string, std::optional<int>>> _cachedResources;
    bool _pausedResourceNotifications = false;
    std::unordered_map<std::string, Observers<IUserResourceChangeObserver>> _resourceChangeObservers;  // by type
    Observers<ISupplyChangeObserver> _supplyChangedObservers;
};

}  // namespace Diza
