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

/// What items ask of a player's regiment, whoever keeps it.
class IParsedUserRegiment {
public:
    virtual ~IParsedUserRegiment() = default;
    virtual const std::string& Name() const = 0;
    /// May be none.
    virtual Ptr<const ParsedRegimentEquipment> Equipment() const = 0;
};

}  // namespace BattleLogic
