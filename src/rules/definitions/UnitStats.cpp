/*
 * Copies statistics from any implementation into settable ones, and edits their tags.
 */
#include "rules/definitions/UnitStats.h"
#include "rules/definitions/AbilityDefinitions.h"
#include <algorithm>

namespace BattleLogic {

UnitStats::UnitStats(const IUnitStats& from)
    : _tags(from.Tags()), _abilities(from.Abilities()), _movementType(from.MovementType()) {
// Expands to one assignment for each entry of DEFINED_STATS, so a new statistic is copied without
// a change here.
#define STAT(Type, Name) _values.Name = from.Name();
    DEFINED_STATS(STAT)
#undef STAT
}

void UnitStats::AddTag(std::string_view tag) {
    if (!UnitStatsExtension::HasTag(*this, tag)) _tags.emplace_back(tag);
}

// Erases the first match only, and does nothing if the tag is absent.
void UnitStats::RemoveTag(std::string_view tag) {
    const auto found = std::find(_tags.begin(), _tags.end(), tag);
    if (found != _tags.end()) _tags.erase(found);
}

}  // namespace BattleLogic
