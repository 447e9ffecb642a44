#include "gameserver/rules/boosters.h"
#include "base/numbers.h"
#include "gameserver/game/Rules.h"
#include "gameserver/game/differ.h"
#include "gameserver/rules/battles.h"
#include "gameserver/rules/costs.h"
#include "gameserver/rules/rewards.h"

// Booster scrolls, and the booster that all players get on weekends.
namespace gameserver {

namespace {

constexpr const char* Rejuvenation = "ScrollOfRejuvenationXS";

void StartBooster(Call& call, const Json& definition, int64_t expiresAt) {
    call.state["boosterData"]["activeBoosters"].push_back(
        {{"boosterName", definition.at("name")},
         {"activeConditions", Json::array({{{"expiresAt", expiresAt}}})},
         {"boosterDefinition", definition}});
}

/// The global boosters alternate. Each runs on Saturday and Sunday of its week.
void StartWeekendBooster(Call& call) {
    constexpr int64_t Day = 86400, Week = 7 * Day;
    const int64_t sinceMonday = call.now + 3 * Day;  // Unix time began on a Thursday
    if (sinceMonday % Week < 5 * Day || !HasFeature(call, "Booster")) return;
    std::vector<const Json*> globals;
    for (const Json& definition : call.Configuration().at("boosterDefinitions"))
        if (definition.at("isGlobal")) globals.push_back(&definition);
    const Json& definition = *globals.at(static_cast<size_t>(sinceMonday / Week) % globals.size());
    if (!RunningBooster(call, definition.at("name")))
        StartBooster(call, definition, call.now + Week - sinceMonday % Week);
}

void SettleBoosters(Call& call) {
    std::erase_if(call.state["boosterData"]["activeBoosters"].get_ref<Json::array_t&>(), [&](const Json& booster) {
        return booster.at("activeConditions").at(0).at("expiresAt") <= call.now;
    });
    StartWeekendBooster(call);
}

void ActivateBoosterScroll(Call& call) {
    const std::string name = Configured(call, "boosterScrolls", call.Text("boosterScrollId")).at("id");
    const Json before = call.state;
    // A scroll may have been sold on another device.
    if (!RunningBooster(call, name) && !call.IsNews("inventory.consumables." + name)) {
        const Json& definition = *FindEntry(call.Configuration().at("boosterDefinitions"), name, "name");
        AddToInventory(call, "consumables", name, -1);
        StartBooster(call, definition, call.now + definition.at("activeConditions").at(0).at("duration").get<int>());
        for (Json& regiment : call.state["regiments"])
            if (name == Rejuvenation && regiment.at("availableAt") > call.now) regiment["availableAt"] = 0;
    }
    Json reply = {{"boosterData", call.state["boosterData"]}};
    if (const Json diff = Diff(before, call.state); diff.contains("regiments"))
        reply["regiments"] = diff.at("regiments");
    call.ReplyWithInventory(std::move(reply));
}

bool BoostsBattle(const Call& call, const std::string& name, const Battle& battle) {
    const Json* definition = RunningBooster(call, name);
    return definition && std::ranges::all_of(definition->at("boosterPreconditions"), [&](const Json& precondition) {
               const bool isWhitelist = precondition.contains("whitelist");
               const Json& types = precondition.at(isWhitelist ? "whitelist" : "blacklist");
               return (std::find(types.begin(), types.end(), battle.Type()) != types.end()) == isWhitelist;
           });
}

void BoostBattle(Call& call, Battle& battle) {
    if (BoostsBattle(call, "ScrollOfWisdomXS", battle)) battle.xpFactor *= BoosterFactor(call, "ScrollOfWisdomXS");
    if (BoostsBattle(call, Rejuvenation, battle)) battle.recoveryFactor = 0;

    double share = BoostsBattle(call, "GlobalBattleReward", battle) ? 1 : 0;
    if (BoostsBattle(call, "ScrollOfFortuneXS", battle)) share += BoosterFactor(call, "ScrollOfFortuneXS") - 1;
    int gold = 0;
    for (const Json& reward : battle.rewards)
        if (reward.at("name") == "gold") gold += reward.at("amount").get<int>();
    const int extra = base::RoundToInt(gold * share);
    if (extra > 0) AddLoot(battle, Reward("resource", "gold", extra), "booster");
}

}  // namespace

void AddBoosters(Rules& rules) {
    rules.Route("ActivateBoosterScroll", ActivateBoosterScroll);
    rules.Settle(SettleBoosters);
    rules.AfterBattle(BoostBattle);
}

}  // namespace gameserver
