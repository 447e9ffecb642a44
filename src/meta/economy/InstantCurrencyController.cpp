/*
 * Prices a skipped wait or a missing resource in two steps: it finds the id of the matching curve,
 * then has the curves controller evaluate that curve at the remaining seconds or amount.
 * LoadFromConfig has to run first, because it fills both tables of ids.
 */
#include "meta/economy/InstantCurrencyController.h"
#include "base/numbers.h"
#include "meta/economy/ICostCurvesController.h"

namespace Diza {

void InstantCurrencyController::LoadFromConfig(const std::string& instaFinishProvinceUnlock,
                                               const std::string& instaFinishRegimentUpgrade,
                                               const std::string& instaFinishItemUpgrade,
                                               const std::string& instaFinishRegimentRecovery,
                                               const std::string& instaFinishCurve,
                                               const OrderedMap<std::string, std::string>& parsedInstaBuyCostCurves) {
    // Both tables are replaced as a whole, so a second load leaves no entry of the first.
    _instaFinishCurvesPerType = {
        {InstantFinishType::ProvinceUnlock, instaFinishProvinceUnlock},
        {InstantFinishType::RegimentUpgrade, instaFinishRegimentUpgrade},
        {InstantFinishType::ItemUpgrade, instaFinishItemUpgrade},
        {InstantFinishType::RegimentRecovery, instaFinishRegimentRecovery},
        {InstantFinishType::Default, instaFinishCurve},
    };
    _instantBuyCostCurves = parsedInstaBuyCostCurves;
}

int InstantCurrencyController::CalculateInstaFinishCost(InstantFinishType type, int remainingSeconds) const {
    // Rounding up makes even a small fraction cost something: a curve value of 0.2 becomes 1.
    return CeilToInt(_curvesController.Evaluate(_instaFinishCurvesPerType.At(type), remainingSeconds));
}

int InstantCurrencyController::CalculateInstaBuyCost(const std::string& supplyType, int remainingResources) const {
    const std::string* curveId = _instantBuyCostCurves.Find(supplyType);
    // A half goes to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4.
    return curveId ? RoundToInt(_curvesController.Evaluate(*curveId, remainingResources)) : 0;
}

}  // namespace Diza
