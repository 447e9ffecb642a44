// Converts goods to dust, and dust to paragon levels.
#include "gameserver/game/Call.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/game/Rules.h"
#include "gameserver/rules/equipment.h"
#include "gameserver/rules/regiments.h"
#include "gameserver/rules/resources.h"
#include "gameserver/rules/rewards.h"

namespace gameserver {
namespace {

constexpr int ParagonLevels = 20;
constexpr int DustPerShard = 10;

int DustOfRarity(const std::string& rarity) { return 2 << (std::ranges::find(Rarities, rarity) - Rarities); }

/// Must run after the army's configuration.
void ConfigureParagon(Json& configuration, const World&) {
    Json& paragon = configuration["ultra_progression"] = {{"maxProgressionLevel", ParagonLevels}};
    for (int level = 1; level <= ParagonLevels; ++level)
        paragon["levelCurve"].push_back({level, 75 * level + 25 * level * level});

    const auto addValue = [&](const std::string& id, const char* type, int dust) {
        paragon["items"].push_back({{"itemId", id}, {"type", type}, {"value", dust}});
    };
    for (const Json& regiment : configuration.at("regiments")) {
        if (!regiment.contains("shopItemId")) continue;
        paragon["regimentProgression"].push_back({{"regimentId", regiment.at("id")}, {"stackSizePerLevel", 1}});
        addValue(ShardsOf(regiment.at("id")), "resource", DustPerShard);
    }
    for (const Json& card : configuration.at("regimentUpgrades"))
        addValue(card.at("id"), "regimentUpgrade", DustOfRarity(card.at("quality")));
    for (const char* list : {"consumables", "boosterScrolls"})
        for (const Json& consumable : configuration.at(list))
            addValue(consumable.at("id"), "consumable", DustOfRarity(consumable.at("rarity")));
    for (const std::string rarity : Rarities) {
        addValue("item_upgrade_" + rarity, "resource", DustOfRarity(rarity) / 2);
        addValue("item_reforge_" + rarity, "resource", DustOfRarity(rarity) * 2);
    }
}

/// Converts an amount of a good to dust, or all of it if no amount is given.
void TurnToDust(Call& call, const std::string& id, std::optional<int> amount) {
    Require(HasFeature(call, "UltraProgression"), "dust is locked");
    const Json* worth = FindEntry(*Find(call.Configuration(), "ultra_progression.items"), id, "itemId");
    Require(worth, id + " has no dust value");
    Require(amount.value_or(1) > 0, "at least one is converted");

    const std::string list = worth->at("type").get<std::string>() + "s";
    const bool isResource = list == "resources";
    if (call.IsNews(isResource ? "resources." + id : "inventory." + list + "." + id)) return;
    if (isResource) {
        amount = amount.value_or(StockOf(call, id));
        AddToStock(call, id, -*amount);
    } else {
        amount = amount.value_or(AmountInInventory(call, list, id));
        AddToInventory(call, list, id, -*amount);
    }
    AddToStock(call, "dust", *amount * worth->at("value").get<int64_t>());
}

void ApplyDust(Call& call) {
    Json& regiment = OwnRegiment(call, call.Text("regimentId"));
    Require(HasFeature(call, "UltraProgression"), "dust is locked");
    Require(regiment["level"] == call.Configuration().at("vorgauntLevels").back().at("level"),
            "the regiment is not at its last rank");
    const int most = Find(call.Configuration(), "ultra_progression.levelCurve")->back().at(1);
    if (call.IsNews("regiments." + call.Text("regimentId") + ".dust")) return;
    const int held = regiment["dust"], amount = call.Int("amount");
    Require(amount > 0 && amount <= most - held, "the regiment takes another amount");
    AddToStock(call, "dust", -amount);
    regiment["dust"] = held + amount;
}

}  // namespace

void AddParagon(Rules& rules) {
    rules.Configure(ConfigureParagon);
    rules.Order("ApplyDust", ApplyDust);
    rules.Order("ConvertItemToDust", [](Call& call) { TurnToDust(call, call.Text("itemId"), call.Int("amount")); });
    rules.Order("MassConvertItemToDust", [](Call& call) {
        for (const std::string& id : call.Texts("itemIds")) TurnToDust(call, id, std::nullopt);
    });
}

}  // namespace gameserver
