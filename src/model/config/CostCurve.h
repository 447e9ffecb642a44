#pragma once
#include "base/fields.h"

namespace Diza {

struct ParsedCostCurve {
    std::string id;
    std::vector<std::vector<double>> curve;  // points [x, y] in ascending order of x

    FIELDS(id, curve)
};

struct CurveValuePair {
    int X = 0;
    float Y = 0;
};

/// A price or rate that depends on a quantity. It is interpolated linearly between the points, and constant outside
/// them.
class CostCurve {
public:
    CostCurve() = default;
    explicit CostCurve(const ParsedCostCurve& parsed) { LoadFromConfig(parsed); }

    /// Throws an error that names the curve if a point doesn't have two numbers.
    void LoadFromConfig(const ParsedCostCurve& parsed);
    /// Returns 0 for a curve without points.
    float Evaluate(int valueX) const;

private:
    std::vector<CurveValuePair> _curve;
};

}  // namespace Diza
