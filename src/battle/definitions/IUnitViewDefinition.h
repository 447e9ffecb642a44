#pragma once
#include "battle/definitions/unitTypes.h"
#include <string>

namespace BattleLogic {

/// How a regiment looks and is named.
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
    std::string UnitId;  // of the regiment
    std::string UnitName;
    std::string PortraitFrame;
    std::string PortraitFrameRarity;
    std::string I18nTitle;  // a text key

    /// A sprite.
    std::string Portrait() const;
};

}  // namespace BattleLogic
