#pragma once
#include "battle/abilities/IAbility.h"
#include "battle/definitions/AbilityDefinitions.h"
#include <typeinfo>

namespace BattleLogic {

/// Knows the class of each kind of ability, and makes abilities from their parameters. A new ability needs a row in the
/// table of the .cpp.
class AbilitiesManager {
public:
    // The default attacks as the templates of regiments name them.
    static constexpr std::string_view PhysicalAttack = "PhysicalAttack";
    static constexpr std::string_view PhysicalAttackArcher = "PhysicalAttackArcher";
    static constexpr std::string_view MagicalAttack = "MagicalAttack";
    static constexpr std::string_view MovementTypeWalking = "Walking";

    /// All kinds in ascending order, None included.
    static std::vector<AbilityTypes> GetAllAbilitiyTypes();
    /// The class, or null for what has none.
    static const std::type_info* GetAbilityType(AbilityTypes ability);
    /// The kind of exactly this class, or None.
    static AbilityTypes GetAbilityEnum(const std::type_info& abilityClass);
    /// Whether unit, parameters and state are enough to make one. Some kinds are made by whoever builds or spawns
    /// units.
    static bool CanCreate(AbilityTypes abilityType);
    /// An error for a kind without a class.
    static bool IsActiveAbility(AbilityTypes abilityType);
    /// Whether its parameters have a class of their own, without which it cannot work.
    static bool NeedsParameters(AbilityTypes abilityType);

    /// The parameters may be none. The unit's lists stay as they are. An error when there is no such class, or when it
    /// wants another unit or other parameters.
    static IActiveAbility& CreateActiveAbility(AbilityTypes abilityType, BaseUnit& unit,
                                               const Ptr<const IAbilityDefinition>& definition, DizaBattleState& state);
    static IPassiveAbility& CreatePassiveAbility(AbilityTypes abilityType, BaseUnit& unit,
                                                 const Ptr<const IAbilityDefinition>& definition,
                                                 DizaBattleState& state);
};

}  // namespace BattleLogic
