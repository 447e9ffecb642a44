/*
 * Builds each CostCurve once, when its parsed form is added, so that a later lookup by id only has
 * to find the curve and read the value off it.
 */
#include "meta/economy/CostCurvesController.h"

namespace Diza {

void CostCurvesController::AddMultipleCostCurves(const std::vector<Ptr<ParsedCostCurve>>& curves) {
    for (const auto& curve : curves) AddSingleCostCurve(curve);
}

void CostCurvesController::AddSingleCostCurve(const Ptr<ParsedCostCurve>& curve) {
    if (curve && !_costCurves.Has(curve->id)) _costCurves.Add(curve->id, CostCurve(*curve));
}

float CostCurvesController::Evaluate(const std::string& curveID, int valueX) const {
    const CostCurve* curve = _costCurves.Find(curveID);
    return curve ? curve->Evaluate(valueX) : 0;
}

}  // namespace Diza
