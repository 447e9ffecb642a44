/*
 * Lets a caller fill a plain struct and then hands it out through the read-only IUnitStats
 * interface. One macro list creates both fields and getters, so the two can't drift apart.
 */
#pragma once
#include "rules/definitions/AbilityDefinitions.h"
#include "rules/definitions/IUnitDefinition.h"

namespace BattleLogic {

class EmptyAbilityDefinitions final : public IAbilitiesDefinition {
public:
    bool Contains(AbilityTypes) const override { return false; }
    // An empty pointer, in line with Contains, which denies every type.
    Ptr<const IAbilityDefinition> GetAbility(AbilityTypes) const override { return {}; }
};

/// The statistics of a unit that an ability summons.
class UnitStatsSimple final : public IUnitStats {
public:
    struct Values {
// Starts at 0, so a caller sets only the values that differ.
#define STAT(Type, Name) Type Name = 0;
        DEFINED_STATS(STAT)
#undef STAT
        std::vector<std::string> Tags;
        // An empty set instead of a null pointer, so a default unit can be asked for abilities.
        Ptr<const IAbilitiesDefinition> Abilities = Make<EmptyAbilityDefinitions>();
        BattleLogic::MovementType MovementType = BattleLogic::MovementType::Walking;
    };

    explicit UnitStatsSimple(Values values) : _values(std::move(values)) {}

#define STAT(Type, Name) \
    Type Name() const override { return _values.Name; }
    DEFINED_STATS(STAT)
#undef STAT
    const std::vector<std::string>& Tags() const override { return _values.Tags; }
    Ptr<const IAbilitiesDefinition> Abilities() const override { return _values.Abilities; }
    BattleLogic::MovementType MovementType() const override { return _values.MovementType; }

private:
    Values _values;
};

}  // namespace BattleLogic
