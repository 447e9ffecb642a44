/*
 * Maps every ability type to its class, icon number and maker function, and creates abilities for
 * units through that table. Describe works out each row at compile time from AbilityClassOf, and
 * the number of the type is the index of its row. Creation runs from Create through the checks on
 * the row to MakeAbility, which builds the object among the unit's objects. For a type without a
 * row, the lookups of class and icon and CanCreate give an empty answer, while the other queries
 * by type and both creators throw DizaGameModelException.
 */
#include "rules/abilities/AbilitiesManager.h"
#include "rules/abilities/all.h"  // written by the build
#include "rules/definitions/AbilityTypes.h"
#include "rules/logic/DizaGameModelException.h"

namespace BattleLogic {

namespace {

// One row of the table. `make` is null if the constructor needs more than a unit, parameters and
// the state.
struct AbilityClass {
    int icon;
    const std::type_info* type;
    bool isActive;
    bool needsParameters;
    IAbility& (*make)(BaseUnit& unit, const Ptr<const IAbilityDefinition>& definition, DizaBattleState& state);
};

[[noreturn]] void Refuse(const std::type_info& ability, const std::string& reason) {
    throw DizaGameModelException(ReadableName(ability.name()) + " " + reason);
}

std::string ClassOf(const IAbilityDefinition& definition) { return ReadableName(typeid(definition).name()); }

/// An ability's parameters, which become a Ptr to the class that its constructor takes.
struct GivenParameters {
    // Both members are references, so this object must not outlive the call it is passed to.
    const std::type_info& ability;
    const Ptr<const IAbilityDefinition>& definition;

