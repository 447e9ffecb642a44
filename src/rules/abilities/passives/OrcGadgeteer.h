/*
 * Declares the settings of a passive damage bonus, their configurable form and the ability that
 * applies them. The definition's values are copied into constants of the ability, which then works
 * without the definition. What changes during a battle is the map of strengthened units, kept up
 * to date by the private handlers.
 */
#pragma once
#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilitySOConfig.h"

namespace BattleLogic {

struct IOrcGadgeteerDefinition : IAbilityDefinition {
    double MultiplierBonus = 0;
    std::vector<std::string> AffectedPlayerRegiments;
    std::vector<int> AffectedSpecies;  // values of SpecieTypes

    Value::List Numbers() const override { return {Percent(MultiplierBonus)}; }
};

class OrcGadgeteerSOConfig final : public AbilitySOConfig<IOrcGadgeteerDefinition, AbilityTypes::OrcGadgeteer> {
public:
    // Replaces the definition's default of 0, so a configuration that doesn't set the bonus gives
    // 0.05.
    OrcGadgeteerSOConfig() { MultiplierBonus = 0.05; }
    FIELDS_OF(BaseAbilitySOConfig, (MultiplierBonus, "_multiplierBonus"),
              (AffectedPlayerRegiments, "_affectedPlayerRegiments"), (AffectedSpecies, "_affectedSpecies"))
};

/// Strengthens the attacks of its own unit and of certain allied regiments and species, as long as the unit is on the
/// board.
class OrcGadgeteer final : public Ability, public IPassiveAbility {
public:
    // The definition must not be null, because its fields are read here at once.
    OrcGadgeteer(BaseUnit& unit, Ptr<const IOrcGadgeteerDefinition> definition, DizaBattleState& state)
        : OrcGadgeteer(state, unit, definition->MultiplierBonus, definition->AffectedPlayerRegiments,
                       definition->AffectedSpecies) {}
    OrcGadgeteer(DizaBattleState& state, BaseUnit& unit, double damageBonus,
                 std::vector<std::string> affectedPlayerRegiments, std::vector<int> affectedSpecies);

    const double DamageBonus;
    const std::vector<std::string> AffectedPlayerRegiments;  // regiment ids
    const std::vector<int> AffectedSpecies;

    AbilityTypes Type() const override { return AbilityTypes::OrcGadgeteer; }

private:
    void SetUp();
    bool Affects(BaseUnit& unit) const;
    void OnUnitSpawned(TileObject& object);
    void OnUnitRemoved(TileObject& object);
    void OnOwningUnitRemoved();

    // Holds the units that carry the bonus now. The same modifier object that was added has to be
    // passed to RemoveDamageBonus, so it is kept here.
    OrderedMap<Link<BaseUnit>, Ptr<IDamagePartModifier>> _buffedUnits;
};
ABILITY(OrcGadgeteer, OrcGadgeteer, 33)

}  // namespace BattleLogic
