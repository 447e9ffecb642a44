#pragma once
#include "battle/runner/settings/BattleParameterSettings.h"
#include "battle/runner/settings/authoredUnits.h"
#include "battle/view/abilities/AbilityViewConfig.h"

namespace Diza {

/// A regiment that is excluded from certain types of battles.
struct ExcludingRegimentConfig {
    Ref<UnitSOConfig> Unit;
    std::vector<std::string> BattleType;
    FIELDS(Unit, BattleType)
};

struct ExcludingRegimentConfigByShire {
    Ref<UnitSOConfig> Unit;
    std::vector<std::string> ShireIds;
    FIELDS(Unit, ShireIds)
};

/// The authored settings of battles: how abilities look, and parameters that can replace those of the server.
class BattleConfigSettings final : public SettingsBase, public BattleLogic::IAbilitiesDefinition {
public:
    const std::vector<Ref<AbilityViewConfig>>& ViewConfigs() const { return _viewConfigs; }
    const BattleLogic::IDamageEffectivenessSettings& DamageEffectivenessSettings() const {
        return *_damageEffectivenessSettings;
    }
    const IDamageEffectivenessViewSettings& DamageEffectivenessViewSettings() const {
        return *_damageEffectivenessSettings;
    }

    /// Returns the configurations with a view first. If there are two for one type, the first one is used.
    std::vector<Ptr<const BattleLogic::IAbilityDefinition>> CombinedConfigs() const;
    bool Contains(BattleLogic::AbilityTypes type) const override { return GetAbility(type) != nullptr; }
    Ptr<const BattleLogic::IAbilityDefinition> GetAbility(BattleLogic::AbilityTypes type) const override;

    // Returns the parameters from the server, or with _useFrontEndSettings the authored ones in their place.
    Ptr<const BattleLogic::IBattleConfig>
    ComputeBattleConfig(Ptr<const BattleLogic::IBattleConfig> serverJsonSource) const;
    Ptr<const IAbilitiesDefinition> ComputeAbilitiesDefinition(Ptr<const IAbilitiesDefinition> serverDefinition) const;

    std::vector<ExcludingRegimentConfig> GetExcludingRegimentsByBattleType(const std::string& battleType) const;
    std::vector<ExcludingRegimentConfigByShire> GetExcludingRegimentsByShire(const std::string& shireId) const;

    /// Adds what stands at `Abilities/<type>` and `AbilityViews/<type>`, for each ability that has no entry.
    void OnLoaded() override;

    FIELDS(_useFrontEndSettings, _battleParameters, _damageEffectivenessSettings, _viewConfigs, _logicConfigs,
           _excludingRegiments, _excludingRegimentsByShire)

private:
    bool _useFrontEndSettings = false;
    Ref<BattleParameterSettings> _battleParameters;
    Ref<BattleDamageEffectivenessSettings> _damageEffectivenessSettings;
    std::vector<Ref<AbilityViewConfig>> _viewConfigs;
    std::vector<Ref<BattleLogic::BaseAbilitySOConfig>> _logicConfigs;
    std::vector<ExcludingRegimentConfig> _excludingRegiments;
    std::vector<ExcludingRegimentConfigByShire> _excludingRegimentsByShire;
};

}  // namespace Diza
