/*
 * Holds ids of curves, not the curves themselves, and leaves their evaluation to the curves
 * controller. The curves may therefore be added there after LoadFromConfig, as long as they are
 * present before a cost is computed.
 */
#pragma once
#include "base/Object.h"
#include "meta/economy/IInstantCurrencyController.h"

namespace Diza {

class ICostCurvesController;

class InstantCurrencyController final : public base::Object, public IInstantCurrencyController {
public:
    explicit InstantCurrencyController(ICostCurvesController& curvesController) : _curvesController(curvesController) {}

    void LoadFromConfig(const std::string& instaFinishProvinceUnlock, const std::string& instaFinishRegimentUpgrade,
                        const std::string& instaFinishItemUpgrade, const std::string& instaFinishRegimentRecovery,
                        const std::string& instaFinishCurve,
                        const OrderedMap<std::string, std::string>& parsedInstaBuyCostCurves) override;
    int CalculateInstaFinishCost(InstantFinishType type, int remainingSeconds) const override;
    int CalculateInstaBuyCost(const std::string& supplyType, int remainingResources) const override;
    bool CanBeBoughtInstantly(const std::string& type) const override { return _instantBuyCostCurves.Has(type); }

private:
    // Not owned, so it must outlive this controller.
    ICostCurvesController& _curvesController;
    // From resource type to curve id. Having an entry here is what makes a resource purchasable.
    OrderedMap<std::string, std::string> _instantBuyCostCurves;
    OrderedMap<InstantFinishType, std::string> _instaFinishCurvesPerType;
};

}  // namespace Diza
