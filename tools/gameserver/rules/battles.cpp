#include "gameserver/rules/battles.h"
#include "base/numbers.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/game/Rules.h"
#include "gameserver/rules/costs.h"
#include "gameserver/rules/missions.h"
#include "gameserver/rules/regiments.h"
#include "gameserver/rules/rewards.h"

namespace gameserver {

namespace {

constexpr int FirstBattleWithShards = 13;

/// The score of all enemies after a victory, of as many as fell after a defeat, and nothing after a retreat. Enemies of
/// one kind share a report, so the player's killing blows count, too.
double BeatenScore(const Battle& battle) {
    const double score = battle.mission.at("armyScore");
    if (battle.IsWon()) return score;
    // The mission doesn't name the regiments of another commander.
    const size_t foes = std::max(battle.mission.at("army").size(), battle.enemies.size());
    if (foes == 0 || battle.result == "surrender") return 0;
    const auto isWipedOut = [](const Json& report) { return report.at("remaining") <= 0; };
    const auto wipedOut = std::count_if(battle.enemies.begin(), battle.enemies.end(), isWipedOut);
    int64_t blows = 0;
    for (const Json& report : battle.own) blows += report.value("killingBlows", 0);
    return score * std::min(1.0, static_cast<double>(std::max<int64_t>(wipedOut, blows)) / static_cast<double>(foes));
}

/// The sum of a bonus, such as "recoveryBonus", over the training cards that a regiment has used.
double BonusOf(const Call& call, const Json& regiment, const char* kind) {
    double bonus = 0;
    for (const Json& set : regiment.at("upgradeSetStates"))
        for (const Json& place : set.at("upgrades"))
            if (place.at("state") == "finished")
                bonus += Configured(call, "regimentUpgrades", place.at("upgradeId")).at("details").value(kind, 0.0);
    return bonus;
}

/// Shards for one of the regiments that fought.
Json ShardsOfAFighter(Call& call, const Battle& battle, int amount) {
    const auto lucky = std::next(battle.own.begin(), call.Random(static_cast<int>(battle.own.size())));
    return Reward("resource", ShardsOf(lucky.key()), amount);
}

void CountResult(Call& call, const Battle& battle, const std::string& kind) {
    Json& counts = call.state["metaData"]["battleCount"][kind];
    if (counts.is_null()) counts = {{"win", 0}, {"lose", 0}, {"surrender", 0}};
    counts[battle.result] = counts[battle.result].get<int>() + 1;
}

}  // namespace

Battle::Battle(const Call& call, const Json& results, Json mission)
    : mission(std::move(mission)),
      result(results.at("result")),
      turns(results.value("turncount", 0)),
      own(Json::object()),
      enemies(Json::object()) {
    Require(result == "win" || result == "lose" || result == "surrender", "a battle can't end in " + result);
    for (const auto& [side, regiments] : results.at("regiments").items())
        for (const auto& [id, report] : regiments.items()) {
            if (side != call.userId) enemies[id] = report;
            if (side == call.userId && call.state.at("regiments").contains(id)) own[id] = report;  // not summoned ones
        }
}

bool Battle::IsCrushing() const {
    const Json* limits = Find(mission, "performanceIndicator.crushing");
    if (!IsWon() || !limits) return false;
    const int turnLimit = limits->value("turnLimit", -1), lossLimit = limits->value("lossLimit", -1);
    const auto lost =
        std::count_if(own.begin(), own.end(), [](const Json& report) { return report.at("remaining") <= 0; });
    return (turnLimit < 0 || turns <= turnLimit) && (lossLimit < 0 || lost <= lossLimit);
}

bool Battle::HasItem(std::string_view text) const {
    for (const Json& report : own)
        for (const std::string item : report.value("itemIds", Json::array()))
            if (item.find(text) != item.npos) return true;
    return false;
}

void AddLoot(Battle& battle, Json reward, const std::string& category) {
    reward["category"] = category;
    AddReward(battle.rewards, reward);
}

void AddWagonChest(Call& call, Battle& battle) {
    if (!battle.IsWon() || !battle.HasItem("LootWagon")) return;
    AddLoot(battle,
            StrengthOf(battle.mission) >= FirstBattleWithShards ? ShardsOfAFighter(call, battle, 2)
                                                                : Reward("resource", "hardCurrency", 2),
            "lootwagon");
}

void AddUsualLoot(Call& call, Battle& battle) {
    if (!battle.IsWon()) return;
    const int strength = StrengthOf(battle.mission), gold = GoldOfBattle(strength);
    AddLoot(battle, Reward("resource", "gold", gold), "stars");
    if (battle.IsCrushing()) AddLoot(battle, Reward("resource", "gold", gold / 2), "crushing");
    if (battle.HasItem("LootWagon")) AddLoot(battle, Reward("resource", "gold", gold), "lootwagon");
    AddWagonChest(call, battle);

    double plunder = 0;
    for (const auto& [id, report] : battle.own.items())
        plunder += BonusOf(call, OwnRegiment(call, id), "resourceBonus");
    if (const int extra = base::RoundToInt(gold * plunder); extra > 0)
        AddLoot(battle, Reward("resource", "gold", extra), "goldbonus");

    // The loot is always something that the player can use, so that nobody has to repeat battles for it.
    std::vector<std::string> wanted = HasFeature(call, "DrillSgt") ? WantedCards(call) : std::vector<std::string>();
    for (const char* category : {"stars", "crushing"}) {
        if (wanted.empty()) break;
        const auto card = wanted.begin() + call.Random(static_cast<int>(wanted.size()));
        AddLoot(battle, Reward("regimentupgrade", *card), category);
        wanted.erase(card);
        if (!battle.IsCrushing()) break;
    }
    if (strength >= FirstBattleWithShards && !battle.own.empty())
        AddLoot(battle, ShardsOfAFighter(call, battle, 4), "stars");
    if (HasFeature(call, "Consumables") && call.Random(2) == 0)
        AddLoot(battle, Reward("consumable", strength < 35 ? "PotionS" : "PotionM"), "stars");
}

void AddSpareCard(Call& call, Battle& battle) {
    const bool hasCard =
        std::ranges::any_of(battle.rewards, [](const Json& reward) { return reward.at("type") == "regimentupgrade"; });
    if (hasCard || !battle.IsWon() || battle.own.empty() || !HasFeature(call, "DrillSgt")) return;
    const Json& firstSet = Configured(call, "regiments", battle.own.begin().key()).at("availableUpgradeSets").at(0);
    const Json& cards = Configured(call, "regimentUpgradeSets", firstSet).at("upgrades");
    AddLoot(battle, Reward("regimentupgrade", cards.at(StrengthOf(battle.mission) % cards.size())), "stars");
}

void Conclude(Call& call, Battle& battle, const std::string& tokenKey) {
    call.state["server"]["lastBattle"] = {{"id", battle.mission.at("id")}, {"map", battle.mission.at("mapId")}};
    for (const Rules::BattleStep& step : call.Rules().afterBattle) step(call, battle);
    const double xp =
        Find(call.Configuration(), "conversionRates.regimentXp.killXpModifier")->get<double>() * BeatenScore(battle);
    for (const auto& [id, report] : battle.own.items()) {
        Json& regiment = OwnRegiment(call, id);
        // The client calculates in the same order, and so rounds alike.
        const int share = base::CeilToInt((1 + BonusOf(call, regiment, "bonusFactor")) *
                                          (xp / static_cast<double>(battle.own.size())));
        AddRegimentXp(call, regiment, base::Truncate(share * battle.xpFactor));
    }
    // Tutorials count the victories of the story, between which a boss may return.
    if (!battle.mission.at("id").get<std::string>().ends_with(Battle::AgainstReturnedBoss))
        CountResult(call, battle, battle.Type());
    if (!battle.shireId.empty())
        CountResult(call, battle, Configured(call, "shires", battle.shireId).at("continentId"));
    GrantWithToken(call, tokenKey, battle.rewards);
}

void Annul(Call& call) { call.FileToken(call.Text("uuid") + "_void", {}); }

void SufferLosses(Call& call, const Battle& battle) {
    for (const auto& [id, report] : battle.own.items()) {
        Json& regiment = OwnRegiment(call, id);
        const int full = regiment["stackSize"];
        const int missing = full - std::clamp(report.at("remaining").get<int>(), 0, full);
        const double factor = battle.recoveryFactor * (1 - BonusOf(call, regiment, "recoveryBonus"));
        if (missing == 0 || factor <= 0) continue;
        const Json* usual = Find(call.Configuration(), "conversionRates.regimentRecovery.recoveryTimePerStack.default");
        const int perSoldier = std::max(1, base::RoundToInt(usual->get<double>() * factor));
        regiment["recoveryPerUnit"] = perSoldier;
        regiment["recoveryStartedAt"] = call.now;
        regiment["availableAt"] = call.now + missing * perSoldier;
    }
}

void Count(Call& call, const std::string& counter, int amount) {
    Json& counters = call.state["metaData"]["counters"];
    counters[counter] = counters.value(counter, 0) + amount;
}

}  // namespace gameserver
