#pragma once
#include "battle/definitions/AbilityDefinitions.h"
#include "foundation/StringUtils.h"

namespace BattleLogic {

struct DesecratedPlagueExtensions {
    /// The description of the ability with the number of creatures in it.
    static std::string LocalizedDescription(const IDesecratedPlagueDefinition& definition,
                                            std::string_view localizedText) {
        return Diza::StringUtils::SafeFormat(localizedText, definition.SpawnCount);
    }
};

}  // namespace BattleLogic
