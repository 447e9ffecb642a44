#pragma once
#include "gameserver/game/Call.h"

/// Prices come from the configuration that the client gets, by the client's formulas.
namespace gameserver {

/// A cost record. Missing gold can be made up for in hard currency.
Json Cost(const std::string& resource, int amount);

/// Takes the cost from the player, or refuses the request.
void Pay(Call& call, const Json& cost, int times = 1);

/// The value of a curve record at x: linear between its points, constant outside them.
float CurveAt(const Json& curve, int64_t x);
/// The same for one of the configuration's "cost_curves".
float CurveAt(const Call& call, const std::string& curveId, int64_t x);

/// Pays hard currency for ending a wait now; `curvePath` is where the configuration names the curve.
void PayToFinish(Call& call, std::string_view curvePath, int64_t endsAt);

/// The entry with this id in a list of the configuration, such as "regimentUpgrades"; an unknown id refuses the
/// request.
const Json& Configured(const Json& configuration, std::string_view listPath, const std::string& id);
inline const Json& Configured(const Call& call, std::string_view listPath, const std::string& id) {
    return Configured(call.Configuration(), listPath, id);
}

/// Of a text of the configuration like "7 days".
int64_t SecondsOfSpan(const std::string& text);

}  // namespace gameserver
