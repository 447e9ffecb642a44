#include "battle/runner/environment/EnvironmentFactory.h"
#include "frame/naming/LoadingConstants.h"
#include "rules/definitions/UnitStats.h"
#include "rules/definitions/parsers/RegimentsFactoryJsonParser.h"
#include "rules/definitions/parsers/battleTexts.h"

namespace Diza {

using namespace BattleLogic;

EnvironmentFactory::EnvironmentFactory(const std::vector<Ptr<ParsedEnvironmentItem>>& parsedItems) {
    for (const Ptr<ParsedEnvironmentItem>& item : parsedItems)
        if (!_items.TryAdd(item->id, item)) throw GameError("environment item \"" + item->id + "\" stands there twice");
}

EnvironmentFactory::EnvironmentFactory(std::string_view itemsJson)
    : EnvironmentFactory(ReadBattleText<std::vector<Ptr<ParsedEnvironmentItem>>>("environment items", itemsJson)) {}

Ptr<IEnvironmentDefinition> EnvironmentFactory::GetEnvironment(const std::vector<std::string>& envIds) const {
    return Make<IEnvironmentDefinition>(IEnvironmentDefinition{GetUnitsList(envIds)});
}

std::vector<IEnvironmentUnitDefinition> EnvironmentFactory::GetUnitsList(const std::vector<std::string>& envIds) const {
    std::vector<IEnvironmentUnitDefinition> units;
    for (const std::string& id : envIds) {
        const Ptr<ParsedEnvironmentItem> item = _items.Get(id);
        if (!item) continue;
        if (!item->stats) throw GameError("environment item \"" + id + "\" has no stats");
        const auto stats = Make<BattleLogic::UnitStats>();
        stats->SetMovement(0);
        stats->SetRange(0);
        stats->SetStackSize(1);
        stats->SetAttack(1);
        stats->SetDefense(1);
        stats->SetResist(1);
        stats->SetHP(item->stats->hp);
        stats->SetDamageMin(item->stats->minA);
        stats->SetDamageMax(item->stats->maxA);
        stats->SetAbilities(RegimentsFactoryJsonParser::GetAbilities(item->abilities, std::nullopt));
        const bool isMortar = id.find(LoadingConstants::TYPE_MORTAR) != id.npos;
        units.push_back(
            {stats, {isMortar ? EnvironmentUnitTypes::Mortar : EnvironmentUnitTypes::Barrel}, isMortar ? 1 : -1});
    }
    return units;
}

}  // namespace Diza
