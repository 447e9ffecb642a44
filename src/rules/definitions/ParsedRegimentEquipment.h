#pragma once
#include "base/fields.h"

namespace BattleLogic {

struct ParsedRegimentEquipmentState {
    int level = 0;
    int upgradeProgress = 0;

    FIELDS(level, upgradeProgress)
};

/// The equipment of a regiment.
struct ParsedRegimentEquipment {
    Ptr<ParsedRegimentEquipmentState> weapon;
    Ptr<ParsedRegimentEquipmentState> armor;
    Ptr<ParsedRegimentEquipmentState> banner;

    FIELDS(weapon, armor, banner)
};

/// The data of a player's regiment that items need.
class IParsedUserRegiment {
public:
    virtual ~IParsedUserRegiment() = default;
    virtual const std::string& Name() const = 0;
    /// May be null.
    virtual Ptr<const ParsedRegimentEquipment> Equipment() const = 0;
};

}  // namespace BattleLogic
