#pragma once
#include "features/forge/equipment/EquipmentStatViewData.h"
#include "features/forge/equipment/Rarity.h"
#include "ui/presenters/items/Slot.h"

namespace Diza {

/// Which piece of equipment is to be shown, and how.
struct EquipmentStateData {
    std::string RegimentId;
    ::Diza::Slot Slot = ::Diza::Slot::Weapon;
    int Level = 1;
    bool ShowImprovements = false;
    bool Interactable = false;
    bool ShowItemLevel = false;
};

struct EquipmentDisplayOptions {
    bool ImprovementPossible = false;
    bool Interactable = false;
    bool ShowItemLevel = false;
};

/// A regiment's weapon, armour or banner as views show it. Its texts are finished.
struct EquipmentViewData {
    std::string ItemId, Name, Description, IconName;
    ::Diza::Rarity Rarity = ::Diza::Rarity::Base;
    Color RarityColor;
    int Level = 1;
    int Progress = 0;                          // materials put into the next level
    int MaxProgress = 0;                       // 0 at the last level
    std::vector<EquipmentStatViewData> Stats;  // each with what the next level adds
    EquipmentDisplayOptions DisplayOptions;

    void Dispose() {}
};

}  // namespace Diza
