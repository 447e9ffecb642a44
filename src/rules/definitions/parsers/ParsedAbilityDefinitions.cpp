/*
 * Finds an ability's parameters by its type, through a switch with one case per row of
 * PARSED_ABILITIES. Types without a row give null.
 */
#include "rules/definitions/parsers/ParsedAbilityDefinitions.h"
#include "rules/definitions/AbilityTypes.h"

namespace BattleLogic {

void ParsedUnholyRiftDefinition::FillCounterSpawns() {
    CounterSpawns = {{UnitClass::Archer, ArcherCounterSpawns},
                     {UnitClass::Guardian, GuardianCounterSpawns},
                     {UnitClass::LightCavalry, CavalryCounterSpawns},
                     {UnitClass::Mage, MageCounterSpawns},
                     {UnitClass::Pike, PikeCounterSpawns}};
}

Ptr<const IAbilityDefinition> ParsedAbilitiesConfig::GetAbility(AbilityTypes type) const {
    // Reading fills only the five separate lists. They are combined at the first lookup;
    // afterwards CounterSpawns has five entries, even if the lists are empty.
    if (type == AbilityTypes::UnholyRift && UnholyRiftConfig && UnholyRiftConfig->CounterSpawns.IsEmpty())
        UnholyRiftConfig->FillCounterSpawns();
    switch (type) {
#define ROW(Kind, Key, Record) \
    case AbilityTypes::Kind:   \
        return Key;
        PARSED_ABILITIES(ROW)
#undef ROW
    default:
        return {};
    }
}

}  // namespace BattleLogic
