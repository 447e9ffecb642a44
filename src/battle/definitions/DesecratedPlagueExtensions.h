#pragma once
#include "battle/definitions/AbilityDefinitions.h"
#include "foundation/StringUtils.h"

namespace BattleLogic {

struct DesecratedPlagueExtensions {
    /// Returns the ability's description, including the number of creatures.
    static std::string LocalizedDescription(const IDesecratedPlagueDefinition& definition,
                                            std::string_view localizedText) {
        return Diza::StringUtils::SafeFormat(localizedText, definition.SpawnCount);
    }
};

}  // namespace BattleLogic
