#include "gameserver/rules/missions.h"
#include "base/numbers.h"
#include "gameserver/game/World.h"
#include "gameserver/rules/costs.h"
#include "gameserver/rules/equipment.h"
#include "gameserver/rules/regiments.h"
#include "gameserver/rules/rewards.h"
#include "gameserver/rules/story.h"

namespace gameserver {

namespace {

constexpr size_t Difficulties = 5;  // the client calculates the difficulty and picks the matching previews

const Json& GrowthOfFoes(const World& world) { return world.Data("battles").at("growth"); }

/// An enemy regiment's soldiers, as a share of a new regiment's. They grow with the strength; statistics stay the same.
double StackFactor(const World& world, int strength, bool isBoss) {
    return CurveAt(GrowthOfFoes(world).at(isBoss ? "bosses" : "soldiers"), strength);
}

/// How many "regiments" or "stars" the enemy has at this strength. The list names the battles that bring one more.
size_t GrownTo(const World& world, const char* what, int strength) {
    return std::ranges::count_if(GrowthOfFoes(world).at(what), [&](int battle) { return strength >= battle; });
}

Json Foe(const Json& configuration, const World& world, const std::string& id, int strength, size_t stars,
         bool isBoss) {
    const Json& definition = Configured(configuration, "regiments", id);
    const Json& stats = Configured(configuration, "regiment_templates", definition.at("templateId")).at("initialStats");
    const int soldiers =
        std::max(1, base::RoundToInt(stats.at("stackSize").get<double>() * StackFactor(world, strength, isBoss)));
    Json abilities = definition.at("possibleAbilities");
    while (abilities.size() > stars) abilities.erase(abilities.size() - 1);
    const int level = std::clamp(1 + strength * 3 / 8, 1, world.Data("army").at("highestLevel").get<int>());
    return {{"regimentId", id},       {"baseRegimentId", id},  // it is dressed and armed by its stars
            {"level", level},         {"regimentLevel", level},
            {"starLevel", stars},     {"stackSize", soldiers},
            {"abilities", abilities}, {"regimentScore", soldiers * definition.at("singleSoldierScore").get<double>()}};
}

Json EnvironmentOf(const World& world, const std::string& map) {
    return world.Data("battles").at("maps").at(map).value("environment", Json::array());
}

Json PreviewsOfBattle(const Call& call, const MissionPlan& plan) {
    const int gold = GoldOfBattle(plan.strength);
    Json previews = {{"rewards", Json::array({PreviewOf(Reward("resource", "gold", gold))})},
                     {"crushing", Json::array({PreviewOf(Reward("resource", "gold", gold / 2))})}};
    if (HasFeature(call, "DrillSgt"))
        previews["rewards"].push_back({{"rewardType", "upgrade"},
                                       {"details",
                                        {{"name", ""},
                                         {"upgradeRarities", Json::array({"common", "uncommon", "rare"})},
                                         {"min", 1},
                                         {"max", 1}}}});
    if (HasFeature(call, "Forge"))
        previews["rewards"].push_back(
            {{"rewardType", "forgeUpgradeMaterial"},
             {"details",
              {{"name", ""},
               {"upgradeRarities", Json(std::span(Rarities).first(FoundRarities(StoryProgress(call))))},
               {"min", FewestMaterials},
               {"max", MostMaterials}}}});
    for (const Json& reward : plan.rewards)
        if (Json preview = PreviewOf(reward); !preview.is_null()) previews["rewards"].push_back(std::move(preview));
    if (call.World().Data("battles").at("maps").at(plan.map).value("lootWagon", false))
        previews["itemLoot"] = {{"rewardType", "lootwagon"}, {"details", {{"name", ""}, {"min", 1}, {"max", 1}}}};
    return Json::array_t(Difficulties, previews);
}

}  // namespace

Json MakeFixedMission(const Json& configuration, const World& world, const MissionPlan& plan) {
    static const char* const strategies[] = {"aggressive", "antiranged", "prevent", "antimage"};
    const Json& map = world.Data("battles").at("maps").at(plan.map);
    const size_t size =
        std::min<size_t>(plan.armySize ? plan.armySize : GrownTo(world, "regiments", plan.strength), map.at("enemy"));
    Json army = Json::array();
    const size_t stars = GrownTo(world, "stars", plan.strength);
    if (!plan.boss.empty()) army.push_back(Foe(configuration, world, plan.boss, plan.strength, plan.starsOfBoss, true));
    for (size_t turn = plan.armySize ? 0 : plan.strength; army.size() < size; ++turn)
        army.push_back(Foe(configuration, world, plan.foes.at(turn % plan.foes.size()), plan.strength, stars, false));
    double score = 0;
    for (const Json& regiment : army) score += regiment.at("regimentScore").get<double>();

    return {{"id", plan.id},
            {"type", plan.type},
            {"mapId", plan.map},
            {"spawnPointSetId", "SpawnData"},
            {"itemDataId", "ItemData"},
            {"environmentItems", EnvironmentOf(world, plan.map)},
            {"artId", plan.boss},
            {"materialSwapId", plan.land},
            {"createdAt", 0},
            {"armyScore", score},
            {"strategy", {{"type", strategies[plan.strength < 15 ? 0 : plan.strength % std::size(strategies)]}}},
            {"army", army},
            {"metaData", {{"armyId", plan.id}, {"battleId", plan.id}, {"battleIndex", plan.strength}}},
            {"rewardPreviews", Json::array()},
            {"performanceIndicator",
             {{"crushing", {{"turnLimit", 8 + size}, {"lossLimit", 0}, {"conditionOperator", 1}}}}}};
}

Json MakeMission(const Call& call, const MissionPlan& plan) {
    Json mission = MakeFixedMission(call.Configuration(), call.World(), plan);
    mission["createdAt"] = call.now;
    mission["rewardPreviews"] = PreviewsOfBattle(call, plan);
    return mission;
}

std::string MapOfLand(const World& world, const std::string& land, size_t turn) {
    const Json& maps = world.Data("battles").at("mapsOfLand").at(land);
    return maps.at(turn % maps.size());
}

void ChangeMap(const World& world, Json& mission) {
    const Json& battles = world.Data("battles");
    const Json& ofLand = battles.at("mapsOfLand").at(mission.at("materialSwapId").get<std::string>());
    for (const Json* maps : {&battles.at("mapsOfStrongholds"), &ofLand}) {
        const auto now = std::find(maps->begin(), maps->end(), mission.at("mapId"));
        if (now == maps->end()) continue;
        const std::string other = maps->at((now - maps->begin() + 1) % maps->size());
        mission["mapId"] = other;
        mission["environmentItems"] = EnvironmentOf(world, other);
        return;
    }
}

int GoldOfBattle(int strength) { return 60 + 12 * strength; }

int StrengthOf(const Json& mission) { return mission.at("metaData").at("battleIndex"); }

}  // namespace gameserver
