#pragma once
#include "base/fields.h"
#include "rules/definitions/unitTypes.h"

namespace Diza {

/// A regiment that screens show although the game doesn't have it yet.
struct ParsedRegimentPlaceholder {
    std::string id;
    std::optional<bool> placeholder;
    std::optional<BattleLogic::SpecieTypes> species;
    UnitType baseClass = UnitType::None;
    std::optional<int> artHeadId;
    std::vector<std::string> possibleAbilities;
    int sortId = 0;

    FIELDS(id, placeholder, species, baseClass, artHeadId, possibleAbilities, sortId)
};

}  // namespace Diza
