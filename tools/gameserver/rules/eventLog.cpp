#include "gameserver/rules/eventLog.h"
#include "gameserver/rules/regiments.h"
#include "gameserver/rules/story.h"

namespace gameserver {

void RemoveLogEntries(Call& call, const std::string& detail, const std::string& value) {
    std::erase_if(call.state["eventLog"].get_ref<Json::array_t&>(),
                  [&](const Json& entry) { return entry.at("details").value(detail, "") == value; });
}

void ForgetAttack(Call& call, const std::string& shireId) { RemoveLogEntries(call, "shireId", shireId); }

void LogAttack(Call& call, const std::string& shireId) {
    const Json& mission = PlayableShire(call, shireId).at("mission");
    if (mission.at("type") == "PVE") return;
    ForgetAttack(call, shireId);
    const double difficulty =
        mission.at("armyScore").get<double>() / std::max(1.0, BattleScoreOf(call, call.state, mission.at("type")));
    Json& log = call.state["eventLog"];
    log.insert(
        log.begin(),
        Json{{"historyType", "battle"},
             {"createdAt", call.now},
             {"details", {{"shireId", shireId}, {"missionType", mission.at("type")}, {"difficulty", difficulty}}}});
}

}  // namespace gameserver
