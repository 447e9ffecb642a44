#include "gameserver/rules/regiments.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/rules/costs.h"
#include "gameserver/rules/rewards.h"
#include <numeric>

namespace gameserver {

namespace {

constexpr int PlayerXpPerCard = 10;

const Json& DefinitionOf(const Call& call, const Json& regiment) {
    return Configured(call, "regiments", regiment.at("name"));
}

const Json& TemplateOf(const Call& call, const Json& regiment) {
    return Configured(call, "regiment_templates", regiment.at("template"));
}

void OpenNextSet(const Call& call, Json& regiment) {
    Json& states = regiment["upgradeSetStates"];
    for (const std::string setId : DefinitionOf(call, regiment).at("availableUpgradeSets")) {
        if (states.contains(setId)) {
            if (states[setId]["state"] == "finished") continue;
            return;
        }
        const Json& set = Configured(call, "regimentUpgradeSets", setId);
        if (set.at("preconditions").at("unitLevel") > regiment["level"]) return;
        Json places = Json::array();
        for (const Json& card : set.at("upgrades"))
            places.push_back({{"id", std::to_string(places.size())}, {"upgradeId", card}, {"state", "open"}});
        states[setId] = {{"upgrades", places}, {"state", "open"}};
        return;
    }
}

/// The number of soldiers, multiplied by how much stronger each is than a new one, and slightly increased by the
/// regiment's items.
double ScoreOf(const Call& call, const Json& regiment) {
    const Json &stats = regiment.at("stats"), &fresh = TemplateOf(call, regiment).at("initialStats");
    double growth = 1;
    for (const char* name : {"hp", "maxA", "attackRating", "armor"})
        growth *= stats.at(name).get<double>() / fresh.at(name).get<double>();
    size_t gear = regiment.at("items").size();
    for (const Json& piece : regiment.at("equipment")) gear += piece.at("level").get<size_t>() - 1;
    const double soldiers =
        regiment.at("stackSize").get<double>() * DefinitionOf(call, regiment).at("singleSoldierScore").get<double>();
    return std::round(soldiers * std::sqrt(growth) * (1 + 0.01 * static_cast<double>(gear)));
}

/// Marks the card's place in its set as done. The regiment gets what the card gives.
void FillPlace(const Call& call, Json& regiment, Json& place) {
    place["state"] = "finished";
    ApplyCard(call, regiment, place.at("upgradeId"));
}

void CompleteSet(const Call& call, Json& regiment, const std::string& setId) {
    regiment["upgradeSetStates"][setId]["state"] = "finished";
    for (const Json& card : Configured(call, "regimentUpgradeSets", setId).at("completionBonus"))
        ApplyCard(call, regiment, card);
    Refresh(call, regiment);
}

void AddStar(const Call& call, Json& regiment) {
    const size_t stars = regiment["starLevel"];
    regiment["starLevel"] = stars + 1;
    for (const Json& card : DefinitionOf(call, regiment).at("promotions").at(stars).at("upgrades"))
        ApplyCard(call, regiment, card);
    Refresh(call, regiment);
}

int FinishedSets(const Json& regiment) {
    return static_cast<int>(std::ranges::count_if(regiment.at("upgradeSetStates"),
                                                  [](const Json& set) { return set.at("state") == "finished"; }));
}

/// What recruits have learned from the army that they join: its best in each respect, and a little less.
struct Schooling {
    Schooling() = default;
    explicit Schooling(const Json& army) {
        constexpr int LevelsBehind = 2;
        for (const Json& own : army) {
            level = std::max(level, own.at("level").get<int>() - LevelsBehind);
            sets = std::max(sets, FinishedSets(own));
            stars = std::max(stars, own.at("starLevel").get<int>() - 1);
        }
    }

