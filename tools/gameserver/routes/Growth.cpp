#include "base/numbers.h"
#include "gameserver/game/Game.h"
#include "gameserver/rules/costs.h"
#include "gameserver/rules/equipment.h"
#include "gameserver/rules/regiments.h"
#include "gameserver/rules/rewards.h"
#include "gameserver/rules/story.h"

// The rules of growth that convert the entries of army.json and story.json to the configuration, and the initial state
// of a new player.
namespace gameserver {

namespace {

constexpr int ItemLevels = 5;
constexpr int ShardsToUnlock = 20;
constexpr size_t AbilitiesToLearn = 2;  // the game shows further ones, but never unlocks them

// The player and the regiments reach the second level in the third battle. If it were earlier, the popup of the new
// level or the tutorial about the highest rank would interrupt the first training.
constexpr int PlayerXpForSecondLevel = 250;
constexpr int RegimentXpForSecondLevel = 90;

/// Grows with what the story's enemies pay, so that a regiment in every battle is one level short of the last at its
/// end.
int RegimentXpFor(int level) {
    if (level == 2) return RegimentXpForSecondLevel;
    const int steps = level - 1;
    return steps * steps * steps + 6 * steps * steps + 50 * steps;
}

/// The highest level is reached in the last battle of the story, if each battle gives 100 points.
int PlayerXpFor(int level, int highest) {
    if (level == 2) return PlayerXpForSecondLevel;
    return 10 * base::RoundToInt(580 * std::pow((level - 1.0) / (highest - 1), 1.1));
}

int PriceOfCard(const std::string& quality) {
    static const std::map<std::string, int> prices = {{"common", 40}, {"uncommon", 100}, {"rare", 250}, {"epic", 600}};
    return prices.at(quality);
}

std::string SetId(const Json& unitClass, size_t number) {
    return unitClass.at("id").get<std::string>() + "Set" + std::to_string(number);
}

void ConfigureLevels(Json& configuration, int highest) {
    for (int level = 1; level <= highest; ++level) {
        configuration["vorgauntLevels"].push_back(
            {{"level", level},
             {"xp", PlayerXpFor(level, highest)},
             {"rewards", Json::array({Reward("resource", "hardCurrency", 5 + level)})}});
        configuration["expeditions"]["baseXpTable"].push_back({level, 20 + 6 * level});
    }
}

void ConfigureClass(Json& configuration, const Json& army, const Json& unitClass) {
    const int highest = army.at("highestLevel");
    Json levels = Json::array();
    for (int level = 1; level <= highest; ++level) {
        const char* rarity = Rarities[1 + (level - 1) * 5 / highest];
        levels.push_back({{"level", level},
                          {"xp", RegimentXpFor(level)},
                          {"artFrameId", "PortraitFrame_" + std::string(rarity)},
                          {"artFrameRarity", rarity}});
    }
    configuration["regiment_templates"].push_back(
        {{"id", unitClass.at("id")},
         {"baseClass", unitClass.at("baseClass")},
         {"unitRangeType", unitClass.at("stats").at("range") > 1 ? "ranged" : "melee"},
         {"initialStats", unitClass.at("stats")},
         {"levels", levels}});
    if (!unitClass.contains("focus")) return;  // players can't train this class

    size_t number = 0;
    for (const Json& set : army.at("sets")) {
        Json cards = set.at("cards");
        std::replace(cards.begin(), cards.end(), Json("focus"), unitClass.at("focus"));
        ++number;
        configuration["regimentUpgradeSets"].push_back({{"id", SetId(unitClass, number)},
                                                        {"sortId", number},
                                                        {"upgrades", cards},
                                                        {"completionBonus", set.at("bonus")},
                                                        {"preconditions", {{"unitLevel", set.at("level")}}}});
    }
}

void ConfigureCard(Json& configuration, const Json& card) {
    const bool addsSoldiers = card.contains("soldiers");
    Json details = {{"stackSizeIncrease", card.value("soldiers", 0)},
                    {"bonusFactor", card.value("experience", 0.0)},
                    {"recoveryBonus", card.value("recovery", 0.0)},
                    {"resourceBonus", card.value("loot", 0.0)}};
    if (card.contains("stats")) details["stats"] = card.at("stats");
    const int price = PriceOfCard(card.at("quality"));
    configuration["regimentUpgrades"].push_back({{"id", card.at("id")},
                                                 {"upgradeType", addsSoldiers                ? "stackSize"
                                                                 : card.contains("stats")    ? "regimentStats"
                                                                 : card.contains("recovery") ? "recoveryBonus"
                                                                 : card.contains("loot")     ? "resourceBonus"
                                                                                             : "xpBonus"},
                                                 {"quality", card.at("quality")},
                                                 {"duration", 0},
                                                 {"artId", card.at("artId")},
                                                 {"tags", Json::array({addsSoldiers ? "soldiers" : "training"})},
                                                 {"cost", Cost("gold", price)},
                                                 {"revenue", Cost("gold", price / 2)},
                                                 {"details", details}});
}

/// The card with which a promotion teaches an ability. Players never own it.
std::string AbilityCard(Json& configuration, const std::string& ability) {
    const std::string id = "learn" + ability;
    if (!FindEntry(configuration["regimentUpgrades"], id)) {
        ConfigureCard(configuration, {{"id", id}, {"quality", "epic"}, {"artId", "Card_Attack"}});
        Json& card = configuration["regimentUpgrades"].back();
        card["upgradeType"] = "ability";
        card["tags"] = Json::array();
        card["details"]["abilityId"] = ability;
    }
    return id;
}

/// A regiment's own weapon, armour and banner. Even levels improve the first statistic of the piece, odd ones the
/// second. In the later half of its levels a weapon also makes lightning leap from its victim to the next enemy.
Json EquipmentOfRegiments() {
    Json equipment = {{"weaponType", "gear"}, {"armorType", "gear"}, {"bannerType", "gear"}};
    for (int level = 1; level <= EquipmentLevels; ++level) {
        const int first = level / 2, second = (level - 1) / 2;
        const int charge = std::max(0, level - EquipmentLevels / 2);
        equipment["weapon"]["statsByLevel"].push_back({{"attackRating", first},
                                                       {"criticalChance", second / 100.0},
                                                       {"lightningJumpChance", 2 * charge / 100.0},
                                                       {"lightningBonusMin", charge > 0 ? 1 : 0},
                                                       {"lightningBonusMax", charge > 0 ? 1 + charge / 4 : 0}});
        equipment["armor"]["statsByLevel"].push_back({{"armor", first}, {"resistance", second}});
        equipment["banner"]["statsByLevel"].push_back({{"resistance", first}, {"criticalBonus", 2 * second}});
    }
    return equipment;
}

void ConfigureRegiment(Json& configuration, const Json& army, const Json& row) {
    const std::string id = row.at("id");
    const Json* unitClass = FindEntry(army.at("classes"), row.at("class").get<std::string>());
    if (!unitClass) throw base::GameError("the regiment " + id + " is of a class that army.json lacks");
    Json regiment = {{"id", id},
                     {"templateId", unitClass->at("id")},
                     {"species", row.at("species")},
                     {"artHeadId", row.at("head")},
                     {"artArmorId", 1},
                     {"movementType", row.value("flies", false) ? "Flying" : "Walking"},
                     {"i18nTitle", id + "_title"},
                     {"i18nDesc", id + "_description"},
                     {"tags", row.value("tags", Json::array())},
                     {"abilities", row.value("innateAbilities", Json::array())},
                     {"defaultAbility", row.value("magical", false) ? "MagicalAttack" : "PhysicalAttack"},
                     {"possibleAbilities", row.at("abilities")},
                     {"availableUpgradeSets", Json::array()},
                     {"promotions", Json::array()},
                     {"singleSoldierScore", unitClass->at("soldierScore")},
                     {"sortId", configuration["regiments"].size()}};
    if (row.value("playable", false)) {
        if (row.at("abilities").size() > AbilitiesToLearn)
            throw base::GameError("the regiment " + id + " can't learn more than two abilities: see army.json");
        regiment["shopItemId"] = id;
        for (size_t set = 1; set <= army.at("sets").size(); ++set)
            regiment["availableUpgradeSets"].push_back(SetId(*unitClass, set));
        for (const Json& promotion : army.at("promotions")) {
            const size_t stars = regiment["promotions"].size();
            Json cards = promotion.at("cards");
            if (stars < row.at("abilities").size())
                cards.push_back(AbilityCard(configuration, row.at("abilities")[stars]));
            regiment["promotions"].push_back(
                {{"starLevel", stars + 1}, {"upgrades", cards}, {"cost", Cost(ShardsOf(id), promotion.at("shards"))}});
        }
        configuration["shop"].push_back(
            {{"id", id},
             {"type", "regiment"},
             {"category", "regiments"},
             {"artPackage", id},
             {"cost", Json::array({Cost(ShardsOf(id), row.value("shards", ShardsToUnlock))})},
             {"preconditions", {{"needsUnlock", false}}}});
    }
    if (row.at("species") == 1)
        configuration["regimentItems"][id] = EquipmentOfRegiments();  // only regiments that fight for the player
    configuration["regiments"].push_back(regiment);
    for (const Json& ability : {regiment["defaultAbility"], row.at("abilities")})
        for (const std::string name : ability)
            if (!FindEntry(configuration["abilities"], name)) configuration["abilities"].push_back({{"id", name}});
}

void ConfigureItem(Json& configuration, const Json& row) {
    Json stats;
    for (int level = 1; level <= ItemLevels; ++level)
        for (const auto& [name, gain] : row.at("perLevel").items())
            stats[std::to_string(level)][name] =
                gain.is_number_integer() ? Json(gain.get<int>() * level) : Json(gain.get<double>() * level);
    const auto rarity = std::ranges::find(Rarities, row.at("rarity").get<std::string>()) - Rarities;
    configuration["items"].push_back({{"id", row.at("id")},
                                      {"itemGroup", "gear"},
                                      {"itemSlot", row.at("slot")},
                                      {"rarity", row.at("rarity")},
                                      {"artCategoryId", row.at("art")},
                                      {"artPackageId", rarity},
                                      {"stats", stats}});
}

void ConfigureArmy(Json& configuration, const World& world) {
    const Json& army = world.Data("army");
    configuration["abilities"] = Json::array();
    ConfigureLevels(configuration, army.at("highestLevel"));
    for (const Json& unitClass : army.at("classes")) ConfigureClass(configuration, army, unitClass);
    for (const Json& card : army.at("cards")) ConfigureCard(configuration, card);
    for (const Json& row : army.at("regiments")) ConfigureRegiment(configuration, army, row);
    for (const Json& row : army.at("items")) ConfigureItem(configuration, row);
}

void ConfigureStory(Json& configuration, const World& world) {
    for (const Json& province : world.Data("story").at("provinces")) {
        const int number = static_cast<int>(configuration["provinces"].size());
        configuration["provinces"].push_back({{"id", province.at("id")},
                                              {"provinceType", province.value("type", "PVE")},
                                              {"continentId", province.at("continent")},
                                              {"unlockTime", number < 3 ? 5 : std::min(120, 10 * number - 10)},
                                              {"cost", Cost("gold", 50 * number)},
                                              {"minVorgauntLevel", 1},
                                              {"rewards", Json::array({Reward("resource", "hardCurrency", 5)})}});
        if (province.contains("gate"))
            configuration["provinces"].back()["unlockConditions"] = ConditionsOfGate(world, province);
    }
    for (const StoryShire& shire : StoryShires(world)) {
        configuration["shires"].push_back({{"id", shire.Id()},
                                           {"shireType", shire.Type()},
                                           {"provinceId", shire.province->at("id")},
                                           {"artId", shire.Land()},
                                           {"continentId", shire.province->at("continent")}});
        const Json* site = Find(*shire.row, "site");
        if (!site) continue;
        const Json always = {{"jsonClass", "MinVorgauntLevelUnlockCondition"}, {"minVorgauntLevel", 1}};
        configuration["poi"].push_back({{"id", site->at("id")},
                                        {"shire_id", shire.Id()},
                                        {"art_id", site->at("id")},
                                        {"type", site->at("type")},
                                        {"has_mission", shire.IsOnTheRoad()},
                                        {"nameplateVisibleCondition", site->value("nameplate", always)}});
    }
    for (const auto& [id, map] : world.Data("battles").at("maps").items())
        configuration["maps"][id]["spawnPointSets"]["SpawnData"] = {{"playerSpawnPointCount", map.at("player")},
                                                                    {"aiSpawnPointCount", map.at("enemy")}};
}

/// Unlocks every feature for a new player that is neither unlocked by the story nor withheld by the world.
void EndowPlayer(Call& call) {
    const Json& players = call.World().Data("players");
    std::set<std::string> later = players.at("withheldFeatures");
    for (const StoryShire& shire : StoryShires(call.World()))
        for (const Json& reward : RewardsOf(shire.row->value("rewards", Json::array())))
            if (reward.at("type") == "feature") later.insert(reward.at("name"));
    for (const std::string feature : *Find(call.Configuration(), "gameconfig.globalUnlocks"))
        if (!later.contains(feature)) call.state["unlocks"]["features"][feature] = call.now;
    call.state["unlocks"]["loadingScreens"]["default"] = call.now;

    for (const std::string resource : players.at("resources")) call.state["resources"][resource]["stock"] = 0;
    for (const Json& regiment : call.Configuration().at("regiments")) {
        if (!regiment.contains("shopItemId")) continue;
        const std::string id = regiment.at("id");
        call.state["resources"][ShardsOf(id)]["stock"] = 0;
        call.state["transientState"]["lockedRegiments"][id] = nullptr;
    }
    UpdateRecruits(call);
}

}  // namespace

void AddGrowth(Rules& rules) {
    rules.Configure(ConfigureArmy);
    rules.Configure(ConfigureStory);
    rules.ForNewPlayer(EndowPlayer);
    rules.AtLogin(UpdateRecruits);  // earlier versions gave them the scores of an army
    for (const char* start : {"new", "map", "all"})
        rules.ForStart(
            start, [start](Call& call) { Grant(call, RewardsOf(call.World().Data("players").at("gifts").at(start))); });
}

}  // namespace gameserver
