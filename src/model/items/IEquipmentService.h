#pragma once
#include "base/Ptr.h"
#include "model/items/Slot.h"
#include "rules/definitions/ParsedRegimentEquipment.h"

namespace BattleLogic {
class IItemDefinition;
class IUnitStats;
}  // namespace BattleLogic

namespace Diza {

/// A regiment's own weapon, armour and banner: their levels, items and art.
class IEquipmentService {
public:
    virtual ~IEquipmentService() = default;

    /// Only for a regiment that the player owns.
    virtual Ptr<BattleLogic::ParsedRegimentEquipmentState> GetCurrentEquipment(const std::string& regimentId,
                                                                               Slot slot) const = 0;
    /// Returns the stored stats of a regiment of the player plus those of its equipment and of the items that it wears.
    virtual Ptr<const BattleLogic::IUnitStats> GetRegimentAndItemsStats(const std::string& regimentId) const = 0;
    /// Adds what the items from the player's inventory give to the regiment that wears them.
    virtual Ptr<const BattleLogic::IUnitStats> WithWornItems(const std::string& regimentId,
                                                             Ptr<const BattleLogic::IUnitStats> stats) const = 0;

    /// Returns the effects of the piece on a regiment in battle.
    virtual Ptr<const BattleLogic::IItemDefinition> GetItem(const std::string& regimentId, Slot slot,
                                                            int level) const = 0;

    virtual std::string GetItemId(const std::string& regimentId, Slot slot, int level) const = 0;
    /// Returns 0 when the configuration has no number for this level.
    virtual int GetArtPackageId(const std::string& regimentId, Slot slot, int level) const = 0;
    virtual std::string GetArtCategoryId(const std::string& regimentId, Slot slot, int level) const = 0;
    virtual int GetArtPackageIdByStarLevel(const std::string& regimentId, Slot slot, int starLevel) const = 0;
    virtual std::string GetArtCategoryIdByStarLevel(const std::string& regimentId, Slot slot, int starLevel) const = 0;
};

}  // namespace Diza
