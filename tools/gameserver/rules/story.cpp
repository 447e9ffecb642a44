#include "gameserver/rules/story.h"
#include "base/numbers.h"
#include "gameserver/game/Game.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/rules/costs.h"
#include "gameserver/rules/eventLog.h"
#include "gameserver/rules/league.h"
#include "gameserver/rules/missions.h"
#include "gameserver/rules/regiments.h"
#include "gameserver/rules/rewards.h"

namespace gameserver {

namespace {

constexpr int PlayerXpPerStoryBattle = 100;
constexpr int StrongholdResetCost = 20;
constexpr int ShardsOfABoss = 10;
constexpr int64_t SecondsBetweenInvasions = SecondsPerDay / 2;  // the event log counts down to noon and to midnight

/// The first provinces pay their rewards as loot of the battle. Later ones show them in a popup on the map, on which
/// tutorials rely.
bool PaysAsLoot(const StoryShire& shire) { return shire.province->value("lootOnly", false); }

Json RewardsOfShire(const StoryShire& shire) {
    Json rewards = RewardsOf(shire.row->value("rewards", Json::array()));
    if (!PaysAsLoot(shire)) rewards.push_back(Reward("resource", "hardCurrency", 5 * shire.Battles()));
    return rewards;
}

void SetStoryBattle(Call& call, const StoryShire& shire, int won) {
    const Json& row = *shire.row;
    MissionPlan plan{.id = row.contains("battles") ? row.at("battles").at(won).get<std::string>()
                                                   : shire.Id() + "_battle",
                     .land = shire.Land(),
                     .strength = shire.firstBattle + won,
                     .foes = shire.province->at("foes")};
    plan.map = row.value("map", MapOfLand(call, plan.land, plan.strength));
    if (shire.IsLedByBoss(won)) plan.boss = row.at("boss").at("regiment");
    if (won + 1 < shire.Battles()) plan.starsOfBoss = 1;  // he comes back with another ability
    if (won + 1 == shire.Battles()) {
        if (PaysAsLoot(shire)) plan.rewards = RewardsOfShire(shire);
        if (row.contains("boss")) AddReward(plan.rewards, LootOfBoss(shire).front());
    }
    if (const Json* army = shire.Army(won)) {
        plan.foes = *army;
        plan.armySize = army->size() + (plan.boss.empty() ? 0 : 1);
    }
    Json& playable = PlayableShire(call, shire.Id());
    playable["mission"] = MakeMission(call, plan);
    playable["progress"] = {{"current", won + 1}, {"total", shire.Battles()}};
    playable["shireUnlockRewards"] = PaysAsLoot(shire) ? Json::array() : RewardsOfShire(shire);
}

/// Updates which shires can be reached: those to which the way is free. When a whole province is free, the next one can
/// be explored. One with a gate can be seen before, with what it asks for.
void OpenTheWay(Call& call, const Json& province) {
    bool isWayFree = true, wasWayFree = true;
    for (const Json& row : province.at("shires")) {
        const StoryShire shire{&province, &row};
        if (!row.value("besidePrevious", false)) wasWayFree = isWayFree;
        PlayableShire(call, shire.Id())["reachable"] = wasWayFree;
        if (shire.IsOnTheRoad()) isWayFree &= IsFreed(call, shire.Id());
    }
    const Json& provinces = call.World().Data("story").at("provinces");
    if (&province == &provinces.back()) return;
    const Json& next = *(&province + 1);
    if (isWayFree || next.contains("gate")) call.state["world"]["nextProvinces"] = Json::array({next.at("id")});
}

/// The tavern and Nordvig can be freed in either order. The first of them announces the factions, and the second
/// unlocks them.
void AddFactionFeatures(const Call& call, Json& rewards) {
    static const char* const liberations[] = {"FactionsNordvigLiberation", "FactionsTavernLiberation"};
    for (int at = 0; at < 2; ++at)
        if (FindEntry(rewards, liberations[at], "name"))
            rewards.push_back(
                Reward("feature", HasFeature(call, liberations[1 - at]) ? "Factions" : "FactionsUnlockable"));
}

/// The key of a shire's invader in the player's "invasions".
std::string SpotOfInvasion(const StoryShire& shire) {
    return std::to_string(shire.row - &shire.province->at("shires").front());
}

/// The additional rewards of a victory over another commander.
Json LootOfInvasion(const Json& invader) {
    const int level = invader.at("player").at("vorgauntLevel");
    return Json::array({Reward("resource", "war_coins", 20 + 2 * level)});
}

/// Returns one of the bots whose armies are closest to the player's, so that no battle is won or lost beforehand. Bots
/// that already hold a shire are excluded.
Json DrawInvader(Call& call) {
    constexpr int Equals = 3;
    const double own = BattleScoreOf(call, call.state, "PVP");
    std::vector<std::pair<double, Json>> free;  // with how far each is from the player's strength
    for (int index = 0; index < BotCount(call); ++index)
        if (!FindEntry(call.state["invasions"], IdOfBot(index), "userId")) {
            Json bot = Bot(call, index);
            const double lead = ArmyScoreOf(bot) - own;
            const double distance = lead > 0 ? 2 * lead : -lead;  // rather a weaker one than a much stronger one
            free.emplace_back(distance, std::move(bot));
        }
    base::StableSort(free, [](const auto& a, const auto& b) { return a.first < b.first; });
    return free.at(call.Random(Equals)).second;
}

/// The last shire on the road before a province.
StoryShire EndOfTheWayTo(const World& world, const std::string& provinceId) {
    StoryShire last;
    for (const StoryShire& shire : StoryShires(world)) {
        if (shire.province->at("id") == provinceId) break;
        if (shire.IsOnTheRoad()) last = shire;
    }
    return last;
}

}  // namespace

int StoryShire::Battles() const {
    if (!IsOnTheRoad()) return 0;
    return row->contains("battles") ? static_cast<int>(row->at("battles").size()) : 1;
}

bool StoryShire::IsOfAnEvent() const {
    const Json* site = Find(*row, "site.type");
    return site && *site == "eventstronghold";
}

const Json* StoryShire::Army(int battle) const {
    const Json* armies = Find(*row, "armies");
    return armies ? &armies->at(battle) : Find(*row, "army");
}

bool StoryShire::IsLedByBoss(int battle) const {
    return row->contains("boss") && (battle == 0 || battle + 1 == Battles());
}

std::vector<StoryShire> StoryShires(const World& world) {
    std::vector<StoryShire> shires;
    int battle = 1;
    for (const Json& province : world.Data("story").at("provinces"))
        for (const Json& row : province.at("shires"))
            battle += shires.emplace_back(StoryShire{&province, &row, battle}).Battles();
    return shires;
}

StoryShire StoryShireOf(const Call& call, const std::string& shireId) {
    for (const StoryShire& shire : StoryShires(call.World()))
        if (shire.row->at("id") == shireId) return shire;
    throw Refusal("there is no shire " + shireId);
}

Json& PlayableShire(Call& call, const std::string& shireId) {
    Json* shire = FindEntry(call.state["world"]["shires"], shireId);
    Require(shire, "the shire " + shireId + " is not explored");
    return *shire;
}

bool IsFreed(const Call& call, const std::string& shireId) { return Find(call.state, "server.freed." + shireId); }

bool CanBeAttacked(const Call& call, const Json& playable) {
    return playable.contains("mission") &&
           (playable.at("reachable") || StoryShireOf(call, playable.at("id")).IsOfAnEvent());
}

int StoryProgress(const Call& call) { return call.state.at("server").value("storyBattles", 0); }

Json ConditionsOfGate(const World& world, const Json& province) {
    const StoryShire last = EndOfTheWayTo(world, province.at("id"));
    Json conditions = {{"minVorgauntLevel", province.at("gate").value("level", 1)}};
    if (const Json* boss = Find(*last.row, "boss.id"))
        conditions["completedMission"] =
            boss->get<std::string>() + "_kills_" + std::to_string(std::min(last.Battles(), 2));
    else
        conditions["shireLiberated"] = last.Id();
    return conditions;
}

bool IsGateOpen(const Call& call, const std::string& provinceId) {
    const Json& province = *FindEntry(call.World().Data("story").at("provinces"), provinceId);
    const Json* level = Find(province, "gate.level");
    return IsFreed(call, EndOfTheWayTo(call.World(), provinceId).Id()) &&
           (!level || *level <= call.state.at("player").at("vorgauntLevel"));
}

void OpenProvince(Call& call, const std::string& provinceId) {
    Json& world = call.state["world"];
    world["provinces"].push_back(provinceId);
    world["nextProvinces"] = Json::array();
    for (const StoryShire& shire : StoryShires(call.World())) {
        if (shire.province->at("id") != provinceId || FindEntry(world["shires"], shire.Id())) continue;
        world["shires"].push_back({{"id", shire.Id()}, {"reachable", false}});
        if (shire.IsOnTheRoad()) SetStoryBattle(call, shire, 0);
        if (const Json* boss = Find(*shire.row, "boss.id")) Count(call, boss->get<std::string>() + "_kills", 0);
        if (shire.Type() == "Stronghold") ResetStronghold(call, shire.Id());
        if (shire.Type() == "PVP") SpawnInvasion(call, shire.Id());
    }
    OpenTheWay(call, *FindEntry(call.World().Data("story").at("provinces"), provinceId));
}

void OpenEventStrongholds(Call& call) {
    if (!HasFeature(call, "Events")) return;
    for (const StoryShire& shire : StoryShires(call.World())) {
        if (!shire.IsOfAnEvent() || FindEntry(call.state["world"]["shires"], shire.Id())) continue;
        call.state["world"]["shires"].push_back({{"id", shire.Id()}, {"reachable", false}});
        ResetStronghold(call, shire.Id());
    }
}

void AdvanceStory(Call& call, Battle& battle) {
    const StoryShire shire = StoryShireOf(call, battle.shireId);
    Json& playable = PlayableShire(call, shire.Id());
    call.state["server"]["storyBattles"] = StoryProgress(call) + 1;
    AddPlayerXp(call, PlayerXpPerStoryBattle);
    const int won = playable["progress"]["current"];
    if (won < shire.Battles()) return SetStoryBattle(call, shire, won);

    playable = {{"id", shire.Id()}, {"reachable", true}};
    call.state["server"]["freed"][shire.Id()] = call.now;
    call.state["world"]["lastWonShire"] = shire.Id();
    Json rewards = RewardsOfShire(shire);
    AddFactionFeatures(call, rewards);
    if (PaysAsLoot(shire)) {
        for (const Json& reward : rewards) AddReward(battle.rewards, reward);
    } else {
        call.state["server"]["lastSpoils"] = {{shire.Id() + "_unlock", rewards}};
        GrantWithToken(call, shire.Id() + "_unlock", rewards);
    }
    OpenTheWay(call, *shire.province);
    OpenEventStrongholds(call);
}

void SetStrongholdLevel(Call& call, const std::string& shireId, int level) {
    const StoryShire shire = StoryShireOf(call, shireId);
    const int battles = shire.row->at("series");
    Json& record = call.state["world"]["strongholdDetails"][shireId];
    record["currentLevel"] = level;
    record["maxLevel"] = std::max(record.value("maxLevel", 0), level - 1);
    Json& playable = PlayableShire(call, shireId);
    playable["progress"] = {{"current", std::min(level, battles)}, {"total", battles}};
    playable.erase("mission");
    if (level > battles) return;

    // Each series begins easier than the story. A permanent one belongs to its place on the road, and those of events
    // keep pace with the player.
    const int firstStrength = shire.IsOfAnEvent() ? StoryProgress(call) - 5 : shire.firstBattle - 9;
    MissionPlan plan{.id = shireId + "_stronghold_" + std::to_string(level),
                     .type = "Stronghold",
                     .map = MapOfLand(call, shire.Land(), level),
                     .land = shire.Land(),
                     .strength = firstStrength + 3 * (level - 1),
                     .foes = shire.row->value("foes", shire.province->at("foes")),
                     .rewards = LootOfStrongholdBattle(shire, level)};
    if (!shire.IsOfAnEvent()) {  // its map has room for ten regiments on each side
        const Json& maps = call.World().Data("battles").at("mapsOfStrongholds");
        plan.map = maps.at(level % maps.size());
        plan.armySize = std::clamp<size_t>(call.state["regiments"].size(), 6, 10);  // as many as the player can bring
        std::rotate(plan.foes.begin(), plan.foes.begin() + level % std::ssize(plan.foes), plan.foes.end());
    }
    playable["mission"] = MakeMission(call, plan);
}

Json LootOfStrongholdBattle(const StoryShire& shire, int level) {
    const Json& loot = shire.row->at("loot");
    return Json::array({RewardOf(loot.at((level - 1) % loot.size()))});
}

Json LootOfBoss(const StoryShire& shire) {
    return Json::array({Reward("resource", ShardsOf(shire.row->at("boss").at("shards")), ShardsOfABoss)});
}

void LeaveLastBattlefield(Call& call) {
    const Json* last = Find(call.state, "server.lastBattle");
    if (!last) return;
    for (Json& shire : call.state["world"]["shires"])
        if (CanBeAttacked(call, shire) && shire["mission"]["mapId"] == last->at("map") &&
            shire["mission"]["id"] != last->at("id"))
            ChangeMap(call.World(), shire["mission"]);
}

void ResetStronghold(Call& call, const std::string& shireId) {
    Json& record = call.state["world"]["strongholdDetails"][shireId];
    record["resetCost"] = StrongholdResetCost;
    record["resetAt"] = ((call.now + ClockTolerance) / SecondsPerDay + 1) * SecondsPerDay;
    SetStrongholdLevel(call, shireId, 1);
    call.state["server"]["beatenFoes"][shireId] = 0;  // the same enemies return
    LeaveLastBattlefield(call);
}

void SpawnInvasion(Call& call, const std::string& shireId) {
    const StoryShire shire = StoryShireOf(call, shireId);
    const std::string spot = SpotOfInvasion(shire);
    Json invader = DrawInvader(call);
    invader.update({{"created", call.now}, {"pvpp", invader["player"]["pvpp"]}, {"itemStates", Json::object()}});
    invader["rankingDetails"] = {{"rankingPoints", invader["player"]["pvpp"]},
                                 {"rank", 0},
                                 {"estimatedRankBracket", ""},
                                 {"playerName", invader["player"]["name"]}};

    Json rewards = LootOfInvasion(invader);
    rewards.push_back(Reward("resource", "rankingPoints", call.World().Data("leaderboard").at("pointsForWin")));
    Json mission = MakeMission(call, {.id = spot,
                                      .type = "PVP",
                                      .map = MapOfLand(call, shire.Land(), call.Random(6)),
                                      .land = shire.Land(),
                                      .strength = StoryProgress(call),
                                      .foes = shire.province->at("foes"),
                                      .rewards = rewards});
    const double score = ArmyScoreOf(invader);
    const Json* wait = Find(call.Configuration(), "gameconfig.battleConfig.typeConfig.PVP.missionRespawn.timerLength");
    mission.update({{"army", Json::array()}, {"armyScore", score}, {"respawnableAt", call.now + wait->get<int>()}});
    PlayableShire(call, shireId)["mission"] = mission;
    call.state["invasions"][spot] = invader;
    LogAttack(call, shireId);
}

Json EndInvasion(Call& call, const std::string& shireId) {
    const std::string spot = SpotOfInvasion(StoryShireOf(call, shireId));
    const Json loot = LootOfInvasion(call.state["invasions"][spot]);
    PlayableShire(call, shireId).erase("mission");
    call.state["invasions"].erase(spot);
    call.state["server"]["beatenInvasions"][shireId] = call.now;
    return loot;
}

void SpawnDueInvasions(Call& call) {
    const Json beaten = call.state["server"].value("beatenInvasions", Json::object());
    for (const auto& [shireId, at] : beaten.items()) {
        if (at.get<int64_t>() / SecondsBetweenInvasions == call.now / SecondsBetweenInvasions) continue;
        call.state["server"]["beatenInvasions"].erase(shireId);
        SpawnInvasion(call, shireId);
    }
}

}  // namespace gameserver
