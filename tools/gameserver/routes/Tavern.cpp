// The faction campaigns of content/world/factions.json: chapters with stages, each of which unlocks the next. The
// armies of the stages are part of the configuration and need the regiments, which Growth.cpp configures. So this
// file's name must come after that one.
#include "base/DateTime.h"
#include "base/format.h"
#include "base/numbers.h"
#include "base/text.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/game/Rules.h"
#include "gameserver/game/World.h"
#include "gameserver/rules/battles.h"
#include "gameserver/rules/costs.h"
#include "gameserver/rules/missions.h"
#include "gameserver/rules/resources.h"
#include "gameserver/rules/rewards.h"

namespace gameserver {

namespace {

constexpr const char* FactionEnergy = "faction_energy";
constexpr const char* StageGrades[] = {"None", "Bronze", "Silver", "Gold"};
constexpr int FactionCoinCap = 2000;
constexpr int64_t EnergyClockTolerance = 5;  // the client's clock may be this far ahead
constexpr size_t MostPaidStages = 8;

// The configuration

std::string CoinsOf(const std::string& factionId) { return base::ToLower(factionId) + "_coins"; }

Json StageRewards(const std::string& factionId, const Json& row) {
    Json rewards = Json::array();
    const auto add = [&](Json reward, double chance, bool isMilestone) {
        if (isMilestone) reward["category"] = "milestone";
        rewards.push_back({{"reward", reward}, {"chance", chance}, {"isMilestone", isMilestone}});
    };
    add(Reward("resource", CoinsOf(factionId), row.at("coins")), 1, false);
    for (const auto& [reward, chance] : row.at("drops").items()) add(RewardOf(reward), chance, false);
    for (const Json& reward : RewardsOf(row.at("first"))) add(reward, 1, true);
    return rewards;
}

void ConfigureCampaigns(Json& configuration, const World& world) {
    Json factions = Json::array(), chapters = Json::array();
    for (const auto& [factionId, chapterRows] : world.Data("factions").items()) {
        Json stages = Json::array();
        for (int chapter = 1; const Json& chapterRow : chapterRows) {
            const std::string chapterId = base::Format("{0}_{1:00}", {factionId, chapter++});
            chapters.push_back({{"chapterId", chapterId},
                                {"unlockCondition",
                                 {{"factionId", factionId},
                                  {"minRank", chapterRow.at("level")},
                                  {"amount", chapterRow.at("regiments")}}}});
            // With turns from 1, no two stages running are on the same map.
            for (int number = 1; const Json& row : chapterRow.at("stages")) {
                const std::string stageId = base::Format("{0}_{1:00}", {chapterId, number++});
                Json mission = MakeFixedMission(configuration, world,
                                                {.id = stageId,
                                                 .type = "Faction",
                                                 .map = MapOfLand(world, row.at("land"), stages.size() + 1),
                                                 .land = row.at("land"),
                                                 .strength = row.at("strength"),
                                                 .foes = chapterRow.at("foes")});
                mission["performanceIndicator"]["crushing"]["lossLimit"] = -1;  // lost soldiers have a separate grade
                stages.push_back(
                    {{"stageId", stageId},
                     {"chapterId", chapterId},
                     {"continentId", "C01"},
                     {"previousStageIds", stages.empty() ? Json::array() : Json::array({stages.back().at("stageId")})},
                     {"rewards", StageRewards(factionId, row)},
                     {"farmCost",
                      {{"resource", FactionEnergy}, {"substitutable", false}, {"amount", row.at("energy")}}},
                     {"mission", mission}});
            }
        }
        factions.push_back({{"factionId", factionId},
                            {"requiredFeatureFlag", "Factions"},
                            {"initialStage", stages.front().at("stageId")},
                            {"stages", stages}});
        configuration["gameconfig"]["resourceCaps"][CoinsOf(factionId)] = FactionCoinCap;
    }
    configuration["factions"]["factions"] = factions;
    configuration["factions"]["chapters"] = chapters;
}

void StartFactionSequence(Json& configuration, int64_t worldBegan, int64_t) {
    Json& factions = configuration["factions"];
    const int64_t midnight = worldBegan - worldBegan % factions.at("dayDuration").get<int64_t>();
    factions["factionSequenceStart"] = base::DateTime::FromUnixSeconds(midnight).ToIso();
}

const Json& FactionRules(const Call& call) { return call.Configuration().at("factions"); }

// Time

int EnergyByLevel(const Call& call, const char* curve) {
    return base::FloorToInt(CurveAt(FactionRules(call).at(curve), call.state.at("player").at("vorgauntLevel")));
}

/// Adds the energy since the last time, by the client's formula. If the stock is full, the time isn't updated, since it
/// would be a change in every reply.
void SettleEnergy(Call& call) {
    const int missing = EnergyByLevel(call, "factionEnergyCap") - StockOf(call, FactionEnergy);
    if (missing <= 0) return;
    Json& since = call.state["factions"]["lastEnergyGeneration"];
    const int64_t interval = FactionRules(call).at("factionEnergyIntervalSeconds");
    const int64_t steps = std::max<int64_t>(0, call.now + EnergyClockTolerance - since.get<int64_t>()) / interval;
    AddToStock(call, FactionEnergy,
               std::min<int64_t>(missing, steps * FactionRules(call).at("factionEnergyAmount").get<int>()));
    since = since.get<int64_t>() + steps * interval;
}

void SpendEnergy(Call& call, const Json& cost, int times) {
    SettleEnergy(call);
    if (StockOf(call, FactionEnergy) >= EnergyByLevel(call, "factionEnergyCap"))
        call.state["factions"]["lastEnergyGeneration"] = call.now;
    Pay(call, cost, times);
}

/// Sets the player's active faction to that of the day, for a minimum number of seconds.
void RotateFaction(Call& call, int64_t leastSeconds) {
    const Json& rules = FactionRules(call);
    const int64_t start = base::DateTime::ParseIso(rules.at("factionSequenceStart").get<std::string>())->UnixSeconds();
    const int64_t duration = rules.at("factionSequenceDuration");
    Json& state = call.state["factions"];
    state["activeFactionIndex"] =
        std::max<int64_t>(call.now - start, 0) / duration % std::ssize(rules.at("factionSequence"));
    state["nextRotation"] = start + ((call.now + leastSeconds - start) / duration + 1) * duration;
}

/// Opens the first stage of each faction, but not before the factions are unlocked, since the client points the player
/// to every open stage with a missing card.
void OpenFirstStages(Call& call) {
    if (!HasFeature(call, "Factions")) return;
    Json& unlocked = call.state["factions"]["unlockedFactions"];
    for (const Json& faction : FactionRules(call).at("factions")) {
        if (FindEntry(unlocked, faction.at("factionId").get<std::string>(), "factionId")) continue;
        const Json first = {{"stageId", faction.at("initialStage")}, {"status", "None"}};
        unlocked.push_back({{"factionId", faction.at("factionId")}, {"unlockedStages", Json::array({first})}});
    }
}

/// Called only at a login and when the client asks, never during a battle or a purchase.
void RefetchFactions(Call& call) {
    OpenFirstStages(call);
    Json& state = call.state["factions"];
    if (state.at("nextRotation") <= call.now)
        RotateFaction(
            call, state.at("nextRotation") == 0 ? FactionRules(call).at("initialFactionMinDuration").get<int>() : 0);
    if (state.at("nextEnergyCostReset") <= call.now) {
        state["amountOfEnergyPurchases"] = 0;
        state["nextEnergyCostReset"] = state.at("nextRotation");
    }
    SettleEnergy(call);
}

// Stages

/// The stage that a request names. The player must have unlocked it.
struct ReachedStage {
    explicit ReachedStage(Call& call) : id(call.Text("stageId")) {
        Require(HasFeature(call, "Factions"), "the factions are locked");
        const std::string factionId = id.substr(0, id.find('_'));
        faction = FindEntry(FactionRules(call).at("factions"), factionId, "factionId");
        config = faction ? FindEntry(faction->at("stages"), id, "stageId") : nullptr;
        Require(config, "there is no stage " + id);
        Json* progress = FindEntry(call.state["factions"]["unlockedFactions"], factionId, "factionId");
        Require(progress && FindEntry(progress->at("unlockedStages"), id, "stageId"),
                "the player has not reached " + id);
        reached = &progress->at("unlockedStages");
    }

