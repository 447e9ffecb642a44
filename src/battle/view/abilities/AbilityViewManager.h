#pragma once
#include "base/Ref.h"
#include <unordered_map>

namespace BattleLogic {
struct IAbilityDefinition;
}

namespace Diza {

class IAbilityViewConfig;
class MasterAssetSettings;

class IAbilityViewManager {
public:
    virtual ~IAbilityViewManager() = default;
    /// Finds the configuration by the address of the authored parameters. Returns null for any others.
    virtual IAbilityViewConfig* GetViewConfig(const BattleLogic::IAbilityDefinition* logicDefinition) const = 0;
};

/// Indexes the view configurations of the battle settings. If two have the same parameters, the first one counts.
class AbilityViewManager final : public Object, public IAbilityViewManager {
public:
    explicit AbilityViewManager(MasterAssetSettings& settings);

    IAbilityViewConfig* GetViewConfig(const BattleLogic::IAbilityDefinition* logicDefinition) const override;

private:
    std::unordered_map<const BattleLogic::IAbilityDefinition*, Ref<IAbilityViewConfig>> _map;
};

}  // namespace Diza
