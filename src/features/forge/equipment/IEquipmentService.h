#pragma once
#include "base/Ptr.h"
#include "battle/definitions/ParsedRegimentEquipment.h"
#include "ui/presenters/items/Slot.h"

namespace BattleLogic {
class IItemDefinition;
class IUnitStats;
}  // namespace BattleLogic

namespace Diza {

/// A regiment's own weapon, armour and banner: their levels, items and art.
class IEquipmentService {
public:
    virtual ~IEquipmentService() = default;

    /// Of a regiment of the player.
    virtual Ptr<BattleLogic::ParsedRegimentEquipmentState> GetCurrentEquipment(const std::string& regimentId,
                                                                               Slot slot) const = 0;
    /// The stored stats of a regiment of the player, with those of its equipment.
    virtual Ptr<const BattleLogic::IUnitStats> GetRegimentAndItemsStats(const std::string& regimentId) const = 0;

    /// What the piece does to a regiment in battle.
    virtual Ptr<const BattleLogic::IItemDefinition> GetItem(const std::string& regimentId, Slot slot,
                                                            int level) const = 0;

    virtual std::string GetItemId(const std::string& regimentId, Slot slot, int level) const = 0;
    /// 0 when the configuration has no number there.
    virtual int GetArtPackageId(const std::string& regimentId, Slot slot, int level) const = 0;
    virtual std::string GetArtCategoryId(const std::string& regimentId, Slot slot, int level) const = 0;
    virtual int GetArtPackageIdByStarLevel(const std::string& regimentId, Slot slot, int starLevel) const = 0;
    virtual std::string GetArtCategoryIdByStarLevel(const std::string& regimentId, Slot slot, int starLevel) const = 0;
};

}  // namespace Diza
