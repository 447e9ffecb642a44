/*
 * Reads the battle configuration from one JSON text and rejects abilities whose damage type has no
 * name. The constructor parses into the server's record, checks its abilities, and only then
 * copies the values into itself.
 */
#include "rules/definitions/parsers/BattleConfigJsonParser.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/definitions/parsers/ParsedAbilityDefinitions.h"
#include "rules/definitions/parsers/battleTexts.h"

namespace BattleLogic {

namespace {

void CheckDamageTypes(const IAbilitiesDefinition& abilities) {
    for (int value = 0; value < static_cast<int>(AbilityTypes::Last); ++value) {
        const auto type = static_cast<AbilityTypes>(value);
        // An ability that the configuration doesn't contain is null here and passes the check.
        if (const auto ability = abilities.GetAbility(type); ability && !HasName(ability->DamageType))
            throw Diza::JsonException("AbilitiesConfig: " + std::string(NameOf(type)) + " has an unknown damageType, " +
                                      std::to_string(static_cast<int>(ability->DamageType)));
    }
}

}  // namespace

BattleConfigJsonParser::BattleConfigJsonParser(std::string_view gameConfigJson) {
    const auto parsed = ReadBattleText<ParsedBattleConfig>("battle configuration", gameConfigJson);
    if (parsed.AbilitiesConfig) CheckDamageTypes(*parsed.AbilitiesConfig);
    // Copies just the part that both types share, so DecimateFactor stays behind. The abilities
    // have a pointer of their own in the parsed record and need the separate assignment below.
    static_cast<IBattleParameterConfig&>(*this) = parsed;
    AbilitiesConfig = parsed.AbilitiesConfig;
}

}  // namespace BattleLogic

template const base::Kind& base::KindOf<BattleLogic::ParsedBattleConfig>();
