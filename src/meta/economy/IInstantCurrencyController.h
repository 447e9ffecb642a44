#pragma once
#include "base/OrderedMap.h"
#include "base/enums.h"

namespace Diza {

enum class InstantFinishType { ProvinceUnlock, RegimentUpgrade, ItemUpgrade, RegimentRecovery, Default };
ENUM_NAMES(InstantFinishType, ProvinceUnlock, RegimentUpgrade, ItemUpgrade, RegimentRecovery, Default)

/// Computes how much hard currency it costs to skip a waiting time or to buy missing resources.
class IInstantCurrencyController {
public:
    virtual ~IInstantCurrencyController() = default;

    /// The arguments are ids of cost curves. The last one maps each resource that can be bought to its curve.
    virtual void LoadFromConfig(const std::string& instaFinishProvinceUnlock,
                                const std::string& instaFinishRegimentUpgrade,
                                const std::string& instaFinishItemUpgrade,
                                const std::string& instaFinishRegimentRecovery, const std::string& instaFinishCurve,
                                const OrderedMap<std::string, std::string>& parsedInstaBuyCostCurves) = 0;
    /// Returns the cost, rounded up.
    virtual int CalculateInstaFinishCost(InstantFinishType type, int remainingSeconds) const = 0;
    /// Returns the cost, rounded half to even, or 0 for a resource that can't be bought.
    virtual int CalculateInstaBuyCost(const std::string& supplyType, int remainingResources) const = 0;
    virtual bool CanBeBoughtInstantly(const std::string& type) const = 0;
};

}  // namespace Diza
