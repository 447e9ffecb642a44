/*
 * Collects the equipment items of regiments under composed ids. Add has to run for a regiment
 * before GetItem can find its items, and both sides must build the id with GetItemId.
 */
#include "model/items/EquipmentItemFactory.h"
#include "foundation/logging/DebugLog.h"
#include "model/items/IEquipmentService.h"

namespace Diza {

const Ptr<BattleLogic::ParsedRegimentEquipmentState>& EquipmentIn(const BattleLogic::ParsedRegimentEquipment& equipment,
                                                                  Slot slot) {
    // Any slot other than Weapon and Armor gives the banner.
    return slot == Slot::Weapon ? equipment.weapon : slot == Slot::Armor ? equipment.armor : equipment.banner;
}

void EquipmentItemFactory::Add(const BattleLogic::IParsedUserRegiment& regiment) {
    const std::string& name = regiment.Name();
    if (!regiment.Equipment()) return DebugLog::Error("Regiment {0} does not have equipment data", name);
    for (const Slot slot : EquipmentSlots) {
        const int level = EquipmentIn(*regiment.Equipment(), slot)->level;
        // The level is part of the key, so adding the regiment again at another level keeps the
        // earlier entry.
        _items.Set(GetItemId(name, _equipmentService.GetItemId(name, slot, level), level),
                   _equipmentService.GetItem(name, slot, level));
    }
}

Ptr<const BattleLogic::IItemDefinition> EquipmentItemFactory::GetItem(std::string_view itemId) {
    if (!_items.Has(itemId)) DebugLog::Error("Can not find {0} in Regiment Equipment Configuration", itemId);
    return _items.At(itemId);
}

std::string EquipmentItemFactory::GetItemId(std::string_view regimentId, std::string_view itemId, int level) {
    // For example, "knight", "sword" and 3 give "knight_sword_3".
    return Format("{0}_{1}_{2}", {regimentId, itemId, level});
}

}  // namespace Diza
