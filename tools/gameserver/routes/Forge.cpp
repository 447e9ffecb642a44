// Improving a regiment's equipment, and the necessary materials.
#include "base/numbers.h"
#include "gameserver/game/Call.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/game/Rules.h"
#include "gameserver/rules/battles.h"
#include "gameserver/rules/boosters.h"
#include "gameserver/rules/costs.h"
#include "gameserver/rules/equipment.h"
#include "gameserver/rules/regiments.h"
#include "gameserver/rules/resources.h"
#include "gameserver/rules/rewards.h"
#include "gameserver/rules/story.h"

namespace gameserver {
namespace {

std::string Material(bool isReforge, int rarity) {
    return std::string(isReforge ? "item_reforge_" : "item_upgrade_") + Rarities[rarity];
}

int RarityOfLevel(int level) { return (level - 1) / LevelsPerRarity; }

bool EndsRarity(int level) { return level % LevelsPerRarity == 0; }

void ConfigureForge(Json& configuration, const World&) {
    Json& rarities = configuration["regimentItemRarities"] = {{"combineTakes", 3}, {"separateGives", 2}};
    for (int rarity = 0; rarity < RarityCount; ++rarity)
        rarities["rarities"][Rarities[rarity]] = {{"minLevel", rarity * LevelsPerRarity + 1},
                                                  {"maxLevel", (rarity + 1) * LevelsPerRarity}};
    for (int level = 1; level < EquipmentLevels; ++level) {
        const int gold = 20 * (1 + RarityOfLevel(level));
        configuration["regimentItemLevelCosts"].push_back(
            {{"materialCost", EndsRarity(level) ? 1 : 2 + level % LevelsPerRarity},
             {"resourceCostPerMaterial", EndsRarity(level) ? 10 * gold : gold}});
    }
}

void ImproveEquipment(Call& call) {
    Json& regiment = OwnRegiment(call, call.Text("regimentId"));
    Require(HasFeature(call, "Forge"), "the forge is locked");
    Require(regiment["equipment"].contains(call.Text("slot")), "there is no such slot");
    Json& piece = regiment["equipment"][call.Text("slot")];
    if (call.IsNews("regiments." + call.Text("regimentId") + ".equipment." + call.Text("slot"))) return;
    const int level = piece["level"], progress = piece["upgradeProgress"], amount = call.Int("amount");
    Require(level < EquipmentLevels, "the piece is at its last level");
    const Json& cost = call.Configuration().at("regimentItemLevelCosts").at(level - 1);
    const int missing = cost.at("materialCost").get<int>() - progress;
    Require(call.Text("materialId") == Material(EndsRarity(level), RarityOfLevel(level)),
            "the level takes another material");
    Require(amount > 0 && amount <= missing, "the level takes another amount");

    AddToStock(call, call.Text("materialId"), -amount);
    const double gold = cost.at("resourceCostPerMaterial").get<int>() * BoosterFactor(call, "GlobalCraftingGold");
    Pay(call, Cost("gold", base::RoundToInt(gold)), amount);
    piece["level"] = amount == missing ? level + 1 : level;
    piece["upgradeProgress"] = amount == missing ? 0 : progress + amount;
    Refresh(call, regiment);
}

void TradeMaterials(Call& call) {
    const std::string from = call.Text("fromId"), to = call.Text("toId");
    const int64_t times = call.Int("amount");
    Require(times > 0, "a trade is made at least once");
    if (call.IsNews("resources." + from)) return;
    const Json& rates = call.Configuration().at("regimentItemRarities");
    for (const bool isReforge : {false, true})
        for (int rarity = 1; rarity < RarityCount; ++rarity) {
            const std::string plain = Material(isReforge, rarity - 1), fine = Material(isReforge, rarity);
            const bool combines = from == plain && to == fine;
            if (!combines && !(from == fine && to == plain)) continue;
            AddToStock(call, from, -times * (combines ? rates.at("combineTakes").get<int>() : 1));
            return AddToStock(call, to, times * (combines ? 1 : rates.at("separateGives").get<int>()));
        }
    Require(false, "these materials are not traded for each other");
}

/// Once the forge is unlocked, each victory gives materials. Their rarity increases with the story's progress.
void DropMaterials(Call& call, Battle& battle) {
    if (!battle.IsWon() || !HasFeature(call, "Forge")) return;
    const int rarity = call.Random(FoundRarities(StoryProgress(call)));
    AddReward(battle.rewards, Reward("resource", Material(false, rarity),
                                     FewestMaterials + call.Random(1 + MostMaterials - FewestMaterials)));
    if (call.Random(3) == 0) AddReward(battle.rewards, Reward("resource", Material(true, rarity)));
}

}  // namespace

void AddForge(Rules& rules) {
    rules.Configure(ConfigureForge);
    rules.AfterBattle(DropMaterials);
    rules.Order("ImproveEquipment", ImproveEquipment);
    rules.Order("TradeMaterials", TradeMaterials);
}

}  // namespace gameserver
