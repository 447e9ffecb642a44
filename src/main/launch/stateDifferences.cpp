#include "main/launch/stateDifferences.h"
#include "foundation/json/JsonMapper.h"
#include "foundation/json/JsonParser.h"
#include "foundation/time/DizaTime.h"
#include "gameserver/game/Json.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"

namespace {

/// Values that are updated only at login, or that only the client keeps.
constexpr std::string_view NotKeptInStep[] = {
    "/redeemables/",
    "/lastLogin",
    "/lastUpdate",
    "/settings/",
    "/itemDetails/",
    "/futureEvents/",
    "/videoAds/",
    "/marketingCampaigns/",
    "/world/provinces/",
    "/world/lastWonShire",
    "/transientState/chatUserToken",
    "/transientState/merchants/",
    "/transientState/bosses/",
    "/leaderboard/global/currentSeason",
};

/// Values by path, without zeros and empty ones: the client makes empty records, and a stock of 0 when it asks for one.
std::map<std::string, std::string> ValuesOf(const std::string& player) {
    std::map<std::string, std::string> values;
    nlohmann::json document = nlohmann::json::parse(player);
    // A diff appends a new product wherever the server has it, so products are compared by id.
    for (const nlohmann::json& product : std::exchange(document["shop"]["products"], nullptr))
        document["shop"]["products"][product.at("id").get<std::string>()] = product;
    const nlohmann::json flat = document.flatten();
    for (const auto& entry : flat.items()) {
        const nlohmann::json& value = entry.value();
        if (value.is_null() || value == 0 || value == false || value == "") continue;
        if (entry.key().ends_with("/_isBoss")) continue;      // the client marks the last battle of an island level
        if (entry.key().ends_with("/validityEnd")) continue;  // the client marks a sale that it has shown
        if (std::ranges::none_of(NotKeptInStep, [&](std::string_view path) { return entry.key().starts_with(path); }))
            values[entry.key()] = value.dump();
    }
    return values;
}

/// Leaves out what only the server knows.
std::map<std::string, std::string> ValuesOfDocument(const std::string& document) {
    return ValuesOf(Diza::JsonMapper::ToJson(Diza::JsonParser::Deserialize<Diza::ParsedUserState>(document, "player")));
}

}  // namespace

bool AreDifferentPlayers(const std::string& document, const std::string& other) {
    const auto valuesOf = [](const std::string& player) {
        std::map<std::string, std::string> values = ValuesOfDocument(player);
        // The factions' energy grows by itself, and the server adds it up at the next request.
        values.erase("/resources/faction_energy/stock");
        values.erase("/factions/lastEnergyGeneration");
        return values;
    };
    return valuesOf(document) != valuesOf(other);
}

std::vector<std::string> StateDifferences(const Diza::GameModel& model, const std::string& document) {
    const auto player = model.User().State();
    if (!player) return {"the player is not logged in"};

    std::map<std::string, std::pair<std::string, std::string>> both;
    for (const auto& [path, value] : ValuesOf(Diza::JsonMapper::ToJson(player))) both[path].first = value;
    for (const auto& [path, value] : ValuesOfDocument(document)) both[path].second = value;

    // The client ends an assault when its time is over, the server only at the next request.
    const std::string access = "/world/pvseBattleMode/accessState", end = "/world/pvseBattleMode/stateChangeTimestamp";
    if (both[access].second == "\"ASSAULT\"" && std::atoi(both[end].second.c_str()) <= Diza::DizaTime::UtcNowUnix()) {
        both.erase(access);
        both.erase(end);
    }

    const auto shown = [](const std::string& value) { return value.empty() ? "nothing" : value; };
    std::vector<std::string> lines;
    for (const auto& [path, values] : both)
        if (values.first != values.second)
            lines.push_back(path + " is " + shown(values.first) + ", on the server " + shown(values.second));
    return lines;
}
