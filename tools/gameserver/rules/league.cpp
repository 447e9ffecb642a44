#include "gameserver/rules/league.h"
#include "gameserver/game/World.h"
#include "gameserver/rules/regiments.h"

namespace gameserver {

namespace {

constexpr std::string_view Prefix = "bot-";

/// The level by the bot's experience. What lies beyond the highest level was converted to paragon levels.
int EarnedLevelOfBot(const Call& call, int index) { return 4 + MeritOfBot(call, index) * 3 / 2; }

Json MakeBot(const Call& call, int index) {
    const int merit = MeritOfBot(call, index), earnedLevel = EarnedLevelOfBot(call, index);
    const int level = std::min(earnedLevel, call.Configuration().at("vorgauntLevels").back().at("level").get<int>());
    std::vector<std::string> playable;
    for (const Json& row : call.World().Data("army").at("regiments"))
        if (row.value("playable", false)) playable.push_back(row.at("id"));
    Json regiments = Json::object();
    for (int place = 0; place < std::min(6, 3 + level / 5); ++place) {
        const std::string& id = playable[(index + place * 3) % playable.size()];
        regiments[id] = GrownRegiment(call, id, earnedLevel - place);  // each has its favourites
        regiments[id]["dust"] = 100 * (earnedLevel - level);
    }
    return {{"userId", IdOfBot(index)},
            {"player",
             {{"name", call.World().Data("players").at("bots").at(index)},
              {"playerType", "Bot"},
              {"lvl", level},
              {"vorgauntLevel", level},
              {"pvpp", 40 + merit * merit * 9},
              {"rank", ""},
              {"highestRank", ""},
              {"allianceId", ""}}},
            {"regiments", regiments}};
}

}  // namespace

int BotCount(const Call& call) { return static_cast<int>(call.World().Data("players").at("bots").size()); }

std::string IdOfBot(int index) { return std::string(Prefix) + std::to_string(index); }

std::optional<int> BotIndexOf(const std::string& userId) {
    if (!userId.starts_with(Prefix)) return std::nullopt;
    return std::atoi(userId.c_str() + Prefix.size());
}

int MeritOfBot(const Call& call, int index) { return index * 7 % BotCount(call); }

const Json& Bot(const Call& call, int index) {
    return call.World().Derived(IdOfBot(index), [&] { return MakeBot(call, index); });
}

int PointsOfBot(const Call& call, int index, const std::string& seasonId) {
    const Json& league = call.World().Data("leaderboard");
    const int number = std::atoi(seasonId.c_str() + seasonId.rfind('_') + 1);
    const int place = (index * 7 + number * 3) % BotCount(call);
    return league.at("pointsOfLastBot").get<int>() + place * league.at("pointsBetweenBots").get<int>();
}

}  // namespace gameserver