    // The compiler takes Definition from the parameter type of the ability's constructor, so
    // MakeAbility need not name it. A null definition passes through as null; only an object of
    // the wrong class is refused.
    template <class Definition>
    operator Ptr<const Definition>() const {
        Ptr<const Definition> parameters = definition.As<const Definition>();
        if (definition && !parameters) Refuse(ability, "cannot use " + ClassOf(*definition));
        return parameters;
    }
};

/// Whether the constructor of A takes such a unit, such parameters and the battle's state.
template <class A, class Unit, class Parameters = GivenParameters>
constexpr bool IsMadeFrom = std::is_constructible_v<A, Unit&, Parameters, DizaBattleState&>;

template <class A, class Unit>
IAbility& MakeAbility(BaseUnit& unit, const Ptr<const IAbilityDefinition>& definition, DizaBattleState& state) {
    // Describe chooses BaseUnit or SimpleRanged as Unit. An ability that needs a SimpleRanged
    // refuses other units here, before anything is made.
    const Link<Unit> owner = Link<BaseUnit>(unit).As<Unit>();
    if (!owner) Refuse(typeid(A), "cannot belong to " + unit.ToString());
    A& ability = unit.Objects().Make<A>(*owner, GivenParameters{typeid(A), definition}, state);
    ability.SetParameters(definition);
    return ability;
}

/// Whether there is an ABILITY(…) for AbilityClassOf<type>.
template <class Row>
constexpr bool IsWritten = requires { sizeof(Row); };

template <AbilityTypes type>
AbilityClass Describe() {
    using Row = AbilityClassOf<type>;
    // The condition is tested twice on purpose: the assertion gives the readable message, and the
    // `if constexpr` below keeps the body from adding errors of its own.
    static_assert(IsWritten<Row>, "no header in src/rules/abilities has an ABILITY(…) of this type");
    // A constructor that accepts any BaseUnit is preferred; otherwise the unit has to be a
    // SimpleRanged.
    if constexpr (IsWritten<Row>) {
        using A = typename Row::Ability;
        using Unit = std::conditional_t<IsMadeFrom<A, BaseUnit>, BaseUnit, SimpleRanged>;
        // A Ptr to the plain interface fits only a constructor that asks for no special parameter
        // class. One that takes a Ptr to its own definition class fails this test, and so
        // needsParameters becomes true.
        AbilityClass made{Row::icon, &typeid(A), std::is_base_of_v<IActiveAbility, A>,
                          !IsMadeFrom<A, Unit, Ptr<const IAbilityDefinition>>, nullptr};
        if constexpr (IsMadeFrom<A, Unit>)
            made.make = &MakeAbility<A, Unit>;
        else
            static_assert(std::is_base_of_v<ISpawnAbility, A> || std::is_base_of_v<ISpawnAbilityView, A>,
                          "the constructor must take a unit, a Ptr to the parameters and the battle's state; only what "
                          "spawns regiments needs more, and is made by the battle factory");
        return made;
    }
}

/// The classes of all types, in their order.
const std::vector<AbilityClass>& Classes() {
    // Built on the first call and then shared. The sequence runs from 0 to just before None, so
    // the types must be numbered without gaps and None must follow the last real one. A gap would
    // stop the build in Describe.
    static const std::vector<AbilityClass> classes = []<size_t... i>(std::index_sequence<i...>) {
        return std::vector{Describe<static_cast<AbilityTypes>(i)>()...};
    }(std::make_index_sequence<static_cast<size_t>(AbilityTypes::None)>());
    return classes;
}

/// Returns null for None and what is no type.
const AbilityClass* Find(AbilityTypes type) {
    // A negative value turns into a huge index, so the one comparison below covers both ends.
    const auto index = static_cast<size_t>(type);
    return index < Classes().size() ? &Classes()[index] : nullptr;
}

const AbilityClass& Get(AbilityTypes type) {
    if (const AbilityClass* found = Find(type)) return *found;
    throw DizaGameModelException("There is no ability of kind " + std::to_string(static_cast<int>(type)) + " " +
                                 std::string(NameOf(type)));
}

IAbility& Create(AbilityTypes type, bool active, BaseUnit& unit, const Ptr<const IAbilityDefinition>& definition,
                 DizaBattleState& state) {
    const AbilityClass& ability = Get(type);
    // Both checks come before `make`, so a refused call leaves nothing behind in the unit.
    if (ability.isActive != active) Refuse(*ability.type, active ? "is not an active ability" : "is not passive");
    if (!ability.make) Refuse(*ability.type, "needs more than parameters");
    return ability.make(unit, definition, state);
}

}  // namespace

// Counts through the enum up to, but without, Last. It does not consult the table, whose end is
// None.
std::vector<AbilityTypes> AbilitiesManager::GetAllAbilitiyTypes() {
    std::vector<AbilityTypes> types;
    for (int value = 0; value < static_cast<int>(AbilityTypes::Last); ++value)
        types.push_back(static_cast<AbilityTypes>(value));
    return types;
}

const std::type_info* AbilitiesManager::GetAbilityType(AbilityTypes ability) {
    const AbilityClass* found = Find(ability);
    return found ? found->type : nullptr;
}

std::optional<int> AbilitiesManager::IconNumber(AbilityTypes ability) {
    const AbilityClass* found = Find(ability);
    return found ? std::optional(found->icon) : std::nullopt;
}

AbilityTypes AbilitiesManager::GetAbilityEnum(const std::type_info& abilityClass) {
    // Compares the type_info objects by value, since one class may have several of them at
    // different addresses. Only the exact class matches, not a derived one, and the first row wins
    // if two types share a class. With 3 rows and no match, the search ends at index 3, which is
    // None.
    const auto isIt = [&](const AbilityClass& known) { return *known.type == abilityClass; };
    return static_cast<AbilityTypes>(std::ranges::find_if(Classes(), isIt) - Classes().begin());  // None is the end
}

bool AbilitiesManager::CanCreate(AbilityTypes abilityType) {
    // Also false for a type that has a row but no maker, so a caller can ask first instead of
    // catching the exception from Create.
    const AbilityClass* found = Find(abilityType);
    return found && found->make;
}

bool AbilitiesManager::IsActiveAbility(AbilityTypes abilityType) { return Get(abilityType).isActive; }

bool AbilitiesManager::NeedsParameters(AbilityTypes abilityType) { return Get(abilityType).needsParameters; }

IActiveAbility& AbilitiesManager::CreateActiveAbility(AbilityTypes abilityType, BaseUnit& unit,
                                                      const Ptr<const IAbilityDefinition>& definition,
                                                      DizaBattleState& state) {
    // The cast succeeds because Create has refused every class that does not derive from
    // IActiveAbility.
    return dynamic_cast<IActiveAbility&>(Create(abilityType, true, unit, definition, state));
}

IPassiveAbility& AbilitiesManager::CreatePassiveAbility(AbilityTypes abilityType, BaseUnit& unit,
                                                        const Ptr<const IAbilityDefinition>& definition,
                                                        DizaBattleState& state) {
    // Create has only ruled out active abilities here. A passive class must therefore derive from
    // IPassiveAbility, or the cast throws std::bad_cast.
    return dynamic_cast<IPassiveAbility&>(Create(abilityType, false, unit, definition, state));
}

}  // namespace BattleLogic
