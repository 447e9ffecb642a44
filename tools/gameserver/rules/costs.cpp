#include "gameserver/rules/costs.h"
#include "base/numbers.h"
#include "base/text.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/rules/resources.h"

namespace gameserver {

Json Cost(const std::string& resource, int amount) {
    return {{"resource", resource}, {"amount", amount}, {"substitutable", resource == "gold"}};
}

void Pay(Call& call, const Json& cost, int times) {
    Require(times >= 0, "nothing is paid a negative number of times");
    const std::string resource = cost.at("resource");
    const int64_t amount = cost.at("amount").get<int64_t>() * times;
    const int64_t missing = std::max<int64_t>(0, amount - StockOf(call, resource));
    const Json* curveId = Find(call.Configuration(), "conversionRates.instantBuy.costCurves." + resource);
    if (missing > 0 && curveId && cost.value("substitutable", false)) {
        AddToStock(call, "hardCurrency", -base::RoundToInt(CurveAt(call, *curveId, missing)));
        AddToStock(call, resource, missing);
    }
    AddToStock(call, resource, -amount);
}

float CurveAt(const Json& curve, int64_t x) {
    const Json& points = curve.at("curve");
    for (size_t at = 0; at < points.size(); ++at) {
        const int64_t right = points[at][0];
        if (x > right) continue;
        const float high = points[at][1];
        if (at == 0) return high;
        const int64_t left = points[at - 1][0];
        const float low = points[at - 1][1];
        return low + (high - low) * (static_cast<float>(x - left) / static_cast<float>(right - left));
    }
    return points.back()[1];
}

float CurveAt(const Call& call, const std::string& curveId, int64_t x) {
    return CurveAt(Configured(call, "cost_curves", curveId), x);
}

void PayToFinish(Call& call, std::string_view curvePath, int64_t endsAt) {
    if (endsAt <= call.now) return;
    const std::string curveId = *Find(call.Configuration(), curvePath);
    AddToStock(call, "hardCurrency", -base::CeilToInt(CurveAt(call, curveId, endsAt - call.now)));
}

const Json& Configured(const Json& configuration, std::string_view listPath, const std::string& id) {
    const Json* list = Find(configuration, listPath);
    const Json* entry = list ? FindEntry(*list, id) : nullptr;
    Require(entry, "there is no \"" + id + "\" in " + std::string(listPath));
    return *entry;
}

int64_t SecondsOfSpan(const std::string& text) {
    constexpr std::pair<const char*, int> Units[] = {{"second", 1}, {"minute", 60}, {"hour", 3600}, {"day", 86400}};
    for (const auto& [unit, seconds] : Units)
        if (base::Contains(text, unit)) return std::stoll(text) * seconds;
    throw base::GameError("\"" + text + "\" is no span of time");
}

}  // namespace gameserver