    Json& Status() const { return FindEntry(*reached, id, "stageId")->at("status"); }

    std::string id;
    const Json* faction;
    const Json* config;
    Json* reached;  // the player's unlocked stages of this faction
};

void RequireChapter(const Call& call, const ReachedStage& stage) {
    const std::string chapterId = stage.config->at("chapterId");
    const Json& condition = FindEntry(FactionRules(call).at("chapters"), chapterId, "chapterId")->at("unlockCondition");
    int members = 0;
    for (const auto& [id, regiment] : call.state.at("regiments").items()) {
        const Json tags = Configured(call, "regiments", id).value("tags", Json::array());
        members += regiment.at("level") >= condition.at("minRank") &&
                   std::count(tags.begin(), tags.end(), condition.at("factionId"));
    }
    Require(members >= condition.at("amount"), "too few of the faction's regiments are ready for " + chapterId);
}

/// The rewards for a number of victories. Coins above the maximum are left out.
Json DrawStageRewards(Call& call, const ReachedStage& stage, int wins, bool withMilestones) {
    const std::string coins = CoinsOf(stage.faction->at("factionId"));
    Json rewards = Json::array();
    for (const Json& entry : stage.config->at("rewards")) {
        if (entry.at("isMilestone") && !withMilestones) continue;
        Json reward = entry.at("reward");
        int amount = 0;
        for (int win = 0; win < wins; ++win)
            if (call.Fraction() < entry.at("chance")) amount += reward.at("amount").get<int>();
        if (reward.at("name") == coins) amount = std::min(amount, FactionCoinCap - StockOf(call, coins));
        reward["amount"] = amount;
        if (amount > 0) rewards.push_back(reward);
    }
    return rewards;
}

/// The stages whose battles have begun, each on a device of its own. A battle that the player leaves isn't reported.
Json& PaidStages(Call& call) {
    Json& paid = call.state["server"]["paidStages"];
    if (paid.is_null()) paid = Json::array();
    return paid;
}

void StartFactionsBattle(Call& call) {
    const ReachedStage stage(call);
    RequireChapter(call, stage);
    SpendEnergy(call, stage.config->at("farmCost"), 1);
    Json& paid = PaidStages(call);
    if (paid.size() == MostPaidStages) paid.erase(0);
    paid.push_back(stage.id);
}

void WinStage(Call& call, const ReachedStage& stage, Battle& battle) {
    battle.rewards = DrawStageRewards(call, stage, 1, stage.Status() == "None");
    AddWagonChest(call, battle);
    const bool hasNoLoss = std::all_of(battle.own.begin(), battle.own.end(),
                                       [](const Json& report) { return report.at("remaining") > 0; });
    const auto best = std::ranges::find(StageGrades, stage.Status().get<std::string>()) - StageGrades;
    stage.Status() = StageGrades[std::max<ptrdiff_t>(best, 1 + battle.IsCrushing() + hasNoLoss)];

    for (const Json& next : stage.faction->at("stages")) {
        const Json& previous = next.at("previousStageIds");
        const std::string nextId = next.at("stageId");
        if (std::count(previous.begin(), previous.end(), stage.id) && !FindEntry(*stage.reached, nextId, "stageId"))
            stage.reached->push_back({{"stageId", nextId}, {"status", "None"}});
    }
}

/// Regiments lose no soldiers in these battles.
void FinishFactionsBattle(Call& call) {
    const ReachedStage stage(call);
    Json& paid = PaidStages(call);
    const auto started = std::find(paid.begin(), paid.end(), stage.id);
    Require(started != paid.end(), "no battle has been started in " + stage.id);
    paid.erase(started);
    Battle battle(call, call.payload.at("battleResults"), stage.config->at("mission"));
    if (battle.IsWon()) WinStage(call, stage, battle);
    Conclude(call, battle, call.Text("uuid"));
}

void FactionsFarmStage(Call& call) {
    const ReachedStage stage(call);
    const int amount = call.Int("amount");
    Require(stage.Status() == "Gold", "only a stage that was won with gold can be farmed");
    Require(amount >= 1 && amount <= FactionRules(call).at("farmMaxAmount"), "a stage can't be farmed so many times");
    RequireChapter(call, stage);
    SpendEnergy(call, stage.config->at("farmCost"), amount);
    GrantWithToken(call, call.Text("redeemableId"), DrawStageRewards(call, stage, amount, false));
}

void BuyFactionEnergy(Call& call) {
    Require(HasFeature(call, "Factions"), "the factions are locked");
    SettleEnergy(call);
    Json& purchases = call.state["factions"]["amountOfEnergyPurchases"];
    if (purchases > 0 && call.IsNews("factions.amountOfEnergyPurchases")) return;  // 0: a new day
    purchases = purchases.get<int>() + 1;
    Pay(call,
        Cost("hardCurrency", base::FloorToInt(CurveAt(FactionRules(call).at("factionEnergyPremiumCosts"), purchases))));
    AddToStock(call, FactionEnergy, EnergyByLevel(call, "factionEnergyPurchaseAmount"));
}

}  // namespace

void AddTavern(Rules& rules) {
    rules.Configure(ConfigureCampaigns);
    rules.FillCalendar(StartFactionSequence);
    rules.AtLogin(RefetchFactions);
    rules.Route("RefetchFactions", RefetchFactions);
    rules.Route("StartFactionsBattle", StartFactionsBattle);
    rules.Route("FinishFactionsBattle", FinishFactionsBattle);
    rules.Route("FactionsFarmStage", FactionsFarmStage);
    rules.Order("BuyFactionEnergy", BuyFactionEnergy);
}

}  // namespace gameserver
