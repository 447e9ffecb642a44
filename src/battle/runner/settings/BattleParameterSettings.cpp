#include "battle/runner/settings/BattleParameterSettings.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/features/IFeatureController.h"

namespace Diza {

namespace {

bool HasFeatureFlag(FeatureType feature) {
    const auto* features = MainGameInstaller::TryResolve<IFeatureController>();
    return features && features->IsFeatureUnlocked(feature);
}

}  // namespace

BattleParameterSettings::BattleParameterSettings()
    : IBattleParameterConfig{.ForestDamageReduction = 0.5,
                             .VillageHealBonus = 0.2,
                             .TileHighGroundBonus = 0.5,
                             .SwampDamageFactor = 0.5,
                             .EffectivenessAttackFactor = 0.01,
                             .EffectivenessDefenseFactor = 0.005,
                             .EffectivenessMin = 0.5,
                             .EffectivenessMax = 2,
                             .MinUnitsToBringByPlayer = 3,
                             .MaxUnitsToBringByPlayer = 5,
                             .MaxUnitsToBringByPlayerExtended = 10,
                             .ExtendedSpawnsBattleTypes = {"Stronghold", "Raid"}} {}

BattleLogic::IBattleParameterConfig BattleParameterSettings::Parameters() const {
    IBattleParameterConfig parameters = *this;
    parameters.HasFeatureNewCritCalculationEvo1 = HasFeatureFlag(FeatureType::NewCritCalculationEvo1) &&
                                                  !HasFeatureFlag(FeatureType::NewCritCalculationEvo1Disabled);
    return parameters;
}

OrderedMap<BattleLogic::DamageEffectiveness, std::string> BattleDamageEffectivenessSettings::IconMapping() const {
    OrderedMap<BattleLogic::DamageEffectiveness, std::string> icons;
    for (const auto& [effectiveness, icon] : _iconMapping) icons.Add(effectiveness, icon);
    return icons;
}

}  // namespace Diza
