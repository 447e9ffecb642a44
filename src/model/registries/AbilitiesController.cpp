#include "model/registries/AbilitiesController.h"

#include "foundation/logging/DebugLog.h"
#include "model/config/armyRecords.h"

namespace Diza {

Ability::Ability(const ParsedAbility& parsed) : _id(parsed.id) {}

void AbilitiesController::LoadAbilities(const std::vector<Ptr<ParsedAbility>>& abilities) {
    for (const auto& parsed : abilities)
        if (!_abilities.TryAdd(parsed->id, Make<Ability>(*parsed)))
            DebugLog::Error("The ability {0} already exists.", parsed->id);
}

Ptr<Ability> AbilitiesController::GetAbility(std::string_view id) const {
    if (id.empty()) return nullptr;
    const auto ability = _abilities.Get(id);
    if (!ability) DebugLog::Error("Abilities Controller - Accessed invalid ability. ID: {0}", id);
    return ability;
}

}  // namespace Diza
