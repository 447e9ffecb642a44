#pragma once
#include "base/OrderedMap.h"
#include "base/enums.h"

namespace Diza {

enum class InstantFinishType { ProvinceUnlock, RegimentUpgrade, ItemUpgrade, RegimentRecovery, Default };
ENUM_NAMES(InstantFinishType, ProvinceUnlock, RegimentUpgrade, ItemUpgrade, RegimentRecovery, Default)

/// Hard-currency prices of skipping a wait and of buying what is missing of a resource.
class IInstantCurrencyController {
public:
    virtual ~IInstantCurrencyController() = default;

    /// Takes ids of cost curves; the last argument has one for each resource that can be bought.
    virtual void LoadFromConfig(const std::string& instaFinishProvinceUnlock,
                                const std::string& instaFinishRegimentUpgrade,
                                const std::string& instaFinishItemUpgrade,
                                const std::string& instaFinishRegimentRecovery, const std::string& instaFinishCurve,
                                const OrderedMap<std::string, std::string>& parsedInstaBuyCostCurves) = 0;
    /// Rounded up.
    virtual int CalculateInstaFinishCost(InstantFinishType type, int remainingSeconds) const = 0;
    /// Rounded half to even; 0 for a resource that can't be bought.
    virtual int CalculateInstaBuyCost(const std::string& supplyType, int remainingResources) const = 0;
    virtual bool CanBeBoughtInstantly(const std::string& type) const = 0;
};

}  // namespace Diza
