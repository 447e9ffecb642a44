#pragma once
#include "rules/definitions/AbilityDefinitions.h"

namespace BattleLogic {

/// States only that a unit has an ability. The parameters are those of the battle.
struct AbilityDefinition final : IAbilityDefinition {
    AbilityDefinition() = default;
    using IAbilityDefinition::IAbilityDefinition;
    explicit AbilityDefinition(const IAbilityDefinition& from) : IAbilityDefinition(from.Type, from.DamageType) {}
};

/// The abilities of one unit, at most one for each type.
class AbilitiesDefinition final : public IAbilitiesDefinition {
public:
    AbilitiesDefinition() = default;
    /// Adds an ability for each type that is named, with magical damage and without parameters. Ignores unknown and
    /// repeated names.
    explicit AbilitiesDefinition(const std::vector<std::string>& names);

    bool Contains(AbilityTypes type) const override { return _abilities.Has(type); }
    Ptr<const IAbilityDefinition> GetAbility(AbilityTypes type) const override { return _abilities.Get(type); }
    /// Throws if there is already an ability of this type.
    void AddAbility(Ptr<const IAbilityDefinition> ability);
    void SetAbility(Ptr<const IAbilityDefinition> ability);

private:
    OrderedMap<AbilityTypes, Ptr<const IAbilityDefinition>> _abilities;
};

/// Looks up abilities in the first definition, and then in the second one. Either may be null.
class CombinedAbilitiesDefinition final : public IAbilitiesDefinition {
public:
    CombinedAbilitiesDefinition(Ptr<const IAbilitiesDefinition> first, Ptr<const IAbilitiesDefinition> second)
        : _first(std::move(first)), _second(std::move(second)) {}

    bool Contains(AbilityTypes type) const override;
    Ptr<const IAbilityDefinition> GetAbility(AbilityTypes type) const override;

private:
    Ptr<const IAbilitiesDefinition> _first;
    Ptr<const IAbilitiesDefinition> _second;
};

}  // namespace BattleLogic
