#pragma once
#include "model/items/Slot.h"
#include "rules/definitions/IItemDefinition.h"
#include "rules/definitions/ParsedRegimentEquipment.h"

namespace Diza {

class IEquipmentService;

constexpr Slot EquipmentSlots[] = {Slot::Weapon, Slot::Armor, Slot::Banner};

const Ptr<BattleLogic::ParsedRegimentEquipmentState>& EquipmentIn(const BattleLogic::ParsedRegimentEquipment& equipment,
                                                                  Slot slot);

/// The equipment of one side of a battle, as items that change statistics and look.
class EquipmentItemFactory final : public BattleLogic::IItemFactory {
public:
    explicit EquipmentItemFactory(IEquipmentService& equipmentService) : _equipmentService(equipmentService) {}

    void Add(const BattleLogic::IParsedUserRegiment& regiment);

    /// Throws for an item of a regiment that was not added.
    Ptr<const BattleLogic::IItemDefinition> GetItem(std::string_view itemId) override;
    std::string GetItemId(std::string_view regimentId, std::string_view itemId, int level) override;

private:
    IEquipmentService& _equipmentService;
    OrderedMap<std::string, Ptr<const BattleLogic::IItemDefinition>> _items;
};

}  // namespace Diza
