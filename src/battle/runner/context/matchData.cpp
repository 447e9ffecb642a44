#include "battle/runner/context/matchData.h"

#include "foundation/json/JsonMapper.h"
#include "rules/definitions/parsers/PlayerJsonParser.h"

namespace Diza {

namespace {

std::string AsJsonText(const std::string& text) {
    const std::string list = JsonMapper::ToJson(std::vector{text});
    return list.substr(1, list.size() - 2);
}

}  // namespace

std::string MatchUtils::GetMatchData(const std::string& userId, const std::string& enemyId, const std::string& map,
                                     const std::string& matchId,
                                     const OrderedMap<std::string, BattleLogic::NewParsedUserRegiment>& enemyRegiments,
                                     const OrderedMap<std::string, Item>& enemyItems) {
    std::string items;
    for (const auto& [key, item] : enemyItems)
        items += (items.empty() ? "" : ",") + AsJsonText(key) + R"(:{"itemId":)" + AsJsonText(item.itemId) +
                 R"(,"level":)" + std::to_string(item.level) + "}";
    std::vector<BattleLogic::NewParsedUserRegiment> regiments;
    for (const auto& [key, regiment] : enemyRegiments) regiments.emplace_back(regiment).name = key;

    const std::string name = R"(,"player":{"lvl":1,"pvpp":1},"playerName":)";
    const std::string user = R"({"unlocks":{"units":{},"abilities":{}},"playerIndex":0,"items":{},"armyregiments":[])" +
                             name + AsJsonText(userId) + "}";
    const std::string enemy =
        R"({"unlocks":{"units":{},"research":{},"abilities":{"Defend":0}},"playerIndex":1,"items":{)" + items +
        R"(},"armyregiments":)" + JsonMapper::ToJson(regiments) + name + AsJsonText(enemyId) + "}";
    return R"({"match_id":)" + AsJsonText(matchId) + R"(,"battle_host":"local","players":[)" + user + "," + enemy +
           R"(],"mapId":)" + AsJsonText(map) + R"(,"map":{"Mirror":false,"MapName":)" + AsJsonText(map) + "}}\n";
}

}  // namespace Diza
