#pragma once
#include "battle/definitions/AbilityDefinitions.h"

namespace BattleLogic {

/// Says only that a unit has an ability: the parameters are those of the battle.
struct AbilityDefinition final : IAbilityDefinition {
    AbilityDefinition() = default;
    using IAbilityDefinition::IAbilityDefinition;
    explicit AbilityDefinition(const IAbilityDefinition& from) : IAbilityDefinition(from.Type, from.DamageType) {}
};

/// The abilities of one unit, each under its own kind.
class AbilitiesDefinition final : public IAbilitiesDefinition {
public:
    AbilitiesDefinition() = default;
    /// By the names of their kinds, magical and without parameters. Names that are none are left out, and so are
    /// repeated ones.
    explicit AbilitiesDefinition(const std::vector<std::string>& names);

    bool Contains(AbilityTypes type) const override { return _abilities.Has(type); }
    Ptr<const IAbilityDefinition> GetAbility(AbilityTypes type) const override { return _abilities.Get(type); }
    /// An error when the kind is there.
    void AddAbility(Ptr<const IAbilityDefinition> ability);
    void SetAbility(Ptr<const IAbilityDefinition> ability);

private:
    OrderedMap<AbilityTypes, Ptr<const IAbilityDefinition>> _abilities;
};

/// The first, and the second for what the first doesn't know. Either may be none.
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
