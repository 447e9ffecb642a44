#pragma once
#include "visuals/abilities/AbilityViewConfig.h"

namespace Diza {

/// The authored settings of battles.
class BattleConfigSettings final : public SettingsBase {
public:
    const std::vector<Ref<AbilityViewConfig>>& ViewConfigs() const { return _viewConfigs; }

    // PENDING(BattleConfigSettings): the battle parameters, effectiveness settings, excluded regiments and the overlay
    // on the server's configuration

    FIELDS(_viewConfigs, _logicConfigs)

private:
    std::vector<Ref<AbilityViewConfig>> _viewConfigs;
    std::vector<Ref<BaseAbilitySOConfig>> _logicConfigs;  // of abilities without a view configuration
};

}  // namespace Diza
