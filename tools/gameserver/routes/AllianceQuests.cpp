#include "base/numbers.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/game/Rules.h"
#include "gameserver/game/World.h"
#include "gameserver/rules/alliances.h"
#include "gameserver/rules/battles.h"
#include "gameserver/rules/chat.h"
#include "gameserver/rules/costs.h"
#include "gameserver/rules/rewards.h"

// An alliance's seasons begin with its first player and follow each other: six days of quests, then the reward day. A
// reward is available until the next reward day, for everybody who was a member when it was earned.
namespace gameserver {

namespace {

constexpr int64_t QuestDay = 24 * 60 * 60;
constexpr int64_t QuestSeason = 7 * QuestDay;

const Json& QuestConfig(const Call& call) { return call.Configuration().at("alliancequest"); }
const Json& QuestWorld(const Call& call) { return call.World().Data("allianceQuests"); }
const Json& TierOf(const Call& call, int tier) { return QuestConfig(call).at("seasonRewards").at(tier - 1); }

const Json& DefinitionOf(const Call& call, const Json& quest) {
    const Json* definition =
        FindEntry(QuestConfig(call).at("quests"), quest.at("configId").get<std::string>(), "configId");
    Require(definition, "the quest has no definition");
    return *definition;
}

// The alliance's season

void BeginSeason(Json& alliance, int64_t begins) {
    Json& season = alliance["allianceQuest"];
    if (season.is_null()) season["rewardTierToCollect"] = 0;
    season.update({{"tier", 0},
                   {"questPoints", 0},
                   {"extraQuestPoints", 0},
                   {"nextReset", begins + QuestSeason},
                   {"nextReward", begins + QuestSeason - QuestDay}});
    for (Json& member : alliance["members"]) member["questPoints"] = 0;
}

void SettleSeason(Call& call, Json& alliance) {
    if (!alliance.contains("allianceQuest")) BeginSeason(alliance, call.now);
    Json& season = alliance["allianceQuest"];
    Json& kept = alliance["server"];
    while (season["nextReward"] <= call.now) {
        if (kept["questRewardAt"] != season["nextReward"]) {
            kept["questRewardAt"] = season["nextReward"];
            kept["questRewardExtraPoints"] = season["extraQuestPoints"];
            season["rewardTierToCollect"] = season["tier"];
            if (season["tier"] > 0) AnnounceInAlliance(call, "AllianceQuestRewardDay");
        }
        if (season["nextReset"] > call.now) return;
        BeginSeason(alliance, season["nextReset"]);
    }
}

void AddQuestPoints(Call& call, Json& alliance, int points) {
    const Json& tiers = QuestConfig(call).at("seasonRewards");
    Json& season = alliance["allianceQuest"];
    const int total = season["questPoints"].get<int>() + season["extraQuestPoints"].get<int>() + points;
    const int counted = std::min(total, tiers.back().at("questPointsRequired").get<int>());
    const auto tier = static_cast<int>(std::count_if(
        tiers.begin(), tiers.end(), [&](const Json& row) { return row.at("questPointsRequired") <= counted; }));
    if (tier > season["tier"])
        AnnounceInAlliance(call, "AllianceQuestTierUpgrade",
                           {{"rewardRarity", "ItemRarity_" + TierOf(call, tier).at("rarity").get<std::string>()}});
    else
        TellOfChange(call, alliance.at("id"));
    season.update({{"tier", tier}, {"questPoints", counted}, {"extraQuestPoints", total - counted}});

    Json& own = (*FindMember(alliance, call.userId))["questPoints"];
    own = own.get<int>() + points;
}

// The player's quests

const Json& DrawOneOf(Call& call, const Json& list) { return list.at(call.Random(static_cast<int>(list.size()))); }

/// Makes a quest for a regiment without one. If all have one, any regiment is chosen.
Json NewQuest(Call& call, int slot, int64_t lastReroll) {
    Json all = Json::array(), free = Json::array();
    for (const auto& [id, regiment] : call.state.at("regiments").items()) {
        all.push_back(id);
        if (!FindEntry(call.state["allianceQuest"]["quests"], id, "regiment")) free.push_back(id);
    }
    const Json& definition = DrawOneOf(call, QuestConfig(call).at("quests"));
    Json bonus = DrawOneOf(call, QuestWorld(call).at("bonusObjectives"));
    bonus["progress"] = 0;
    return {{"id", call.NewId("quest")},
            {"slotId", slot},
            {"configId", definition.at("configId")},
            {"progress", 0},
            {"regiment", DrawOneOf(call, free.empty() ? all : free)},
            {"rewards", DrawRewards(call, definition.at("rewardTable"))},
            {"lastReroll", lastReroll},
            {"isCompleted", false},
            {"bonusCondition", bonus}};
}

/// Adds quests to empty slots, and replaces completed ones.
void SpawnQuests(Call& call) {
    Json& quests = call.state["allianceQuest"]["quests"];
    for (int slot = 0; slot < QuestWorld(call).at("slots"); ++slot) {
        if (slot >= std::ssize(quests))
            quests.push_back(NewQuest(call, slot, 0));
        else if (quests[slot].at("isCompleted"))
            quests[slot] = NewQuest(call, slot, quests[slot].at("lastReroll"));
    }
}

Json PreviewsOfTiers(const Call& call) {
    Json previews;
    for (const Json& tier : QuestConfig(call).at("seasonRewards")) {
        Json& list = previews[std::to_string(tier.at("tier").get<int>())] = Json::array();
        const Json& table = call.World().Data("rewardTables").at(tier.at("rewardTable").get<std::string>());
        for (const Json& reward : RewardsOf(table.at("always"))) list.push_back(PreviewOf(reward));
        Json shards = RewardOf(table.at("oneOf").front());  // all choices are shards with the same amount
        shards["amount"] = shards["amount"].get<int>() * table.at("draws").get<int>();
        list.push_back(PreviewOf(shards));
    }
    return previews;
}

bool HasSeasonReward(const Call& call, Json& alliance) {
    const int64_t earnedAt = alliance["server"].is_null() ? 0 : alliance["server"].value("questRewardAt", int64_t{0});
    // A player gets only one reward in a season, even after changing the alliance.
    const int64_t collected = call.state.at("server").value("questRewardCollected", int64_t{0});
    return alliance["allianceQuest"]["rewardTierToCollect"] > 0 && earnedAt >= collected + QuestSeason &&
           FindMember(alliance, call.userId)->at("joinedAt") < earnedAt;
}

void SettleQuests(Call& call) {
    Json& own = call.state["allianceQuest"];
    Json* alliance = OwnAlliance(call);
    if (alliance) SettleSeason(call, *alliance);
    if (!alliance || !HasFeature(call, "AllianceQuest"))
        return own.update({{"areQuestsActive", false}, {"canCollectReward", false}});

    const Json& season = (*alliance)["allianceQuest"];
    const int64_t nextReset = season.at("nextReset");
    const bool isActive = season.at("nextReward") > call.now;
    if (isActive && (own["nextSpawn"] <= call.now || own["quests"].empty())) SpawnQuests(call);
    own.update({{"nextSpawn", nextReset - (nextReset - call.now - 1) / QuestDay * QuestDay},
                {"nextReset", nextReset},
                {"areQuestsActive", isActive},
                {"canCollectReward", HasSeasonReward(call, *alliance)},
                {"rewardPreviews", PreviewsOfTiers(call)}});
}

bool EarnsBonus(const Call& call, const Json& bonus, const Battle& battle, const Json& report) {
    constexpr int skull = 4;
    if (!battle.IsWon()) return false;
    const std::string kind = bonus.at("jsonClass");
    if (kind == "BattleTypeBonusCondition") return bonus.at("battleType") == battle.Type();
    if (kind == "SkullBonusCondition") return call.payload.is_object() && call.payload.value("missionDiff", 0) == skull;
    if (kind == "RegimentSurvivedBonusCondition") return report.at("remaining") > 0;
    return battle.IsCrushing();
}

/// Pays the rewards of a completed quest, including its bonus.
void CompleteQuest(Call& call, Battle& battle, Json& quest) {
    quest["isCompleted"] = true;
    Json rewards = quest.at("rewards");
    int points = DefinitionOf(call, quest).at("questPoints");
    if (const Json* bonus = Find(quest, "bonusCondition")) {
        const int times = bonus->at("progress");
        points += times * bonus->at("questPoints").get<int>();
        AddReward(rewards, Reward("resource", "gold", times * bonus->at("rewardPoints").get<int>()));
    }
    for (Json& reward : rewards) {
        reward["category"] = "alliancequest";
        AddReward(battle.rewards, reward);
    }
    AddQuestPoints(call, *OwnAlliance(call), points);
}

void AdvanceQuests(Call& call, Battle& battle) {
    Json& own = call.state["allianceQuest"];
    if (!own.at("areQuestsActive") || battle.result == "surrender") return;
    for (Json& quest : own["quests"]) {
        const Json* report = Find(battle.own, quest.at("regiment").get<std::string>());
        if (!report || quest.at("isCompleted")) continue;
        const Json& definition = DefinitionOf(call, quest);
        if (definition.at("condition") == "win" && !battle.IsWon()) continue;

        quest["progress"] = quest["progress"].get<int>() + 1;
        if (quest.contains("bonusCondition") && EarnsBonus(call, quest["bonusCondition"], battle, *report))
            quest["bonusCondition"]["progress"] = quest["bonusCondition"]["progress"].get<int>() + 1;
        if (quest["progress"] >= definition.at("amount")) CompleteQuest(call, battle, quest);
    }
}

/// The first replacement of a slot is free every day.
void RerollAllianceQuest(Call& call) {
    Json& own = call.state["allianceQuest"];
    Json* quest = FindEntry(own["quests"], call.Text("questId"));
    // It was replaced or done on another device, or the season has just ended.
    if (!quest || quest->at("isCompleted") || !own.at("areQuestsActive")) return;
    if (quest->at("lastReroll") >= call.now / QuestDay * QuestDay)
        Pay(call, Cost("hardCurrency", QuestConfig(call).at("questRerollCost")));
    *quest = NewQuest(call, quest->at("slotId"), call.now);
}

void CollectAllianceQuestReward(Call& call) {
    if (!call.state["allianceQuest"].at("canCollectReward")) return;
    Json& alliance = *OwnAlliance(call);
    const Json& kept = alliance.at("server");
    Json rewards = DrawRewards(call, TierOf(call, alliance["allianceQuest"]["rewardTierToCollect"]).at("rewardTable"));
    if (HasFeature(call, "AllianceQuestPlus")) {
        const double goldPerPoint = QuestConfig(call).at("extraQuestPointsToGoldMultiplier");
        AddReward(rewards, Reward("resource", "gold",
                                  base::RoundToInt(goldPerPoint * kept.at("questRewardExtraPoints").get<int>())));
    }
    GrantWithToken(call, call.NewId("questReward"), rewards);
    call.state["server"]["questRewardCollected"] = kept.at("questRewardAt");
    call.state["allianceQuest"]["canCollectReward"] = false;
}

}  // namespace

void AddAllianceQuests(Rules& rules) {
    rules.Route("RefetchAllianceQuest", [](Call&) {});  // everything was done before, by the steps of Settle
    rules.Route("RerollAllianceQuest", RerollAllianceQuest);
    rules.Route("CollectAllianceQuestReward", CollectAllianceQuestReward);
    rules.Settle(SettleQuests);
    rules.AfterBattle(AdvanceQuests);
}

}  // namespace gameserver
