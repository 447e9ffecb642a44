#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"
#include "base/vectors.h"
#include <optional>

namespace Diza {

class ICostPresenter;
class ISupplyChangeObserver;
class IUserResourcePresenter;
struct ParsedCost;
struct ParsedItemDustConfig;

/// Owns the player's resource amounts outside battle: caps, paying, affordability, and telling screens of changes.
class IResourceController {
public:
    virtual ~IResourceController() = default;

    virtual int GetAvailableAmount(const std::string& resourceType) = 0;
    /// None: the resource has no cap.
    virtual std::optional<int> GetResourceCap(const std::string& resource) const = 0;
    /// Reaching the cap exactly is not exceeding it.
    virtual bool IsRewardExceedingMaxCap(const std::string& resource, int reward) = 0;
    virtual void LoadFromConfig(const OrderedMap<std::string, int>& resourcesCap) = 0;

    /// Ignores the cap.
    virtual void GrantResource(const ParsedCost& cost) = 0;
    /// Never goes below 0. What is missing of a substitutable cost is paid in hard currency.
    virtual void DeductResource(const ParsedCost& cost) = 0;
    virtual bool CanAfford(const ParsedCost& cost, bool withSubstitution, ParsedCost& missing, int& hcNecessary) = 0;

    virtual void RegisterResourceChange(IUserResourcePresenter& presenter) = 0;
    virtual void UnregisterResourceChange(IUserResourcePresenter& presenter) = 0;
    virtual void RegisterSupplyChange(ISupplyChangeObserver& observer) = 0;
    virtual void UnregisterSupplyChange(ISupplyChangeObserver& observer) = 0;
    /// Starts the animation of a granted resource, from `origin` where there is one.
    virtual void TriggerResourceGranted(const std::string& type, std::optional<Vec3> origin) = 0;

    /// 0 dust for an item without a dust value.
    virtual Ptr<ICostPresenter> GetDustCostPresenter(const std::string& itemId) const = 0;
    virtual Ptr<ParsedItemDustConfig> GetDustConfig(const std::string& itemId) const = 0;
};

}  // namespace Diza
