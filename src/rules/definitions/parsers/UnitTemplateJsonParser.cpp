/*
 * Turns the unit templates into finished definitions when the parser is constructed, stored by id
 * and then by level, so that a later request is a mere lookup. The levels of a template share one
 * statistics object and differ in their portrait frames. The side test for units also lives here,
 * and RegimentsFactoryJsonParser inherits it. It relies on UnitSide, which the views built here
 * don't set but those of regiments do.
 */
#include "rules/definitions/parsers/UnitTemplateJsonParser.h"
#include "base/fields.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/definitions/UnitStats.h"
#include "rules/definitions/parsers/battleTexts.h"
#include "rules/logic/units/BaseUnit.h"

namespace BattleLogic {

namespace {

struct NewParsedUnitTemplateLevel {
    int stackSize = 0;
    int hp = 0;
    int move = 0;
    int range = 0;
    int armor = 0;
    int resistance = 0;
    int minA = 0;
    int maxA = 0;
    int attackRating = 0;
    int criticalBonus = 0;
    double criticalChance = 0;
    double decimate = 0;

    FIELDS(stackSize, hp, move, range, armor, resistance, minA, maxA, attackRating, criticalBonus, criticalChance,
           decimate)
};

struct LevelInfo {
    int level = 0;
    std::string artFrameId;
    std::string artFrameRarity;

    FIELDS(level, artFrameId, artFrameRarity)
};

// The pointer and the optional let the constructor tell absent parts from present ones. An absent
// list of levels is an error, while an empty one is accepted.
struct NewParsedUnitTemplate {
    std::string id;
    std::string baseClass;
    Ptr<NewParsedUnitTemplateLevel> initialStats;
    std::optional<std::vector<LevelInfo>> levels;

    FIELDS(id, baseClass, initialStats, levels)
};

// The names must match exactly, including case, and some differ from the enumerators: "Ranged"
// gives Archer and "LightCavalry" gives Cavalry. An unknown class gives Undefined instead of an
// error.
UnitTypes TypeOf(std::string_view baseClass) {
    static constexpr std::pair<std::string_view, UnitTypes> types[] = {
        {"Guardian", UnitTypes::Guardian}, {"Ranged", UnitTypes::Archer},
        {"Warrior", UnitTypes::Warrior},   {"LightCavalry", UnitTypes::Cavalry},
        {"Mage", UnitTypes::Mage},         {"Pike", UnitTypes::Pike},
        {"Boss", UnitTypes::Boss},
    };
    for (const auto& [name, type] : types)
        if (name == baseClass) return type;
    return UnitTypes::Undefined;
}

// Sets numbers only. Abilities, tags and movement type are added by RegimentsFactoryJsonParser to
// its own copy.
Ptr<const IUnitStats> StatsOf(const NewParsedUnitTemplateLevel& from) {
    const Ptr<UnitStats> stats = Make<UnitStats>();
    stats->SetMovement(from.move);
    stats->SetRange(from.range);
    stats->SetStackSize(from.stackSize);
    stats->SetAttack(from.attackRating);
    stats->SetHP(from.hp);
    stats->SetDamageMin(from.minA);
    stats->SetDamageMax(from.maxA);
    stats->SetDefense(from.armor);
    stats->SetResist(from.resistance);
    stats->SetCriticalHitBonusDamage(from.criticalBonus);
    stats->SetCriticalHitChance(from.criticalChance);
    stats->SetDecimateBonus(from.decimate);
    return stats;
}

// A unit without a definition or a view belongs to neither side, so it is neither a player's nor
// an enemy's regiment.
bool IsOfSide(const BaseUnit& unit, std::string_view side) {
    const Ptr<const IUnitDefinition>& definition = unit.UnitDefinition();
    const auto view = definition ? definition->ViewDefinition() : Ptr<const IUnitViewDefinition>();
    return view && view->UnitSide == side;
}

}  // namespace

bool JsonUnitDefinitionFactory::IsPlayerRegiment(const BaseUnit& unit) const { return IsOfSide(unit, "user"); }
bool JsonUnitDefinitionFactory::IsEnemyRegiment(const BaseUnit& unit) const { return IsOfSide(unit, "npc"); }

UnitTemplateJsonParser::UnitTemplateJsonParser(std::string_view templatesJson) {
    for (const auto& from : ReadBattleText<std::vector<NewParsedUnitTemplate>>("unit templates", templatesJson)) {
        if (!from.initialStats) throw GameError("unit template \"" + from.id + "\" has no initialStats");
        if (!from.levels) throw GameError("unit template \"" + from.id + "\" has no levels");
        const Ptr<const IUnitStats> stats = StatsOf(*from.initialStats);
        for (const LevelInfo& level : *from.levels) {
            const Ptr<IUnitViewDefinition> view = Make<IUnitViewDefinition>();
            view->Type = TypeOf(from.baseClass);
            view->PortraitFrame = level.artFrameId;
            view->PortraitFrameRarity = level.artFrameRarity;
            // The entry for an id is created only here, inside the loop, so a template with an
            // empty list of levels stays unknown and each stored map has at least one level. For a
            // repeated level the first entry stays.
            _templates[from.id].TryAdd(level.level, Make<BattleLogic::UnitDefinition>(stats, view));
        }
    }
}

Ptr<const IUnitDefinition> UnitTemplateJsonParser::getUnitDefinition(std::string_view id, int level, bool) {
    const auto* levels = _templates.Find(id);
    if (!levels || (level < 1 && level != -1)) return {};
    // Level -1 takes the first position, not the lowest number: for levels listed as 3, 1, 2 it
    // returns level 3. ItemAt(0) needs a map that isn't empty, which the constructor ensures.
    return level == -1 ? levels->ItemAt(0).second : levels->Get(level);
}

}  // namespace BattleLogic
