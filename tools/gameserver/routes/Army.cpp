#include "base/numbers.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/game/Rules.h"
#include "gameserver/rules/costs.h"
#include "gameserver/rules/regiments.h"
#include "gameserver/rules/resources.h"
#include "gameserver/rules/rewards.h"

// Training, healing, potions and items.
namespace gameserver {

namespace {

Json& AskedRegiment(Call& call) { return OwnRegiment(call, call.Text("regimentId")); }

void SellCards(Call& call, const std::string& cardId, int amount) {
    if (call.IsNews("inventory.regimentUpgrades." + cardId)) return;  // the player decides by what he has left
    const Json& revenue = Configured(call, "regimentUpgrades", cardId).at("revenue");
    Require(amount >= 0, "nobody sells fewer than no cards");
    AddToInventory(call, "regimentUpgrades", cardId, -amount);
    AddToStock(call, revenue.at("resource"), revenue.at("amount").get<int64_t>() * amount);
}

void RecoverRegiments(Call& call) {
    for (const std::string& id : call.Texts("regimentIds")) {
        Json& regiment = OwnRegiment(call, id);
        if (!call.Flag("free"))
            PayToFinish(call, "conversionRates.regimentRecovery.instantFinishCostCurveId", regiment["availableAt"]);
        regiment["availableAt"] = 0;
    }
}

/// Amounts by potion. If each of them has just been drunk from on another device, the player sees that first.
void Drink(Call& call, const Json& potions) {
    const auto isNews = [&](const auto& potion) { return call.IsNews("inventory.consumables." + potion.key()); };
    if (std::ranges::all_of(potions.items(), isNews)) return;
    for (const auto& [id, amount] : potions.items()) {
        const int xp = Configured(call, "consumables", id).at("effect").at("details").at("amount");
        Require(amount >= 0, "nobody drinks fewer than no potions");
        AddToInventory(call, "consumables", id, -amount.get<int>());
        AddRegimentXp(call, AskedRegiment(call), xp * amount.get<int>());
    }
}

Json& OwnItem(Call& call, const std::string& id) {
    Require(call.state["itemStates"].contains(id), "the player has no item " + id);
    return call.state["itemStates"][id];
}

const Json& ItemDefinition(const Call& call, const Json& item) { return Configured(call, "items", item.at("itemId")); }

/// Removes the items that match from all regiments.
void TakeOff(Call& call, const std::function<bool(const Json& regiment, const std::string& itemId)>& fits) {
    for (Json& regiment : call.state["regiments"]) {
        Json kept = Json::array();
        for (const Json& id : regiment["items"])
            if (!fits(regiment, id)) kept.push_back(id);
        regiment["items"] = kept;
        Refresh(call, regiment);
    }
}

void EquipItem(Call& call) {
    const std::string itemId = call.Text("itemId");
    Json& wearer = AskedRegiment(call);
    const Json& slot = ItemDefinition(call, OwnItem(call, itemId)).at("itemSlot");
    TakeOff(call, [&](const Json& regiment, const std::string& id) {
        return id == itemId || (&regiment == &wearer && ItemDefinition(call, OwnItem(call, id)).at("itemSlot") == slot);
    });
    wearer["items"].push_back(itemId);
    Refresh(call, wearer);
}

/// The "cost" or "duration" of raising an item from this level to the next.
int ItemStep(const Call& call, const Json& item, const std::string& what, int level) {
    const Json& definition = ItemDefinition(call, item);
    const Json& value = Find(call.Configuration(), "conversionRates.itemUpgrade.itemValue")
                            ->at(definition.at("rarity").get<std::string>());
    const Json* table = FindEntry(call.Configuration().at("scalarTables"), value.at(what + "Scalar").get<std::string>(),
                                  "scalarMapName");
    const double base = value.at(what + "BaseValue").at(definition.at("itemSlot").get<std::string>());
    return base::FloorToInt(table->at("scalarLvl").at(level).get<double>() * base);
}

void UpgradeItem(Call& call) {
    const std::string id = call.Text("itemId");
    Json& item = OwnItem(call, id);
    Json& queue = call.state["queues"]["itemStates"];
    if (queue.contains(id)) return;
    const int level = item["level"];
    Require(level < static_cast<int>(ItemDefinition(call, item).at("stats").size()),
            "the item is at its highest level");
    Pay(call, Cost("gold", ItemStep(call, item, "cost", level)));
    item["availableAt"] = call.now + ItemStep(call, item, "duration", level);
    queue[id] = item;
    queue[id]["level"] = level + 1;
}

void FinishItemUpgrades(Call& call) {
    Json& queue = call.state["queues"]["itemStates"];
    for (auto entry = queue.begin(); entry != queue.end();) {
        if (entry->at("availableAt") > call.now) {
            ++entry;
            continue;
        }
        OwnItem(call, entry.key()) = *entry;
        entry = queue.erase(entry);
    }
}

void InstantFinishUpgradeItem(Call& call) {
    Json& queue = call.state["queues"]["itemStates"];
    const auto entry = queue.find(call.Text("upgradeId"));
    if (entry == queue.end()) return;
    PayToFinish(call, "conversionRates.itemUpgrade.instantFinishCostCurveId", entry->at("availableAt"));
    (*entry)["availableAt"] = call.now;
    FinishItemUpgrades(call);
}

void DestroyItems(Call& call) {
    const double factor = *Find(call.Configuration(), "conversionRates.itemUpgrade.craftingFactor");
    for (const std::string& id : call.Texts("itemIds")) {
        const Json& item = OwnItem(call, id);
        int invested = 0;
        for (int level = 1; level < item.at("level"); ++level) invested += ItemStep(call, item, "cost", level);
        AddToStock(call, "gold", base::RoundToInt(factor * invested + ItemStep(call, item, "cost", 0)));
        TakeOff(call, [&](const Json&, const std::string& worn) { return worn == id; });
        call.state["queues"]["itemStates"].erase(id);
        call.state["itemStates"].erase(id);
    }
}

/// Leaves exactly as many regiments as a battle needs, and one of them with half of its soldiers.
void WoundMost(Call& call) {
    constexpr int Needed = 3, SecondsForEach = 600;
    int place = 0;
    for (Json& regiment : call.state["regiments"]) {
        if (++place < Needed) continue;
        const int soldiers = regiment["stackSize"], lost = place == Needed ? soldiers / 2 : soldiers;
        regiment["recoveryPerUnit"] = SecondsForEach;
        regiment["recoveryStartedAt"] = call.now;
        regiment["availableAt"] = call.now + lost * SecondsForEach;
    }
}

}  // namespace

void AddArmy(Rules& rules) {
    rules.ForStart("uneven", WoundMost);
    rules.Order("UpgradeRegimentInSet", [](Call& call) {
        UseCard(call, AskedRegiment(call), call.Text("setId"),
                std::strtoul(call.Text("setIndexId").c_str(), nullptr, 10));
    });
    rules.Order("FinishRegimentUpgradeSet",
                [](Call& call) { FinishSet(call, AskedRegiment(call), call.Text("setId")); });
    rules.Order("PromoteRegiment", [](Call& call) {
        if (!call.IsNews("regiments." + call.Text("regimentId") + ".starLevel")) Promote(call, AskedRegiment(call));
    });
    rules.Order("DestroyRegimentUpgrade",
                [](Call& call) { SellCards(call, call.Text("upgradeId"), call.Int("amount")); });
    rules.Order("MassDestroyRegimentUpgrade", [](Call& call) {
        for (const std::string& id : call.Texts("upgradeIds"))
            SellCards(call, id, AmountInInventory(call, "regimentUpgrades", id));
    });
    rules.Order("RecoverRegiments", RecoverRegiments);
    rules.Order("ApplyConsumable", [](Call& call) { Drink(call, {{call.Text("consumableId"), 1}}); });
    rules.Order("ApplyConsumableForLevel", [](Call& call) { Drink(call, call.payload.at("consumables")); });
    rules.Order("EquipItem", EquipItem);
    rules.Route("UpgradeItem", UpgradeItem);
    rules.Route("InstantFinishUpgradeItem", InstantFinishUpgradeItem);
    rules.Route("DestroyItems", DestroyItems);
    rules.Settle(FinishItemUpgrades);
}

}  // namespace gameserver
