/*
 * Creates the units of armies and shires from JSON. Both parsers read their text once in the
 * constructor, store the entries by id and refuse duplicates. A request for an id then builds new
 * unit definitions, combining the entry's own data with what the regiment factory supplies. That
 * factory is kept by reference, so it must outlive the parsers.
 */
#include "rules/definitions/parsers/ArmyFactoryJsonParser.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/definitions/parsers/RegimentsFactoryJsonParser.h"
#include "rules/definitions/parsers/battleTexts.h"

namespace BattleLogic {

namespace {

// Never returns, so callers may use a pointer right after the test that led here.
[[noreturn]] void Refuse(std::string_view kind, std::string_view id, std::string_view fault) {
    throw GameError(std::string(kind) + " \"" + std::string(id) + "\" " + std::string(fault));
}

}  // namespace

ArmyFactoryJsonParser::ArmyFactoryJsonParser(std::string_view armiesJson, IUnitDefinitionFactory& regiments)
    : _regiments(regiments) {
    for (NewParsedArmy& army : ReadBattleText<std::vector<NewParsedArmy>>("armies", armiesJson))
        if (!_armies.TryAdd(army.id, army)) Refuse("army", army.id, "stands there twice");
}

std::vector<Ptr<const IUnitDefinition>> ArmyFactoryJsonParser::GetArmyRegiments(std::string_view armyId,
                                                                                bool isHumanPlayer) const {
    const NewParsedArmy* army = _armies.Find(armyId);
    if (!army) Refuse("army", armyId, "is not known");
    // A missing list of regiments is an error, but an empty one gives an army without units.
    if (!army->regiments) Refuse("army", armyId, "has no regiments");
    std::vector<Ptr<const IUnitDefinition>> units;
    // The key is not used; the units come in the order in which the container yields its entries.
    for (const auto& [name, regiment] : *army->regiments)
        units.push_back(CreateUnitDefinition(regiment, isHumanPlayer));
    return units;
}

Ptr<const IUnitDefinition> ArmyFactoryJsonParser::CreateUnitDefinition(const NewParsedArmyRegiment& regiment,
                                                                       bool isHumanPlayer) const {
    // The statistics start at zero and are passed to SetAbilities by reference. The returned
    // regiment definition supplies just the look and the meta-game data.
    const Ptr<UnitStats> stats = Make<UnitStats>();
    const auto definition =
        RegimentsFactoryJsonParser::SetAbilities(_regiments, regiment, isHumanPlayer, regiment.regimentLevel, *stats);
    return Make<UnitDefinition>(stats, definition->ViewDefinition(), definition->MetaGameUnitContext());
}

ShireArmyFactoryJsonParser::ShireArmyFactoryJsonParser(std::string_view shiresJson, IUnitDefinitionFactory& regiments)
    : _regiments(regiments) {
    // Stores the mission even if it is null, so a shire without an army is refused only when its
    // regiments are requested.
    for (const ParsedShire& shire : ReadBattleText<std::vector<ParsedShire>>("shires", shiresJson))
        if (!_missions.TryAdd(shire.id, shire.mission)) Refuse("shire", shire.id, "stands there twice");
}

std::vector<Ptr<const IUnitDefinition>> ShireArmyFactoryJsonParser::GetShireRegiments(std::string_view shireId,
                                                                                      bool isHumanPlayer) const {
    const Ptr<ParsedMission>* mission = _missions.Find(shireId);
    if (!mission) Refuse("shire", shireId, "is not known");
    // The lookup gives a pointer to a pointer: the first test was for an unknown shire, this one
    // is for a null mission or a missing army.
    if (!*mission || !(*mission)->army) Refuse("shire", shireId, "has no army");
    std::vector<Ptr<const IUnitDefinition>> units;
    for (const NewParsedArmyRegiment& regiment : *(*mission)->army)
        units.push_back(CreateUnitDefinition(regiment, isHumanPlayer));
    return units;
}

Ptr<const IUnitDefinition> ShireArmyFactoryJsonParser::CreateUnitDefinition(const NewParsedArmyRegiment& regiment,
                                                                            bool isHumanPlayer) const {
    // Levels below 1 count as 1, so an entry with level 0 is built as level 1.
    const int level = std::max(1, regiment.level);
    const Ptr<UnitStats> stats = Make<UnitStats>();
    const auto definition =
        RegimentsFactoryJsonParser::SetAbilities(_regiments, regiment, isHumanPlayer, level, *stats);
    // The look gets the same level that was used for the statistics, in a copy, so the regiment's
    // own view keeps its level.
    return Make<UnitDefinition>(stats, Make<UnitViewWithLevel>(*definition->ViewDefinition(), level),
                                definition->MetaGameUnitContext());
}

}  // namespace BattleLogic
