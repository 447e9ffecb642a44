#include "battle/view/abilities/AbilityViewManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "battle/runner/settings/BattleConfigSettings.h"

namespace Diza {

AbilityViewManager::AbilityViewManager(MasterAssetSettings& settings) {
    for (const Ref<AbilityViewConfig>& config : settings.BattleSettings().ViewConfigs())
        _map.emplace(config->LogicConfig().Get(), config);
}

IAbilityViewConfig* AbilityViewManager::GetViewConfig(const BattleLogic::IAbilityDefinition* logicDefinition) const {
    const auto found = _map.find(logicDefinition);
    return found == _map.end() ? nullptr : found->second.Get();
}

}  // namespace Diza
