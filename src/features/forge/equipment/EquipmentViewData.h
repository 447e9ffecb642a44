#pragma once
#include "model/items/Rarity.h"
#include "model/items/Slot.h"
#include "ui/cards/stats/EquipmentStatViewData.h"

namespace Diza {

/// Selects a piece of equipment, and how to show it.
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

    bool operator==(const EquipmentDisplayOptions&) const = default;
};

/// A regiment's weapon, armour or banner as views show it. Its texts are finished.
struct EquipmentViewData {
    std::string ItemId, Name, Description, IconName;
    ::Diza::Rarity Rarity = ::Diza::Rarity::Base;
    Color RarityColor;
    int Level = 1;
    int Progress = 0;                          // materials put into the next level
    int MaxProgress = 0;                       // materials needed for the next level; 0 at the last level
    std::vector<EquipmentStatViewData> Stats;  // each with the gain of the next level
    EquipmentDisplayOptions DisplayOptions;

    bool operator==(const EquipmentViewData&) const = default;

    void Dispose() {}
};

}  // namespace Diza
