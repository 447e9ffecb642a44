#pragma once
#include "gameserver/game/Call.h"

/// Prices are taken from the client's configuration and calculated with the client's formulas.
namespace gameserver {

/// A cost record. Missing gold can be replaced by hard currency.
Json Cost(const std::string& resource, int amount);

/// Takes the cost from the player. Refuses the request if the player can't pay.
void Pay(Call& call, const Json& cost, int times = 1);

/// The value of a curve at x: linear between its points, and constant outside of them.
float CurveAt(const Json& curve, int64_t x);
/// The value of one of the configuration's "cost_curves".
float CurveAt(const Call& call, const std::string& curveId, int64_t x);

/// Takes the hard currency for finishing a wait at once. `curvePath` is where the configuration names the cost curve.
void PayToFinish(Call& call, std::string_view curvePath, int64_t endsAt);

/// Finds the entry with this id in a list of the configuration, such as "regimentUpgrades". Refuses the request for an
/// unknown id.
const Json& Configured(const Json& configuration, std::string_view listPath, const std::string& id);
inline const Json& Configured(const Call& call, std::string_view listPath, const std::string& id) {
    return Configured(call.Configuration(), listPath, id);
}

/// Reads a duration of the configuration, such as "7 days".
int64_t SecondsOfSpan(const std::string& text);

}  // namespace gameserver
