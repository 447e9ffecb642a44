#pragma once
#include "base/fields.h"

namespace Diza {

struct ParsedCostCurve {
    std::string id;
    std::vector<std::vector<double>> curve;  // points [x, y], by rising x

    FIELDS(id, curve)
};

struct CurveValuePair {
    int X = 0;
    float Y = 0;
};

/// A price or rate that grows with a quantity: straight lines between its points, level beyond its ends.
class CostCurve {
public:
    CostCurve() = default;
    explicit CostCurve(const ParsedCostCurve& parsed) { LoadFromConfig(parsed); }

    /// A point without both numbers is an error that names the curve.
    void LoadFromConfig(const ParsedCostCurve& parsed);
    /// 0 for a curve without points.
    float Evaluate(int valueX) const;

private:
    std::vector<CurveValuePair> _curve;
};

}  // namespace Diza
