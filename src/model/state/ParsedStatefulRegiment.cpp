#include "model/state/ParsedStatefulRegiment.h"

#include "model/regiments/ConfigRegimentAbilities.h"

namespace Diza {

Ptr<const BattleLogic::ParsedRegimentAbilities>
ParsedStatefulRegiment::CacheAbilities(const ConfigModel& config) const {
    if (!_cacheAbilities) ComputeCacheAbilities(config);
    return _cacheAbilities;
}

void ParsedStatefulRegiment::ComputeCacheAbilities(const ConfigModel& config) const {
    _cacheAbilities = Make<ConfigRegimentAbilities>(config, name, starLevel);
}

}  // namespace Diza
