#pragma once
#include "meta/economy/CostCurve.h"

namespace Diza {

/// The named curves of the configuration. The first curve with an id stays for the whole run.
class ICostCurvesController {
public:
    virtual ~ICostCurvesController() = default;

    virtual void AddMultipleCostCurves(const std::vector<Ptr<ParsedCostCurve>>& curves) = 0;
    /// None is ignored.
    virtual void AddSingleCostCurve(const Ptr<ParsedCostCurve>& curve) = 0;
    /// 0 for an unknown id.
    virtual float Evaluate(const std::string& curveID, int valueX) const = 0;
    virtual float Evaluate(const CostCurve& costCurve, int valueX) const = 0;
};

}  // namespace Diza
