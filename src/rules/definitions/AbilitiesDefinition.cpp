#include "rules/definitions/AbilitiesDefinition.h"
#include "base/numbers.h"
#include "base/text.h"
#include "rules/definitions/AbilityTypes.h"

namespace BattleLogic {

namespace {

/// Parses the name or the number of an ability type. Returns None for anything else.
AbilityTypes KindNamed(std::string_view name) {
    AbilityTypes type = AbilityTypes::None;
    if (const auto value = ParseInt(name))
        type = static_cast<AbilityTypes>(*value);
    else
        Parse(Trim(name), type);
    return type >= AbilityTypes::PhysicalAttack && type < AbilityTypes::None ? type : AbilityTypes::None;
}

}  // namespace

AbilitiesDefinition::AbilitiesDefinition(const std::vector<std::string>& names) {
    for (const std::string& name : names) {
        if (name == "RainOfFireNPC") {
            AddAbility(Make<AbilityDefinition>(AbilityTypes::RainOfFire, DamageType::Magical));
            continue;
        }
        const AbilityTypes type = KindNamed(name);
        if (type != AbilityTypes::None) _abilities.TryAdd(type, Make<AbilityDefinition>(type, DamageType::Magical));
    }
}

void AbilitiesDefinition::AddAbility(Ptr<const IAbilityDefinition> ability) {
    const AbilityTypes type = ability->Type;
    _abilities.Add(type, std::move(ability));
}

void AbilitiesDefinition::SetAbility(Ptr<const IAbilityDefinition> ability) {
    const AbilityTypes type = ability->Type;
    _abilities.Set(type, std::move(ability));
}

bool CombinedAbilitiesDefinition::Contains(AbilityTypes type) const {
    return (_first && _first->Contains(type)) || (_second && _second->Contains(type));
}

Ptr<const IAbilityDefinition> CombinedAbilitiesDefinition::GetAbility(AbilityTypes type) const {
    if (_first)
        if (Ptr<const IAbilityDefinition> ability = _first->GetAbility(type)) return ability;
    return _second ? _second->GetAbility(type) : Ptr<const IAbilityDefinition>();
}

}  // namespace BattleLogic
