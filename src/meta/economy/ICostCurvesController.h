#pragma once
#include "model/config/CostCurve.h"

namespace Diza {

/// Stores the named curves of the configuration. A curve is never replaced by a later one with the same id.
class ICostCurvesController {
public:
    virtual ~ICostCurvesController() = default;

    virtual void AddMultipleCostCurves(const std::vector<Ptr<ParsedCostCurve>>& curves) = 0;
    /// Ignores null.
    virtual void AddSingleCostCurve(const Ptr<ParsedCostCurve>& curve) = 0;
    /// Returns 0 for an unknown id.
    virtual float Evaluate(const std::string& curveID, int valueX) const = 0;
    virtual float Evaluate(const CostCurve& costCurve, int valueX) const = 0;
};

}  // namespace Diza
