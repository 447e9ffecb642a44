#pragma once
#include "rules/abilities/IAbility.h"
#include "rules/definitions/AbilityDefinitions.h"
#include <typeinfo>

namespace BattleLogic {

/// Knows the class of each ability type, and creates abilities from their parameters. It finds the classes by the
/// ABILITY(…) below each of them.
class AbilitiesManager {
public:
    // The names of the default attacks in the templates of regiments.
    static constexpr std::string_view PhysicalAttack = "PhysicalAttack";
    static constexpr std::string_view PhysicalAttackArcher = "PhysicalAttackArcher";
    static constexpr std::string_view MagicalAttack = "MagicalAttack";
    static constexpr std::string_view MovementTypeWalking = "Walking";

    /// Returns all types in ascending order, including None.
    static std::vector<AbilityTypes> GetAllAbilitiyTypes();
    /// Returns null for None.
    static const std::type_info* GetAbilityType(AbilityTypes ability);
    /// Returns the number of the ability's icon: 7 is "AB07", 0 an ordinary attack, -1 a magical one. Returns nothing
    /// for None.
    static std::optional<int> IconNumber(AbilityTypes ability);
    /// Returns the type of exactly this class, or None.
    static AbilityTypes GetAbilityEnum(const std::type_info& abilityClass);
    /// Returns true if a unit, parameters and the battle's state are enough to create this ability. Other types can
    /// only be created by the battle factory or by abilities that spawn units.
    static bool CanCreate(AbilityTypes abilityType);
    /// Throws for None.
    static bool IsActiveAbility(AbilityTypes abilityType);
    /// Returns true if the ability has a parameter class of its own. It can't work without such parameters.
    static bool NeedsParameters(AbilityTypes abilityType);

    /// Creates an ability without adding it to the unit's lists. The parameters may be null. Throws if there is no such
    /// class, or if it needs another class of unit or parameters.
    static IActiveAbility& CreateActiveAbility(AbilityTypes abilityType, BaseUnit& unit,
                                               const Ptr<const IAbilityDefinition>& definition, DizaBattleState& state);
    static IPassiveAbility& CreatePassiveAbility(AbilityTypes abilityType, BaseUnit& unit,
                                                 const Ptr<const IAbilityDefinition>& definition,
                                                 DizaBattleState& state);
};

}  // namespace BattleLogic
