/*
 * Serves two kinds of caller: those that know a curve by id, from a map that the Add methods fill,
 * and those that hold a CostCurve themselves.
 */
#pragma once
#include "meta/economy/ICostCurvesController.h"

namespace Diza {

class CostCurvesController final : public base::Object, public ICostCurvesController {
public:
    void AddMultipleCostCurves(const std::vector<Ptr<ParsedCostCurve>>& curves) override;
    void AddSingleCostCurve(const Ptr<ParsedCostCurve>& curve) override;
    float Evaluate(const std::string& curveID, int valueX) const override;
    // Doesn't touch the stored curves, so it needs no earlier Add.
    float Evaluate(const CostCurve& costCurve, int valueX) const override { return costCurve.Evaluate(valueX); }

private:
    OrderedMap<std::string, CostCurve> _costCurves;
};

}  // namespace Diza
