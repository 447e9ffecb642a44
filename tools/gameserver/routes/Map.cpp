#include "gameserver/game/Game.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/rules/costs.h"
#include "gameserver/rules/eventLog.h"
#include "gameserver/rules/missions.h"
#include "gameserver/rules/regiments.h"
#include "gameserver/rules/rewards.h"
#include "gameserver/rules/story.h"

// Battles on the world map, exploring, and enemies who return to freed shires.
namespace gameserver {

namespace {

/// Tutorials count the first victories, so no raiders come before this many.
constexpr int BattlesBeforeRaiders = 15;
constexpr int SecondsBetweenBossBattles = 90;
constexpr int HighestStrengthOfBosses = 66;  // a fully trained army wins three of four such battles
constexpr int RaidersBehind = 2;             // they are as strong as the enemy in the story so many battles ago

struct Raiders {
    const char* type;
    const char* foes;     // a key of battles.json
    int firstAfter = 0;   // seconds until they first appear; these differ, so that only one new kind appears at a time
    int returnAfter = 0;  // seconds after a victory, as shown in the event log
};
constexpr Raiders Invaders = {"Invaders", "invaders", 30 * 60, 8 * 3600};
constexpr Raiders AllRaiders[] = {{"Bandits", "bandits", 10 * 60, 2 * 3600}, Invaders};

/// Notifies the player at once, if connected. The shire is also part of the next diff.
void PushBandits(Call& call, const std::string& shireId) {
    const Json& entry = call.state.at("eventLog").front();
    const Json payload = {{"shireId", PlayableShire(call, shireId)}, {"eventLogEntry", entry}};
    call.Send(
        {.userId = call.userId, .plugin = "events", .body = {{"type", "Bandit"}, {"payload", JsonText(payload)}}});
}

void PlaceRaiders(Call& call, const StoryShire& shire, const std::string& missionId, const Raiders& raiders) {
    PlayableShire(call, shire.Id())["mission"] =
        MakeMission(call, {.id = missionId,
                           .type = raiders.type,
                           .map = MapOfLand(call, shire.Land(), call.Random(6)),
                           .land = shire.Land(),
                           .strength = StoryProgress(call) - RaidersBehind,
                           .foes = call.World().Data("battles").at(raiders.foes)});
    LogAttack(call, shire.Id());
}

/// Places raiders on a freed shire without a site. Returns false if there is none.
bool Raid(Call& call, const std::string& missionId, const Raiders& raiders) {
    std::vector<StoryShire> open = StoryShires(call.World());
    std::erase_if(open, [&](const StoryShire& shire) {
        return shire.row->contains("site") || !IsFreed(call, shire.Id()) ||
               PlayableShire(call, shire.Id()).contains("mission");
    });
    if (open.empty()) return false;
    const int near = std::min(4, static_cast<int>(open.size()));  // the latest ones, where the player is looking
    const StoryShire& shire = open[open.size() - 1 - call.Random(near)];
    PlaceRaiders(call, shire, missionId, raiders);
    if (std::string_view(raiders.type) == "Bandits") PushBandits(call, shire.Id());
    return true;
}

/// The client counts the return of bandits from the first of these times, and that of invaders from the second.
void BeginWaitForRaiders(Json& times, int64_t since) {
    times.update({{"lastVictoryAt", since}, {"lastResetAt", since}});
}

void SpawnRaiders(Call& call) {
    Json& server = call.state["server"];
    if (!server.contains("wasCounterAttacked"))
        server["wasCounterAttacked"] = Raid(call, "first_pve_counter_spawn", {"PVE", "avengers"});
    bool isNewKindHere = false;
    for (const Raiders& raiders : AllRaiders) {
        Json& times = call.state["world"]["missionTypeMetaData"][raiders.type];
        if (times.is_null()) {
            times["lastSpawnAt"] = 0;
            BeginWaitForRaiders(times, call.now + raiders.firstAfter - raiders.returnAfter);
        }
        const int64_t beatenAt = times["lastVictoryAt"];
        if (times["lastSpawnAt"] > beatenAt || call.now < beatenAt + raiders.returnAfter) continue;
        if (isNewKindHere && times["lastSpawnAt"] == 0) {  // both became due during a long absence
            BeginWaitForRaiders(times, call.now);
            continue;
        }
        if (!Raid(call, call.NewId(raiders.type), raiders)) continue;
        isNewKindHere = times["lastSpawnAt"] == 0;
        times["lastSpawnAt"] = call.now;
    }
}

/// Replaces invaders who weren't beaten for a day by new ones, as the client has announced.
void RelieveInvaders(Call& call) {
    const int64_t stay = SecondsOfSpan(*Find(call.Configuration(), "invaders.forcedRespawnTime"));
    for (const StoryShire& shire : StoryShires(call.World())) {
        const Json* playable = FindEntry(call.state["world"]["shires"], shire.Id());
        const Json* mission = playable ? Find(*playable, "mission") : nullptr;
        if (mission && mission->at("type") == Invaders.type && mission->at("createdAt") <= call.now - stay)
            PlaceRaiders(call, shire, call.NewId(Invaders.type), Invaders);
    }
}

void RespawnBosses(Call& call) {
    for (const auto& [bossId, boss] : call.state["bosses"].items()) {
        if (boss.at("nextSpawn") > call.now) continue;
        const std::string shireId = call.state["transientState"]["bosses"][bossId]["shireId"];
        Json& playable = PlayableShire(call, shireId);
        if (playable.contains("mission")) continue;
        const StoryShire shire = StoryShireOf(call, shireId);
        const int wins = boss.at("wins").get<int>() - shire.Battles() + 1;  // the victories since the shire was freed
        const int grown = shire.firstBattle + 2 + 3 * wins;
        playable["mission"] = MakeMission(call, {.id = bossId + Battle::AgainstReturnedBoss,
                                                 .map = MapOfLand(call, shire.Land(), wins),
                                                 .land = shire.Land(),
                                                 .strength = std::min(grown, HighestStrengthOfBosses),
                                                 .foes = shire.province->at("foes"),
                                                 .boss = shire.row->at("boss").at("regiment"),
                                                 .rewards = LootOfBoss(shire)});
    }
}

/// Until his shire is freed, a boss returns quickly, and his guard holds it meanwhile. After that he drops shards and
/// returns after a day.
void BeatBoss(Call& call, Battle& battle, const StoryShire& shire) {
    const Json& boss = shire.row->at("boss");
    const std::string id = boss.at("id");
    Json& record = call.state["bosses"][id];
    const int wins = record.is_null() ? 1 : record.value("wins", 0) + 1;
    const bool isDrivenOut = wins >= shire.Battles();
    const int wait = isDrivenOut ? SecondsPerDay : shire.IsLedByBoss(wins) ? SecondsBetweenBossBattles : 0;
    record = {{"lastVictoryAt", call.now}, {"nextSpawn", call.now + wait}, {"wins", wins}};
    if (isDrivenOut || shire.IsLedByBoss(wins - 1)) Count(call, id + "_kills");
    if (isDrivenOut)
        for (const Json& reward : LootOfBoss(shire)) AddReward(battle.rewards, reward);
}

void WinShire(Call& call, Battle& battle) {
    const StoryShire shire = StoryShireOf(call, battle.shireId);
    call.state["server"].erase("lastSpoils");  // the player has seen them before this battle
    if (shire.row->contains("boss")) BeatBoss(call, battle, shire);

    if (shire.Type() == "Stronghold") {
        const int level = call.state["world"]["strongholdDetails"][shire.Id()]["currentLevel"];
        SetStrongholdLevel(call, shire.Id(), level + 1);
        for (const Json& reward : LootOfStrongholdBattle(shire, level)) AddReward(battle.rewards, reward);
    } else if (shire.Type() == "PVP") {
        for (const Json& reward : EndInvasion(call, shire.Id())) AddReward(battle.rewards, reward);
    } else if (shire.IsOnTheRoad() && !IsFreed(call, shire.Id())) {
        AdvanceStory(call, battle);
    } else if (shire.IsOnTheRoad()) {
        PlayableShire(call, shire.Id()).erase("mission");
        ForgetAttack(call, shire.Id());
        Json& times = call.state["world"]["missionTypeMetaData"];
        if (times.contains(battle.Type())) BeginWaitForRaiders(times[battle.Type()], call.now);
    }
}

/// The game may have ended before the player saw them.
void TellLastSpoils(Call& call) {
    if (const Json* spoils = Find(call.state, "server.lastSpoils"))
        for (const auto& [key, rewards] : spoils->items()) call.FileToken(key, rewards);
}

/// Whether the enemy of a reported battle has been beaten on another device since, or has left.
bool IsEnemyGone(Call& call, const std::string& shireId) {
    const Json* present = Find(PlayableShire(call, shireId), "mission.armyScore");
    const Json* fought = Find(call.payload, "enemyArmyScore");
    const auto isFought = [&](const Json* foe) {
        return fought && foe && std::abs(foe->get<double>() - fought->get<double>()) < 1;
    };
    return !present || (!isFought(present) && isFought(Find(call.state, "server.beatenFoes." + shireId)));
}

void FinishShireBattle(Call& call, const std::string& shireId, const Json& results, const std::string& tokenKey,
                       bool keepsSpareCards) {
    const Json& playable = PlayableShire(call, shireId);
    Require(CanBeAttacked(call, playable), "there is no battle to be fought in " + shireId);
    Battle battle(call, results, playable.at("mission"));
    battle.shireId = shireId;
    AddUsualLoot(call, battle);
    if (keepsSpareCards) AddSpareCard(call, battle);
    if (battle.IsWon()) {
        call.state["server"]["beatenFoes"][shireId] = battle.mission.at("armyScore");
        WinShire(call, battle);
    }
    Conclude(call, battle, tokenKey);
    SufferLosses(call, battle);
}

void BuyInvasionTarget(Call& call) {
    const std::string shireId = call.Text("shireId");
    const Json* respawnableAt = Find(PlayableShire(call, shireId), "mission.respawnableAt");
    Require(respawnableAt, "the enemy in " + shireId + " can't be replaced");
    if (call.IsNews("world.shires." + shireId + ".mission.respawnableAt")) return;  // he has just been replaced
    // A paid order may arrive late, when the scouts already go for free.
    if (*respawnableAt > call.now + ClockTolerance) {
        Require(call.Flag("force"), "it is too early for another enemy");
        Pay(call, *Find(call.Configuration(), "gameconfig.battleConfig.typeConfig.PVP.missionRespawn.price"));
    }
    SpawnInvasion(call, shireId);
}

/// Then there is nothing left to do: the player has explored it on another device.
bool IsExplored(const Call& call) {
    const Json& explored = call.state.at("world").at("provinces");
    return std::count(explored.begin(), explored.end(), call.Text("provinceId")) > 0;
}

void UnlockProvince(Call& call) {
    const std::string id = call.Text("provinceId");
    Json& queue = call.state["queues"]["provinces"];
    if (queue.contains(id) || IsExplored(call)) return;
    Json& next = call.state["world"]["nextProvinces"];
    Require(next == Json::array({id}), "the province " + id + " is not next");
    const Json& province = Configured(call, "provinces", id);
    Require(!province.contains("unlockConditions") || IsGateOpen(call, id), "the way to " + id + " is not free");
    Pay(call, province.at("cost"));
    next = Json::array();
    queue[id] = {{"id", id}, {"availableAt", call.now + province.at("unlockTime").get<int>()}};
}

Json& ExplorationEnd(Call& call) {
    Json& queue = call.state["queues"]["provinces"];
    Require(queue.contains(call.Text("provinceId")), "that province is not being explored");
    return queue[call.Text("provinceId")]["availableAt"];
}

void InstantFinishProvince(Call& call) {
    if (IsExplored(call)) return;
    PayToFinish(call, "gameconfig.mapConfig.provinceUnlockInstantFinishCostCurveId", ExplorationEnd(call));
    ExplorationEnd(call) = call.now;
}

void FinishProvinceUnlock(Call& call) {
    if (IsExplored(call)) return;
    const std::string id = call.Text("provinceId");
    Require(ExplorationEnd(call) <= call.now + ClockTolerance, "the scouts are not back yet");
    call.state["queues"]["provinces"].erase(id);
    OpenProvince(call, id);
    GrantWithToken(call, id, Configured(call, "provinces", id).at("rewards"));
}

// Later starts contain what a player has who wins every battle, always trains when possible, and keeps no
// cards that nobody needs.

/// Runs a step, and ignores a Refusal if the player isn't ready for it yet.
void Try(const std::function<void()>& step) {
    try {
        step();
    } catch (const Refusal&) {
    }
}

void TrainAll(Call& call) {
    for (Json& regiment : call.state["regiments"]) {
        Try([&] { Promote(call, regiment); });
        const Json sets = regiment["upgradeSetStates"];
        for (const auto& [setId, set] : sets.items()) {
            for (size_t place = 0; place < set.at("upgrades").size(); ++place)
                Try([&, id = setId] { UseCard(call, regiment, id, place); });
            Try([&, id = setId] { FinishSet(call, regiment, id); });
        }
    }
}

void PlayStory(Call& call, int battles) {
    // Whoever isn't unlocked on the way is trained once at the end, not after each progress of the army.
    Json locked = std::exchange(call.state["transientState"]["lockedRegiments"], Json::object());
    for (const StoryShire& shire : StoryShires(call.World()))
        while (StoryProgress(call) < battles && shire.IsOnTheRoad() && !IsFreed(call, shire.Id())) {
            if (!FindEntry(call.state["world"]["shires"], shire.Id())) OpenProvince(call, shire.province->at("id"));
            TrainAll(call);
            Json reports = Json::object();
            for (const auto& [id, regiment] : call.state["regiments"].items())
                if (reports.size() < 6) reports[id] = {{"remaining", regiment.at("stackSize")}};
            FinishShireBattle(call, shire.Id(), {{"result", "win"}, {"regiments", {{call.userId, reports}}}}, "start",
                              false);
            if (shire.Id() != "C01_S009") continue;
            Pay(call, Configured(call, "shop", "ARC_1").at("cost").at(0));  // the price in the tutorial
            UnlockRegiment(call, "ARC_1");
        }
    for (const auto& [id, regiment] : call.state["regiments"].items()) locked.erase(id);
    call.state["transientState"]["lockedRegiments"] = std::move(locked);
    UpdateRecruits(call);

    // Whoever waits for the player is to match the new army.
    const Json strongholds = call.state["world"]["strongholdDetails"];
    for (const auto& [shireId, record] : strongholds.items()) ResetStronghold(call, shireId);
    const Json luck = call.state["server"]["seed"];
    for (const StoryShire& shire : StoryShires(call.World()))
        if (shire.Type() == "PVP" && FindEntry(call.state["world"]["shires"], shire.Id()))
            SpawnInvasion(call, shire.Id());
    call.state["server"]["seed"] = luck;  // whatever is drawn later doesn't depend on who has come
}

void SendRaiders(Call& call) {
    if (StoryProgress(call) >= BattlesBeforeRaiders) SpawnRaiders(call);
    RespawnBosses(call);
}

void BeginStory(Call& call) {
    for (const StoryShire& shire : StoryShires(call.World()))
        if (const Json* boss = Find(*shire.row, "boss.id"))
            call.state["transientState"]["bosses"][boss->get<std::string>()] = {{"shireId", shire.Id()},
                                                                                {"battleAmount", shire.Battles()}};
    OpenProvince(call, call.World().Data("story").at("provinces").front().at("id"));
}

}  // namespace

void AddMap(Rules& rules) {
    rules.Route("FinishBattle", [](Call& call) {
        if (IsEnemyGone(call, call.Text("shireId"))) return Annul(call);
        FinishShireBattle(call, call.Text("shireId"), call.payload.at("battleResults"), call.Text("uuid"), true);
        SendRaiders(call);  // the first ones come with the victory that calls them, not with the next request
        LeaveLastBattlefield(call);
    });
    rules.Route("BuyInvasionTarget", BuyInvasionTarget);
    rules.Route("UnlockProvince", UnlockProvince);
    rules.Route("InstantFinishProvince", InstantFinishProvince);
    rules.Route("FinishProvinceUnlock", FinishProvinceUnlock);
    rules.Settle([](Call& call) {
        SpawnDueInvasions(call);
        SendRaiders(call);
        LeaveLastBattlefield(call);
    });
    rules.AtLogin(RelieveInvaders);
    rules.AtLogin(TellLastSpoils);
    rules.ForNewPlayer(BeginStory);
    rules.ForStart("map", [](Call& call) { PlayStory(call, 14); });
    rules.ForStart("all", [](Call& call) { PlayStory(call, std::numeric_limits<int>::max()); });
}

}  // namespace gameserver
