#include "model/regiments/ConfigRegimentAbilities.h"

#include "model/ConfigModel.h"
#include "model/regiments/Regiment.h"

namespace Diza {

ConfigRegimentAbilities::ConfigRegimentAbilities(const ConfigModel& config, std::string_view regimentId,
                                                 int starLevel) {
    abilities.emplace();
    const auto definition = config.GetRegimentConfig(regimentId);
    if (!definition) return;
    defaultAbility = definition->defaultAbility;
    abilities = definition->possibleAbilities;
    abilities->resize(std::min<size_t>(abilities->size(), std::clamp(starLevel, 0, MaxAbilityCountPerRegiment)));
}

}  // namespace Diza
