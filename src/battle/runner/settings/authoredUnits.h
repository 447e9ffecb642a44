#pragma once
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/definitions/IBattleDefinition.h"

// Authored sides and units, for developers' battles and for the lists of excluded regiments.
namespace Diza {

struct MonoPlayerConfiguration;

/// The abilities of one authored unit.
class AbilitiesSOConfig final : public SettingsBase {
public:
    /// Throws if two abilities have the same type.
    Ptr<const BattleLogic::IAbilitiesDefinition> Definition() const;
    FIELDS(_abilities)

private:
    std::vector<Ref<BattleLogic::BaseAbilitySOConfig>> _abilities;
};

/// A regiment of the configuration with an authored stack size and abilities.
class UnitSOConfig final : public SettingsBase {
public:
    const std::string& UnitId() const { return _regimentId; }
    /// Uses the unit factory of the battle that is being built.
    Ptr<const BattleLogic::IUnitDefinition> Definition() const;
    FIELDS(_regimentId, _level, _abilities, _stackSize)

private:
    std::string _regimentId;
    int _level = 0;
    Ref<AbilitiesSOConfig> _abilities;
    int _stackSize = 20;
};

class PlayerSOConfig final : public SettingsBase {
public:
    Ptr<MonoPlayerConfiguration> Definition() const;
    FIELDS(_type, _placement, _units)

private:
    BattleLogic::PlayerTypes _type = BattleLogic::PlayerTypes::Human;
    BattleLogic::PlacementTypes _placement = BattleLogic::PlacementTypes::Auto;
    std::vector<Ref<UnitSOConfig>> _units;
};

}  // namespace Diza
