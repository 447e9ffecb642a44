#pragma once
#include "base/fields.h"

namespace BattleLogic {

struct ParsedRegimentEquipmentState {
    int level = 0;
    int upgradeProgress = 0;

    FIELDS(level, upgradeProgress)
};

/// A regiment's own weapon, armour and banner.
struct ParsedRegimentEquipment {
    Ptr<ParsedRegimentEquipmentState> weapon;
    Ptr<ParsedRegimentEquipmentState> armor;
    Ptr<ParsedRegimentEquipmentState> banner;

    FIELDS(weapon, armor, banner)
};

}  // namespace BattleLogic
