#include "features/events/urns/battle/ZerudEventAbilityConfig.h"
#include "base/numbers.h"

namespace Diza {

Ptr<const BattleLogic::IAbilityDefinition> ZerudEventAbilityConfig::Definition() const {
    if (_definition) return _definition;
    _definition = Make<BattleLogic::IAttackAndSpawnDefinition>();
    _definition->Type = Type();
    _definition->DamageType = DamageType();
    _definition->Range = _range;
    _definition->DamagePercentage = _damagePercentage;
    _definition->StackSizeModifier = 1;
    _definition->SpawnDefinitions = UsableSpawns(SpawnDefinitions);
    return _definition;
}

BattleLogic::IAttackAndSpawnStarDefinition ZerudEventAbilityConfig::DefinitionFor(int starLevel) const {
    constexpr int weakest = 2;
    const auto usable = UsableSpawns(SpawnDefinitions);
    const int last = static_cast<int>(usable.size()) - 1;
    if (last < weakest) throw GameError("ZerudEventAbilityConfig needs three spawn definitions");
    return usable[std::clamp(starLevel, weakest, last)];
}

int ZerudEventAbilityConfig::StackSizeOf(std::string_view regimentId, float averageArmyScore) const {
    const RegimentOverrideConfig* config = OverrideOf(regimentId);
    if (!config || config->BaseArmyScore <= 0) return MinimumStackSize;
    const int soldiers = Truncate(std::ceil(averageArmyScore / config->BaseArmyScore));
    return std::max(MinimumStackSize, std::min(soldiers, MaximumStackSize));
}

const ZerudEventAbilityConfig::RegimentOverrideConfig*
ZerudEventAbilityConfig::OverrideOf(std::string_view regimentId) const {
    const auto found = std::ranges::find(RegimentOverrideConfigs, regimentId, &RegimentOverrideConfig::RegimentId);
    return found == RegimentOverrideConfigs.end() ? nullptr : &*found;
}

}  // namespace Diza
