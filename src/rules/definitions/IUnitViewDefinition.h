#pragma once
#include "rules/definitions/unitTypes.h"
#include <string>

namespace BattleLogic {

/// The look and the name of a regiment.
struct IUnitViewDefinition {
    UnitTypes Type = UnitTypes::Undefined;
    std::string UnitSide;  // "user" or "npc"
    SpecieTypes Specie = SpecieTypes::Undefined;
    int HeadId = 0;
    std::string ArmorCategoryId;
    int ArmorId = 0;
    std::string WeaponCategoryId;
    int WeaponId = 0;
    int Level = 0;
    bool SmoothMove = false;
    std::string UnitId;  // regiment id
    std::string UnitName;
    std::string PortraitFrame;
    std::string PortraitFrameRarity;
    std::string I18nTitle;  // a text key

    /// Returns the name of a sprite.
    std::string Portrait() const;
};

}  // namespace BattleLogic
