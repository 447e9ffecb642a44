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
    /// By the identity of the authored parameters; null for any others.
    virtual IAbilityViewConfig* GetViewConfig(const BattleLogic::IAbilityDefinition* logicDefinition) const = 0;
};

/// Files the view configurations of the battle settings. Of two for the same parameters the first counts.
class AbilityViewManager final : public Object, public IAbilityViewManager {
public:
    explicit AbilityViewManager(MasterAssetSettings& settings);

    IAbilityViewConfig* GetViewConfig(const BattleLogic::IAbilityDefinition* logicDefinition) const override;

private:
    std::unordered_map<const BattleLogic::IAbilityDefinition*, Ref<IAbilityViewConfig>> _map;
};

}  // namespace Diza
