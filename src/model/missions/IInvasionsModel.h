#pragma once
#include "model/missions/Invasion.h"

namespace Diza {

/// The invasions on the player's map, by the number of their spot.
class IInvasionsModel {
public:
    virtual ~IInvasionsModel() = default;
    virtual const std::string& PlayerName() const = 0;
    virtual const OrderedMap<int, Ptr<Invasion>>& ActiveInvasions() const = 0;
    /// Returns -1 when that player isn't invading.
    virtual int GetInvasionSpotForUser(std::string_view userId) const = 0;
    /// Returns null for a free spot.
    virtual Ptr<Invasion> InvasionOnSpot(int spot) const = 0;
};

}  // namespace Diza
