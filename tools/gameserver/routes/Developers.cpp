#include "base/text.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/game/Rules.h"
#include "gameserver/rules/regiments.h"
#include "gameserver/rules/rewards.h"
#include <zlib.h>

// The requests of the cheats in a developer's build.
namespace gameserver {

namespace {

void GiveAllItems(Call& call) {
    for (const Json& item : call.Configuration().at("items")) Grant(call, Json::array({Reward("item", item.at("id"))}));
}

/// Gives a card for each place of each set. Cards that only a promotion teaches can't be owned.
void GiveAllUpgrades(Call& call) {
    for (const Json& set : call.Configuration().at("regimentUpgradeSets"))
        for (const std::string card : set.at("upgrades")) AddToInventory(call, "regimentUpgrades", card, 1);
}

/// Completes every set of cards that the regiments' levels allow, free of charge.
void ApplyAllUpgrades(Call& call) {
    for (Json& regiment : call.state["regiments"]) {
        Refresh(call, regiment);
        const Json& sets = regiment["upgradeSetStates"];
        for (size_t finished = 0; finished < sets.size(); ++finished) {  // completing one set opens the next
            const std::string setId = std::next(sets.begin(), static_cast<ptrdiff_t>(finished)).key();
            for (Json& place : regiment["upgradeSetStates"][setId]["upgrades"])
                if (std::exchange(place["state"], "finished") != "finished")
                    ApplyCard(call, regiment, place["upgradeId"]);
            FinishSet(call, regiment, setId);
        }
    }
}

/// Unpacks a gzip file. Returns an empty text if it is incomplete or larger than any player's state.
std::string Unzipped(std::string file) {
    constexpr int WithGzipHeader = MAX_WBITS + 16;
    std::string text(8 << 20, '\0');
    z_stream stream = {};
    if (inflateInit2(&stream, WithGzipHeader) != Z_OK) return {};
    stream.next_in = reinterpret_cast<Bytef*>(file.data());
    stream.avail_in = static_cast<uInt>(file.size());
    stream.next_out = reinterpret_cast<Bytef*>(text.data());
    stream.avail_out = static_cast<uInt>(text.size());
    const bool isWhole = inflate(&stream, Z_FINISH) == Z_STREAM_END;
    text.resize(isWhole ? stream.total_out : 0);
    inflateEnd(&stream);
    return text;
}

/// Replaces the player's sections by the uploaded ones. The section that only the server has is kept.
void ReplaceState(Call& call) {
    const Json uploaded = Json::parse(Unzipped(base::FromBase64(call.Text("newState")).value_or("")), nullptr, false);
    Require(uploaded.is_object(), "the state is no JSON object as gzip in Base64");
    for (const auto& [section, value] : uploaded.items())
        if (section != "server" && call.state.contains(section) && call.state[section].is_structured()) {
            Require(value.type() == call.state[section].type(), "the section " + section + " has another form");
            call.state[section] = value;
        }
}

}  // namespace

void AddDevelopers(Rules& rules) {
    rules.Route("ApplyAllUpgrades", ApplyAllUpgrades);
    rules.Route("GiveAllItems", GiveAllItems);
    rules.Route("GiveAllUpgrades", GiveAllUpgrades);
    rules.Route("AutomationHelperUpdateState", ReplaceState);
}

}  // namespace gameserver
