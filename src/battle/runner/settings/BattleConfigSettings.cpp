#include "battle/runner/settings/BattleConfigSettings.h"
#include "engine/content/Resources.h"
#include "rules/abilities/AbilitiesManager.h"
#include "rules/definitions/AbilitiesDefinition.h"
#include "rules/definitions/AbilityTypes.h"

namespace Diza {

using namespace BattleLogic;

void BattleConfigSettings::OnLoaded() {
    for (const AbilityTypes type : AbilitiesManager::GetAllAbilitiyTypes()) {
        if (Contains(type)) continue;
        const std::string name(NameOf(type));
        if (const auto view = engine::Resources::Load<AbilityViewConfig>("AbilityViews/" + name))
            _viewConfigs.push_back(view);
        else if (const auto logic = engine::Resources::Load<BaseAbilitySOConfig>("Abilities/" + name))
            _logicConfigs.push_back(logic);
    }
}

std::vector<Ptr<const IAbilityDefinition>> BattleConfigSettings::CombinedConfigs() const {
    std::vector<Ptr<const IAbilityDefinition>> configs;
    for (const Ref<AbilityViewConfig>& view : _viewConfigs) configs.push_back(view->LogicConfig());
    for (const Ref<BaseAbilitySOConfig>& logic : _logicConfigs) configs.push_back(logic->Definition());
    return configs;
}

Ptr<const IAbilityDefinition> BattleConfigSettings::GetAbility(AbilityTypes type) const {
    for (const Ptr<const IAbilityDefinition>& config : CombinedConfigs())
        if (config->Type == type) return config;
    return {};
}

Ptr<const IBattleConfig> BattleConfigSettings::ComputeBattleConfig(Ptr<const IBattleConfig> serverJsonSource) const {
    if (!_useFrontEndSettings) return serverJsonSource;
    return Make<IBattleConfig>(
        IBattleConfig{_battleParameters->Parameters(), ComputeAbilitiesDefinition(serverJsonSource->AbilitiesConfig)});
}

Ptr<const IAbilitiesDefinition>
BattleConfigSettings::ComputeAbilitiesDefinition(Ptr<const IAbilitiesDefinition> serverDefinition) const {
    if (!_useFrontEndSettings) return serverDefinition;
    const auto authored = Make<AbilitiesDefinition>();
    for (const Ptr<const IAbilityDefinition>& config : CombinedConfigs())
        if (!authored->Contains(config->Type)) authored->AddAbility(config);
    return Make<CombinedAbilitiesDefinition>(authored, std::move(serverDefinition));
}

std::vector<ExcludingRegimentConfig>
BattleConfigSettings::GetExcludingRegimentsByBattleType(const std::string& battleType) const {
    auto entries = _excludingRegiments;
    std::erase_if(entries, [&](const auto& entry) { return !std::ranges::count(entry.BattleType, battleType); });
    return entries;
}

std::vector<ExcludingRegimentConfigByShire>
BattleConfigSettings::GetExcludingRegimentsByShire(const std::string& shireId) const {
    auto entries = _excludingRegimentsByShire;
    std::erase_if(entries, [&](const auto& entry) { return !std::ranges::count(entry.ShireIds, shireId); });
    return entries;
}

}  // namespace Diza
