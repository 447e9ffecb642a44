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

/// Manages the player's resources outside battles: it checks caps and costs, changes the amounts, and notifies the
/// screens.
class IResourceController {
public:
    virtual ~IResourceController() = default;

    virtual int GetAvailableAmount(const std::string& resourceType) = 0;
    /// Returns nothing for a resource without a cap.
    virtual std::optional<int> GetResourceCap(const std::string& resource) const = 0;
    /// Returns false if the reward reaches the cap exactly.
    virtual bool IsRewardExceedingMaxCap(const std::string& resource, int reward) = 0;
    virtual void LoadFromConfig(const OrderedMap<std::string, int>& resourcesCap) = 0;

    /// Adds the amount, even beyond the cap.
    virtual void GrantResource(const ParsedCost& cost) = 0;
    /// Never reduces an amount below 0. If the cost can be substituted, hard currency pays for what is missing.
    virtual void DeductResource(const ParsedCost& cost) = 0;
    virtual bool CanAfford(const ParsedCost& cost, bool withSubstitution, ParsedCost& missing, int& hcNecessary) = 0;

    virtual void RegisterResourceChange(IUserResourcePresenter& presenter) = 0;
    virtual void UnregisterResourceChange(IUserResourcePresenter& presenter) = 0;
    virtual void RegisterSupplyChange(ISupplyChangeObserver& observer) = 0;
    virtual void UnregisterSupplyChange(ISupplyChangeObserver& observer) = 0;
    /// Starts the animation of a granted resource, at `origin` if it is set.
    virtual void TriggerResourceGranted(const std::string& type, std::optional<Vec3> origin) = 0;

    /// Returns a cost of 0 dust for an item without a dust value.
    virtual Ptr<ICostPresenter> GetDustCostPresenter(const std::string& itemId) const = 0;
    virtual Ptr<ParsedItemDustConfig> GetDustConfig(const std::string& itemId) const = 0;
};

}  // namespace Diza
