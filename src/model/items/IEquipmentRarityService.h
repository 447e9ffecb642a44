#pragma once
#include "model/items/Rarity.h"
#include "model/items/Slot.h"
#include <string>

namespace Diza {

/// Knows which levels of a regiment's own equipment have which rarity.
class IEquipmentRarityService {
public:
    virtual ~IEquipmentRarityService() = default;
    virtual Rarity GetRarity(int level) const = 0;
    virtual bool RarityHasChanged(int previousLevel, int currentLevel) const = 0;
};

/// Fired when a piece of equipment has reached another rarity.
struct ShowForgeRewardSignal {
    std::string RegimentId;
    ::Diza::Slot Slot = ::Diza::Slot::Undefined;
};

}  // namespace Diza
