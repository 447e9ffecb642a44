#include "gameserver/game/Game.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/game/Rules.h"
#include "gameserver/game/World.h"
#include "gameserver/rules/alliances.h"
#include "gameserver/rules/battles.h"
#include "gameserver/rules/chat.h"
#include "gameserver/rules/costs.h"
#include "gameserver/rules/missions.h"
#include "gameserver/rules/regiments.h"
#include "gameserver/rules/rewards.h"

// An alliance collects tokens to open a raid. The raid is open until its boss is beaten or the time is up, and the next
// one begins after a day. Everybody who has fought in it gets a reward.
namespace gameserver {

namespace {

constexpr int64_t RaidHour = 60 * 60;
constexpr int64_t RaidDay = 24 * RaidHour;
constexpr const char* RaidToken = "alliance_raid_access_currency";

const Json& RaidConfig(const Call& call) { return call.Configuration().at("allianceRaids"); }
const Json& RaidDefinition(const Call& call) { return RaidConfig(call).at("raids").front(); }
const Json& RaidWorld(const Call& call) { return call.World().Data("allianceQuests").at("raid"); }

void EnterRaidState(const Call& call, Json& raid, const char* state) {
    raid["state"] = state;
    raid["raidEnd"] =
        call.now + (raid["state"] == "ENDED" ? RaidDay : SecondsOfSpan(RaidDefinition(call).at("duration")));
}

void BeginRaid(Call& call, Json& raid) {
    const Json& life = RaidWorld(call).at("life");
    raid = {{"id", RaidDefinition(call).at("id")},
            {"uuid", call.NewId(call.userId)},
            {"accessCurrency", 0},
            {"remainingLife", life},
            {"totalLife", life}};
    EnterRaidState(call, raid, "DONATION");
}

void EndRaid(Call& call, Json& alliance) {
    Json& raid = alliance["allianceRaid"];
    const bool isWon = raid["remainingLife"] == 0;
    EnterRaidState(call, raid, "ENDED");
    for (const std::string userId : alliance["server"]["raiders"])
        call.Shared()["raidRewards"][userId].push_back(RaidWorld(call).at(isWon ? "wonTable" : "lostTable"));
    alliance["server"].erase("raiders");
    AnnounceInAlliance(call, isWon ? "AllianceRaidBossDefeated" : "AllianceRaidComplete");
}

void SettleRaidOfAlliance(Call& call, Json& alliance) {
    Json& raid = alliance["allianceRaid"];
    if (!raid.is_null() && raid["raidEnd"] > call.now) return;
    if (raid.is_null() || raid["state"] == "ENDED") return BeginRaid(call, raid);
    if (raid["state"] == "OPEN") return EndRaid(call, alliance);
    EnterRaidState(call, raid, "DONATION");  // donations are never lost
}

Json RaidMission(const Call& call) {
    const Json& row = RaidWorld(call);
    Json mission = MakeMission(call, {.id = "raid",
                                      .type = "Raid",
                                      .map = row.at("map"),
                                      .land = row.at("land"),
                                      .strength = row.at("strength"),
                                      .foes = row.at("foes"),
                                      .boss = row.at("boss"),
                                      .armySize = row.at("armySize")});
    mission["army"][0]["isRaidBoss"] = true;
    mission.erase("performanceIndicator");
    return mission;
}

/// Updates the player's section from the alliance's raid.
void SettleRaid(Call& call) {
    Json& own = call.state["allianceRaid"];
    Json* alliance = OwnAlliance(call);
    if (!alliance) return own.update({{"unlockedRaidUuid", ""}, {"unlockedRaidAllianceId", ""}});

    SettleRaidOfAlliance(call, *alliance);
    own["canCollectReward"] = Find(call.Shared(), "raidRewards") && call.Shared()["raidRewards"].contains(call.userId);
    const Json& raid = alliance->at("allianceRaid");
    if (raid.at("state") != "OPEN" || !HasFeature(call, "AllianceRaid") || own["unlockedRaidUuid"] == raid.at("uuid"))
        return;
    own.update({{"mission", RaidMission(call)},
                {"unlockedRaidUuid", raid.at("uuid")},
                {"unlockedRaidAllianceId", alliance->at("id")}});
}

/// Takes only what the raid still needs, since another member may just have donated the rest.
void DonateRaidAccessCurrency(Call& call) {
    Json* alliance = OwnAlliance(call);
    if (!alliance) return RefuseAlliance(call, "alliance_does_not_exist");
    Require(call.Int("amount") >= 0, "a donation can't be negative");
    Json& raid = (*alliance)["allianceRaid"];
    const int required = RaidDefinition(call).at("requiredCurrency"), donated = raid["accessCurrency"];
    if (const int amount = std::min(call.Int("amount"), required - donated); amount > 0) {
        Pay(call, Cost(RaidToken, amount));
        raid["accessCurrency"] = donated + amount;
        if (raid["accessCurrency"] == required) {
            EnterRaidState(call, raid, "OPEN");
            AnnounceInAlliance(call, "AllianceRaidOpen");
        } else {
            TellOfChange(call, alliance->at("id"));
        }
    }
    SettleRaid(call);
    call.ReplyWithDiff({{"alliance", AllianceRecord(call, *alliance)}});
}

void FetchAllianceRaid(Call& call) {
    const Json& raid = call.state.at("allianceRaid");
    call.Reply(raid, {{"allianceRaid", raid}});
}

/// Returns the player's alliance, or null if this raid of it isn't open.
Json* AllianceInRaid(Call& call, const std::string& uuid) {
    Json* alliance = OwnAlliance(call);
    if (!alliance) return nullptr;
    const Json& raid = alliance->at("allianceRaid");
    return raid.at("uuid") == uuid && raid.at("state") == "OPEN" ? alliance : nullptr;
}

/// The battles that have begun: the raid in which each regiment fights. Each device may have begun one.
Json& RegimentsInRaids(Call& call) {
    Json& raids = call.state["server"]["regimentsInRaids"];
    if (raids.is_null()) raids = Json::object();
    return raids;
}

/// While the player places the regiments, the raid may end, or the alliance may send him away. He hears of it here,
/// before he fights for nothing. Who begins in time gets the reward, even if others beat the boss meanwhile.
void StartRaidBattle(Call& call) {
    const std::string uuid = call.state["allianceRaid"].value("unlockedRaidUuid", "");
    Json* alliance = AllianceInRaid(call, uuid);
    Require(alliance, "the player's alliance is in no raid");
    for (const std::string& id : call.Texts("regiments")) {
        Json& regiment = OwnRegiment(call, id);
        Require(regiment.value("availableInRaidAt", int64_t{0}) <= call.now + ClockTolerance, id + " still rests");
        regiment["availableInRaidAt"] = call.now + SecondsOfSpan(RaidConfig(call).at("regimentCooldown"));
        RegimentsInRaids(call)[id] = uuid;
    }
    Json& raiders = (*alliance)["server"]["raiders"];
    if (std::count(raiders.begin(), raiders.end(), call.userId) == 0) raiders.push_back(call.userId);
}

void StrikeBoss(Call& call, Json& alliance, int damage) {
    Json& life = alliance["allianceRaid"]["remainingLife"];
    life = std::max(0, life.get<int>() - std::clamp(damage, 0, RaidConfig(call).at("maxBossLifeInBattle").get<int>()));
    life == 0 ? EndRaid(call, alliance) : TellOfChange(call, alliance.at("id"));
}

/// Regiments need a rest instead of losing soldiers. A battle that was left before it began doesn't count.
void FinishRaidBattle(Call& call) {
    const Json* mission = Find(call.state, "allianceRaid.mission");
    Require(mission, "the player is in no raid");
    Battle battle(call, call.payload.at("battleResults"), *mission);
    std::string raid;
    for (const auto& [id, report] : battle.own.items()) {
        raid = RegimentsInRaids(call).value(id, raid);
        RegimentsInRaids(call).erase(id);
    }
    if (raid.empty()) return Annul(call);

    AddWagonChest(call, battle);
    Conclude(call, battle, call.Text("uuid"));
    Json* alliance = AllianceInRaid(call, raid);
    if (!alliance) return;
    const Json* damage = Find(battle.enemies, RaidWorld(call).at("boss").get<std::string>() + ".totalHitpointsLost");
    StrikeBoss(call, *alliance, damage ? damage->get<int>() : 0);
    SettleRaid(call);
}

void HealRaidRegiment(Call& call) {
    Json& regiment = OwnRegiment(call, call.Text("regimentId"));
    const int64_t rest = regiment.value("availableInRaidAt", int64_t{0}) - call.now;
    // On another device he has just been healed, or has fought again and now costs more.
    if (rest <= 0 || call.IsNews("regiments." + call.Text("regimentId") + ".availableInRaidAt")) return;
    if (call.IsNews("player.allianceId")) return;  // the player was sent away, and has no raid to heal for
    const Json& all = call.state.at("regiments");
    const auto healedToday = std::count_if(all.begin(), all.end(), [&](const Json& any) {
        return any.value("lastRaidHeal", int64_t{0}) > call.now / RaidDay * RaidDay;
    });
    Require(healedToday < RaidConfig(call).at("healRegimentsPerDay"), "no more regiments can be healed today");
    Pay(call, Cost("hardCurrency", RaidConfig(call).at("healDiamondsPerHour")), static_cast<int>(rest / RaidHour));
    regiment.update({{"availableInRaidAt", 0}, {"lastRaidHeal", call.now}});
}

/// The rewards of all finished raids are given in one chest.
void CollectAllianceRaidReward(Call& call) {
    if (!call.state["allianceRaid"].at("canCollectReward")) return;
    Json& waiting = call.Shared()["raidRewards"];
    Json rewards = Json::array();
    for (const std::string table : waiting.at(call.userId)) {
        for (const Json& reward : DrawRewards(call, table)) AddReward(rewards, reward);
        Count(call, "alliance_raids_completed");
    }
    GrantWithToken(call, call.NewId("raidReward"), rewards);
    waiting.erase(call.userId);
    call.state["allianceRaid"]["canCollectReward"] = false;
}

}  // namespace

void AddAllianceRaid(Rules& rules) {
    rules.Route("DonateRaidAccessCurrency", DonateRaidAccessCurrency);
    rules.Route("FetchAllianceRaid", FetchAllianceRaid);
    rules.Route("StartRaidBattle", StartRaidBattle);
    rules.Route("FinishRaidBattle", FinishRaidBattle);
    rules.Order("HealRaidRegiment", HealRaidRegiment);
    rules.Route("CollectAllianceRaidReward", CollectAllianceRaidReward);
    rules.Settle(SettleRaid);
}

}  // namespace gameserver
