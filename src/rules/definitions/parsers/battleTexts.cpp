/*
 * Creates the exceptions of ReadBattleText, whose messages begin with the name of the text.
 */
#include "rules/definitions/parsers/battleTexts.h"

namespace BattleLogic {

void ThrowBadText(std::string_view name, const Diza::JsonException& fault) {
    Diza::JsonException named(std::string(name) + ": " + fault.Message());
    // The new exception starts without the details of `fault`, so they are copied over.
    for (const auto& [key, value] : fault.Data()) named.AddData(key, value);
    throw named;
}

void ThrowAbsentText(std::string_view name) { throw Diza::JsonException(std::string(name) + ": the text is empty"); }

}  // namespace BattleLogic
