#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"
#include <string>

namespace Diza {

class APlayableMission;

/// What the rooms below the features ask of the world map.
class IWorldMap {
public:
    virtual ~IWorldMap() = default;
    virtual bool IsLiberated(std::string_view shireId) const = 0;
    /// By shire.
    virtual const OrderedMap<std::string, Ptr<APlayableMission>>& PlayableMissions() const = 0;
};

}  // namespace Diza