    int level = 1, sets = 0, stars = 0;
};

/// A regiment as it joins the player now: trained like the best, and a little behind it in experience and stars. So
/// newcomers can fight beside the old army, but only as well as that is led.
Json Recruit(const Call& call, const std::string& id, const Schooling& schooling) {
    Json regiment = NewRegiment(call, id);
    regiment["level"] = schooling.level;
    regiment["xp"] = TemplateOf(call, regiment).at("levels").at(schooling.level - 1).at("xp");
    Refresh(call, regiment);
    int sets = schooling.sets;
    for (const std::string setId : DefinitionOf(call, regiment).at("availableUpgradeSets")) {
        if (sets-- <= 0 || !regiment["upgradeSetStates"].contains(setId)) break;
        for (Json& place : regiment["upgradeSetStates"][setId]["upgrades"]) FillPlace(call, regiment, place);
        CompleteSet(call, regiment, setId);
    }
    for (int star = 0; star < schooling.stars; ++star) AddStar(call, regiment);
    return regiment;
}

Json& OpenSet(Json& regiment, const std::string& setId) {
    Json& states = regiment["upgradeSetStates"];
    Require(states.contains(setId), "the set " + setId + " is not open");
    return states[setId];
}

}  // namespace

Json& OwnRegiment(Call& call, const std::string& id) {
    Require(call.state["regiments"].contains(id), "the player has no regiment " + id);
    return call.state["regiments"][id];
}

Json NewRegiment(const Call& call, const std::string& id) {
    const std::string templateId = Configured(call, "regiments", id).at("templateId");
    const Json& stats = Configured(call, "regiment_templates", templateId).at("initialStats");
    const Json piece = {{"level", 1}, {"upgradeProgress", 0}};
    Json regiment = {{"name", id},
                     {"template", templateId},
                     {"level", 1},
                     {"xp", 0},
                     {"starLevel", 0},
                     {"items", Json::array()},
                     {"availableAt", 0},
                     {"recoveryStartedAt", 0},
                     {"recoveryPerUnit",
                      *Find(call.Configuration(), "conversionRates.regimentRecovery.recoveryTimePerStack.default")},
                     {"stackSize", stats.at("stackSize")},
                     {"onExpedition", false},
                     {"availableInRaidAt", 0},
                     {"lastRaidHeal", 0},
                     {"dust", 0},
                     {"upgradeSetStates", Json::object()},
                     {"stats", stats},
                     {"equipment", {{"weapon", piece}, {"armor", piece}, {"banner", piece}}}};
    Refresh(call, regiment);
    return regiment;
}

Json GrownRegiment(const Call& call, const std::string& id, int earnedLevel) {
    const Json& definition = Configured(call, "regiments", id);
    const size_t highest = Configured(call, "regiment_templates", definition.at("templateId")).at("levels").size();
    const size_t stars = definition.at("promotions").size();
    Schooling schooling;
    schooling.level = std::min(earnedLevel, static_cast<int>(highest));
    schooling.sets = earnedLevel / 5;
    schooling.stars = std::min(earnedLevel / 9, static_cast<int>(stars));
    Json regiment = Recruit(call, id, schooling);
    for (Json& piece : regiment["equipment"]) piece["level"] = 1 + earnedLevel * earnedLevel / 45;
    Refresh(call, regiment);
    return regiment;
}

void UpdateRecruits(Call& call) {
    const Schooling schooling(call.state.at("regiments"));
    for (auto& [id, locked] : call.state["transientState"]["lockedRegiments"].items()) {
        locked = Recruit(call, id, schooling);
        locked["score"] = 0;  // lists begin with the highest scores, so the player's own regiments stand before these
    }
}

void UnlockRegiment(Call& call, const std::string& id) {
    call.state["regiments"][id] = Recruit(call, id, Schooling(call.state.at("regiments")));
    call.state["transientState"]["lockedRegiments"].erase(id);
}

void ApplyCard(const Call& call, Json& regiment, const std::string& cardId) {
    const Json& details = Configured(call, "regimentUpgrades", cardId).at("details");
    Json& stats = regiment["stats"];
    regiment["stackSize"] = stats["stackSize"] = stats["stackSize"].get<int>() + details.value("stackSizeIncrease", 0);
    if (!details.contains("stats")) return;
    for (const auto& [name, gain] : details.at("stats").items())
        if (gain.is_number_integer())
            stats[name] = stats.value(name, 0) + gain.get<int>();
        else
            stats[name] = stats.value(name, 0.0) + gain.get<double>();
}

void AddRegimentXp(Call& call, Json& regiment, int xp) {
    const Json& levels = TemplateOf(call, regiment).at("levels");
    const size_t playerLevel = call.state["player"]["vorgauntLevel"];
    const int most =
        playerLevel < levels.size() ? levels[playerLevel].at("xp").get<int>() - 1 : levels.back().at("xp").get<int>();
    regiment["xp"] = std::min<int64_t>(regiment["xp"].get<int64_t>() + xp, most);
    const int before = regiment["level"];
    for (const Json& level : levels)
        if (level.at("xp") <= regiment["xp"]) regiment["level"] = level.at("level");
    Refresh(call, regiment);
    if (regiment["level"] != before) UpdateRecruits(call);
}

void Refresh(const Call& call, Json& regiment) {
    OpenNextSet(call, regiment);
    regiment["afterItemUpgradeScore"] = regiment["score"] = ScoreOf(call, regiment);
}

double ArmyScoreOf(const Json& state) {
    double score = 0;
    for (const Json& regiment : state.at("regiments")) score += regiment.value("score", 0.0);
    return score;
}

double BattleScoreOf(const Call& call, const Json& state, const std::string& battleType) {
    const Json& rules = call.Configuration().at("battleconfig");
    const Json& largeBattles = rules.at("extendedSpawnsBattleTypes");
    const bool isLarge = std::find(largeBattles.begin(), largeBattles.end(), battleType) != largeBattles.end();
    std::vector<double> scores;
    for (const Json& regiment : state.at("regiments")) scores.push_back(regiment.value("score", 0.0));
    std::ranges::sort(scores, std::greater<>());
    const size_t most = rules.at(isLarge ? "maxUnitsToBringByPlayerExtended" : "maxUnitsToBringByPlayer");
    scores.resize(std::min(scores.size(), most));
    return std::accumulate(scores.begin(), scores.end(), 0.0);
}

void UseCard(Call& call, Json& regiment, const std::string& setId, size_t place) {
    Json& places = OpenSet(regiment, setId)["upgrades"];
    Require(place < places.size(), "the set has no such place");
    if (places[place]["state"] == "finished") return;  // the request was repeated
    const std::string cardId = places[place]["upgradeId"];
    AddToInventory(call, "regimentUpgrades", cardId, -1);
    Pay(call, Configured(call, "regimentUpgrades", cardId).at("cost"));
    FillPlace(call, regiment, places[place]);
    Refresh(call, regiment);
    AddPlayerXp(call, PlayerXpPerCard);
}

void FinishSet(Call& call, Json& regiment, const std::string& setId) {
    Json& set = OpenSet(regiment, setId);
    if (set["state"] == "finished") return;
    for (const Json& place : set["upgrades"]) Require(place.at("state") == "finished", "the set lacks a card");
    CompleteSet(call, regiment, setId);
    UpdateRecruits(call);
    AddPlayerXp(call, PlayerXpPerCard);
}

bool HasAllStars(const Call& call, const Json& regiment) {
    return regiment.at("starLevel") >= DefinitionOf(call, regiment).at("promotions").size();
}

bool HasUselessShards(const Call& call, const Json& rewards) {
    for (const auto& [id, regiment] : call.state.at("regiments").items())
        if (FindEntry(rewards, ShardsOf(id), "name") && HasAllStars(call, regiment)) return true;
    return false;
}

void Promote(Call& call, Json& regiment) {
    Require(!HasAllStars(call, regiment), "the regiment has all its stars");
    Pay(call, DefinitionOf(call, regiment).at("promotions").at(regiment["starLevel"].get<size_t>()).at("cost"));
    AddStar(call, regiment);
    UpdateRecruits(call);
}

std::vector<std::string> WantedCards(const Call& call) {
    std::map<std::string, int> needed;
    std::vector<std::string> wanted;
    for (const Json& regiment : call.state.at("regiments"))
        for (const Json& set : regiment.at("upgradeSetStates"))
            for (const Json& place : set.at("upgrades")) {
                const std::string card = place.at("upgradeId");
                if (place.at("state") == "open" && ++needed[card] > AmountInInventory(call, "regimentUpgrades", card))
                    wanted.push_back(card);
            }
    return wanted;
}

}  // namespace gameserver
