#include "gameserver/rules/rewards.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/game/World.h"
#include "gameserver/rules/regiments.h"
#include "gameserver/rules/resources.h"

namespace gameserver {

namespace {

constexpr int ShardsForADouble = 10;

/// Items and training cards are shown without an amount, so equal ones are listed one by one.
bool IsShownSingly(const Json& reward) { return reward.at("type") == "item" || reward.at("type") == "regimentupgrade"; }

void List(Json& rewards, Json reward) {
    const int times = IsShownSingly(reward) ? std::exchange(reward["amount"], 1).get<int>() : 1;
    for (int i = 0; i < times; ++i) rewards.push_back(reward);
}

void GrantOne(Call& call, const std::string& type, const std::string& name, int amount) {
    Json& state = call.state;
    if (type == "resource" || type == "forgematerial") {
        AddToStock(call, name, amount);
    } else if (type == "feature") {
        if (!HasFeature(call, name)) state["unlocks"]["features"][name] = call.now;
    } else if (type == "regiment") {
        if (state["regiments"].contains(name))
            AddToStock(call, ShardsOf(name), ShardsForADouble);
        else
            UnlockRegiment(call, name);
    } else if (type == "regimentupgrade") {
        AddToInventory(call, "regimentUpgrades", name, amount);
    } else if (type == "consumable" || type == "scroll") {
        AddToInventory(call, "consumables", name, amount);
        (*FindEntry(state["inventory"]["consumables"], name))["itemType"] = type;
    } else if (type == "item") {
        for (int count = 0; count < amount; ++count)
            state["itemStates"][call.NewId("item")] = {
                {"itemId", name}, {"level", 1}, {"availableAt", 0}, {"createdAt", call.now}};
    } else if (type == "shopitem") {
        state["unlocks"]["shopItems"][name] = call.now;
        state["transientState"]["shopItemDetails"][name]["forFree"] = call.now;
    } else if (type == "shopvoucher") {
        Json& voucher = state["shop"]["vouchers"][name];
        voucher = {{"shopItemId", name}, {"amount", amount + (voucher.is_null() ? 0 : voucher.value("amount", 0))}};
    } else {
        throw base::GameError("nobody can be granted the " + type + " " + name);
    }
}

}  // namespace

Json Reward(const std::string& type, const std::string& name, int amount) {
    return {{"name", name}, {"type", type}, {"amount", amount}, {"category", ""}};
}

Json RewardOf(const std::string& text) {
    const size_t colon = text.find(':'), blank = text.find(' ');
    const size_t start = colon == text.npos ? 0 : colon + 1;
    return Reward(start ? text.substr(0, colon) : "resource", text.substr(start, blank - start),
                  blank == text.npos ? 1 : std::stoi(text.substr(blank)));
}

Json RewardsOf(const Json& texts) {
    Json rewards = Json::array();
    for (const Json& text : texts) List(rewards, RewardOf(text));
    return rewards;
}

Json DrawRewards(Call& call, const std::string& tableId) {
    const Json& table = call.World().Data("rewardTables").at(tableId);
    Json rewards = RewardsOf(table.value("always", Json::array()));
    for (int draw = 0; draw < table.value("draws", 0); ++draw) {
        const Json& choices = table.at("oneOf");
        AddReward(rewards, RewardOf(choices[call.Random(static_cast<int>(choices.size()))]));
    }
    return rewards;
}

Json PreviewOf(const Json& reward) {
    static const std::map<std::string, std::string> previewTypes = {
        {"resource", "resource"}, {"regimentupgrade", "specificUpgrade"},
        {"item", "specificItem"}, {"consumable", "resource"},
        {"scroll", "scroll"},     {"forgematerial", "forgeMaterial"}};
    const auto type = previewTypes.find(reward.at("type"));
    if (type == previewTypes.end()) return nullptr;
    const Json& amount = reward.at("amount");
    return {{"rewardType", type->second}, {"details", {{"name", reward.at("name")}, {"min", amount}, {"max", amount}}}};
}

Json PreviewsOfTable(const Call& call, const std::string& tableId) {
    Json previews = Json::array();
    for (const char* list : {"always", "oneOf"})
        for (const Json& reward : RewardsOf(call.World().Data("rewardTables").at(tableId).value(list, Json::array())))
            if (Json preview = PreviewOf(reward); !preview.is_null()) previews.push_back(std::move(preview));
    return previews;
}

void AddReward(Json& rewards, const Json& reward) {
    for (Json& known : rewards) {
        if (known["name"] != reward.at("name") || known["type"] != reward.at("type")) continue;
        if (known["category"] != reward.at("category") || IsShownSingly(reward)) continue;
        known["amount"] = known["amount"].get<int>() + reward.at("amount").get<int>();
        return;
    }
    List(rewards, reward);
}

void Grant(Call& call, const Json& rewards) {
    for (const Json& reward : rewards) GrantOne(call, reward.at("type"), reward.at("name"), reward.at("amount"));
}

Json& GrantWithToken(Call& call, const std::string& key, const Json& rewards) {
    Grant(call, rewards);
    return call.FileToken(key, rewards);
}

bool HasFeature(const Call& call, const std::string& feature) {
    return call.state.at("unlocks").at("features").contains(feature);
}

int AmountInInventory(const Call& call, const std::string& list, const std::string& id) {
    const Json* entry = FindEntry(call.state.at("inventory").at(list), id);
    return entry ? entry->at("amount").get<int>() : 0;
}

void AddToInventory(Call& call, const std::string& list, const std::string& id, int amount) {
    const int total = AmountInInventory(call, list, id) + amount;
    Require(total >= 0, "the player has too few of " + id);
    Json& entries = call.state["inventory"][list];
    if (Json* entry = FindEntry(entries, id))
        (*entry)["amount"] = total;
    else
        entries.push_back({{"id", id}, {"amount", total}});
    std::erase_if(entries.get_ref<Json::array_t&>(), [](const Json& entry) { return entry.at("amount") == 0; });
}

void AddPlayerXp(Call& call, int xp) {
    Json& player = call.state["player"];
    player["vorgauntXp"] = player.value("vorgauntXp", 0) + xp;
    for (const Json& level : call.Configuration().at("vorgauntLevels")) {
        if (level.at("level") <= player["vorgauntLevel"] || level.at("xp") > player["vorgauntXp"]) continue;
        player["vorgauntLevel"] = player["lvl"] = level.at("level");
        Grant(call, level.at("rewards"));
    }
}

}  // namespace gameserver
