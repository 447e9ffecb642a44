/*
 * Answers questions about a unit's statistics that follow from its tags and abilities.
 */
#include "rules/definitions/IUnitDefinition.h"
#include "rules/definitions/AbilityDefinitions.h"
#include "rules/definitions/AbilityTypes.h"
#include <algorithm>

namespace BattleLogic {

bool UnitStatsExtension::HasTag(const IUnitStats& unitStats, std::string_view tag) {
    const std::vector<std::string>& tags = unitStats.Tags();
    return std::find(tags.begin(), tags.end(), tag) != tags.end();
}

// The default attack is magical only if the abilities contain MagicalAttack. A unit without an
// abilities definition counts as physical, hence the null test before the lookup.
DamageType UnitStatsExtension::DamageType(const IUnitStats& unitStats) {
    const Ptr<const IAbilitiesDefinition> abilities = unitStats.Abilities();
    return abilities && abilities->Contains(AbilityTypes::MagicalAttack) ? BattleLogic::DamageType::Magical
                                                                         : BattleLogic::DamageType::Physical;
}

}  // namespace BattleLogic
