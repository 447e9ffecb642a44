/*
 * Scales statistics by level with named tables of factors, which are read once from JSON and then
 * looked up by name.
 */
#include "rules/definitions/LevelTableScaler.h"
#include "rules/definitions/parsers/battleTexts.h"

namespace BattleLogic {

double LevelTableScaler::Apply(double statValue, int level) const {
    // With the factors 1 and 1.5, level 2 multiplies by 1.5, while levels 0 and 3 return the value
    // unchanged.
    if (level < 1 || static_cast<size_t>(level) > _factors.size()) return statValue;
    return statValue * _factors[static_cast<size_t>(level) - 1];
}

ScalarTableJsonParser::ScalarTableJsonParser(std::string_view json)
    : ScalarTableJsonParser(ReadBattleText<std::vector<ParsedScalarTable>>("scalar tables", json)) {}

ScalarTableJsonParser::ScalarTableJsonParser(const std::vector<ParsedScalarTable>& tables) {
    for (const ParsedScalarTable& table : tables)
        if (!_functions.TryAdd(table.scalarMapName, LevelTableScaler(table.scalarLvl)))
            throw GameError("scalar table \"" + table.scalarMapName + "\" stands there twice");
}

// The result refers to an entry of this parser, so it must not be used after the parser is gone.
const ILevelScaleFunction& ScalarTableJsonParser::getScaleFunctionNamed(std::string_view name) const {
    const LevelTableScaler* function = _functions.Find(name);
    return function ? *function : _functions.At("None");
}

}  // namespace BattleLogic
