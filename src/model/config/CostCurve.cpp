#include "model/config/CostCurve.h"
#include "base/numbers.h"

namespace Diza {

void CostCurve::LoadFromConfig(const ParsedCostCurve& parsed) {
    std::vector<CurveValuePair> points;
    for (const std::vector<double>& point : parsed.curve) {
        if (point.size() < 2) throw GameError("cost curve \"" + parsed.id + "\" has a point without x and y");
        points.push_back({Truncate(point[0]), static_cast<float>(point[1])});
    }
    _curve = std::move(points);
}

float CostCurve::Evaluate(int valueX) const {
    if (_curve.empty()) return 0;
    const auto next = std::ranges::lower_bound(_curve, valueX, {}, &CurveValuePair::X);
    if (next == _curve.end()) return _curve.back().Y;
    if (next == _curve.begin() || next->X == valueX) return next->Y;
    const CurveValuePair& before = *(next - 1);
    const float t = static_cast<float>(int64_t{valueX} - before.X) / static_cast<float>(int64_t{next->X} - before.X);
    return before.Y + t * (next->Y - before.Y);
}

}  // namespace Diza
