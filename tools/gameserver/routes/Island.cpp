#include "gameserver/game/Game.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/rules/battles.h"
#include "gameserver/rules/costs.h"
#include "gameserver/rules/missions.h"
#include "gameserver/rules/rewards.h"
#include "gameserver/rules/story.h"

// The brigands' island. An assault has three battles and a time limit, and the last battle gives medals.
namespace gameserver {

namespace {

constexpr int AssaultSeconds = 60 * 60;
constexpr int RaidSeconds = 4 * 60 * 60;  // after their captain was beaten, the brigands are away for this long
constexpr int GoldMedal = 3;

const Json& IslandOf(const World& world) { return world.Data("battles").at("island"); }

std::string IslandShire(const Call& call) {
    return FindEntry(call.Configuration().at("poi"), "pvse", "type")->at("shire_id");
}

std::string IslandBattleId(const Json& level, size_t won) {
    return level.at("id").get<std::string>() + "_" + std::to_string(won + 1);
}

Json IslandMission(const Call& call, const Json& level, size_t won) {
    const Json& island = IslandOf(call.World());
    const bool isLast = won + 1 == island.at("maps").size();
    Json mission = MakeMission(call, {.id = IslandBattleId(level, won),
                                      .type = "PVSE",
                                      .map = island.at("maps").at(won),
                                      .land = "meadow",
                                      .strength = level.at("strength").get<int>() + static_cast<int>(won),
                                      .foes = island.at("foes"),
                                      .boss = isLast ? island.at("boss") : ""});
    if (isLast) mission["performanceIndicator"].update(island.at("medals"));
    return mission;
}

void ConfigureIsland(Json& configuration, const World& world) {
    const Json& island = IslandOf(world);
    for (const Json& level : island.at("levels")) {
        Json battles = Json::array();
        for (const Json& map : island.at("maps")) {
            const std::string id = IslandBattleId(level, battles.size());
            battles.push_back({{"id", id},
                               {"mapId", map},
                               {"spawnPointSetId", "SpawnData"},
                               {"armyId", id},
                               {"challengeModifier", 1}});
        }
        battles.back()["performanceIndicator"] = island.at("medals");
        configuration["pvseBattleMode"]["levels"].push_back({{"id", level.at("id")},
                                                             {"entryFee", Cost("gold", level.at("fee"))},
                                                             {"assaultDuration", AssaultSeconds},
                                                             {"battles", battles}});
    }
}

void PreviewIsland(Call& call) {
    const Json& island = IslandOf(call.World());
    for (const Json& level : island.at("levels")) {
        Json& battles =
            call.state["transientState"]["pvseMetaData"]["levels"][level.at("id").get<std::string>()]["battles"];
        for (size_t won = 0; won < island.at("maps").size(); ++won) {
            const Json mission = IslandMission(call, level, won);
            const Json* spawnPoints = Find(call.Configuration(), "maps." + mission.at("mapId").get<std::string>() +
                                                                     ".spawnPointSets.SpawnData");
            battles.push_back({{"id", mission.at("id")},
                               {"regiments", mission.at("army")},
                               {"spawnPointSetData", *spawnPoints},
                               {"_isBoss", won + 1 == island.at("maps").size()}});
        }
    }
}

void SetAssaultBattle(Call& call, size_t won) {
    Json& mode = call.state["world"]["pvseBattleMode"];
    const Json& island = IslandOf(call.World());
    mode["currentLevelBattleCount"] = won;
    Json& shire = PlayableShire(call, IslandShire(call));
    shire["mission"] =
        IslandMission(call, *FindEntry(island.at("levels"), mode["currentLevelId"].get<std::string>()), won);
    shire["progress"] = {{"current", won + 1}, {"total", island.at("maps").size()}};
}

/// An open island with a time in the future can be entered only then.
void EndAssault(Call& call, int64_t opensAt = 0) {
    call.state["world"]["pvseBattleMode"].update(
        {{"accessState", "OPEN"}, {"stateChangeTimestamp", opensAt}, {"currentLevelBattleCount", 0}});
    PlayableShire(call, IslandShire(call)) = {{"id", IslandShire(call)}, {"reachable", true}};
}

void MountPvseAssault(Call& call) {
    const std::string levelId = call.Text("level_id");
    Json& mode = call.state["world"]["pvseBattleMode"];
    if (mode["accessState"] == "ASSAULT" && mode["currentLevelId"] == levelId) return;
    const Json& level = Configured(call, "pvseBattleMode.levels", levelId);
    const bool isFirst = &level == &Find(call.Configuration(), "pvseBattleMode.levels")->front();
    Require(HasFeature(call, "BrigandIsland") && mode["accessState"] == "OPEN" &&
                mode["stateChangeTimestamp"] <= call.now + ClockTolerance,
            "the island is not open");
    Require(isFirst || mode["levels"].contains((&level - 1)->at("id").get<std::string>()),
            "the level before it is not won");
    Pay(call, level.at("entryFee"));
    mode.update(
        {{"accessState", "ASSAULT"}, {"currentLevelId", levelId}, {"stateChangeTimestamp", call.now + AssaultSeconds}});
    call.state["server"].erase("overdueAssault");
    SetAssaultBattle(call, 0);
}

void EndOverdue(Call& call) {
    const Json mode = call.state["world"]["pvseBattleMode"];
    if (mode.at("accessState") != "ASSAULT" || mode.at("stateChangeTimestamp") > call.now) return;
    call.state["server"]["overdueAssault"] = {{"mode", mode}, {"shire", PlayableShire(call, IslandShire(call))}};
    EndAssault(call);
}

/// A battle that began in time still counts, even if another request has ended the assault meanwhile.
void ResumeAssault(Call& call) {
    const Json* overdue = Find(call.state, "server.overdueAssault");
    if (!overdue || call.payload.value("shireId", "") != IslandShire(call)) return;
    call.state["world"]["pvseBattleMode"] = overdue->at("mode");
    PlayableShire(call, IslandShire(call)) = overdue->at("shire");
    call.state["server"].erase("overdueAssault");
}

void WinIslandBattle(Call& call, Battle& battle) {
    if (battle.Type() != "PVSE" || !battle.IsWon()) return;
    const Json& island = IslandOf(call.World());
    Json& mode = call.state["world"]["pvseBattleMode"];
    const size_t won = mode["currentLevelBattleCount"].get<size_t>() + 1;
    if (won < island.at("maps").size()) return SetAssaultBattle(call, won);

    Json& level = mode["levels"][mode["currentLevelId"].get<std::string>()];
    const int held = level.is_null() ? 0 : level.value("medal", 0);
    int medal = 0, best = held;
    for (const auto& [name, limits] : island.at("medals").items())
        if (++medal > held && battle.HasItem(name)) {
            best = medal;
            AddLoot(battle, Reward("resource", "hardCurrency", 10 * medal), "medal_" + name);
        }
    level["medal"] = best;
    if (best == GoldMedal && held < GoldMedal) Count(call, "bi_gold");
    EndAssault(call, call.now + RaidSeconds);
}

}  // namespace

void AddIsland(Rules& rules) {
    rules.Configure(ConfigureIsland);
    rules.ForNewPlayer(PreviewIsland);
    rules.Order("MountPvseAssault", MountPvseAssault);
    rules.AfterBattle(WinIslandBattle);
    rules.Settle([](Call& call) { call.payload.contains("battleResults") ? ResumeAssault(call) : EndOverdue(call); });
}

}  // namespace gameserver
